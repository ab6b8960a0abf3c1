import type { Untyped } from '../rig/handset';
import type { View } from '../rig/view';
import { type Box, grown } from './box';
import { lineHeightOf, widthOf } from './fonts';

/** A word, or a part of one, in one style. */
type Piece = { text: string; style: Untyped; width: number };
export type Line = { pieces: Piece[]; width: number };
export type Paragraph = { lines: Line[]; width: number; height: number; lineHeight: number; isCut: boolean };

const USUAL_SIZE = 14;
const INHERITED = ['fontFamily', 'fontSize', 'color', 'lineHeight', 'letterSpacing', 'textDecorationLine'];

/** The texts in a paragraph, each with the style that it has by itself or from around it. */
function runsOf(view: View, around: Untyped = {}): { text: string; style: Untyped }[] {
  if (view.type === 'RCTRawText') return [{ text: view.sent.text ?? '', style: around }];
  const own = Object.fromEntries(
    INHERITED.filter((name) => view.sent[name] != null).map((name) => [name, view.sent[name]]),
  );
  const style = { ...around, ...own };
  return view.children.flatMap((child) => runsOf(child, style));
}

/** By how much the phone enlarges the texts of a view. */
export function scaleOf({ sent, textScale }: View): number {
  return sent.allowFontScaling === false
    ? 1
    : Math.min(textScale, sent.maxFontSizeMultiplier || Number.POSITIVE_INFINITY);
}

/** Where a text's lines stand in its box. */
export function linesBox({ sent }: View, { x, y, width, height }: Box, isRtl: boolean): Box {
  const padding = (side: string, axis: string) =>
    sent[`padding${side}`] ?? sent[`padding${axis}`] ?? sent.padding ?? 0;
  const [start, end] = [padding('Start', 'Horizontal'), padding('End', 'Horizontal')];
  const [top, bottom] = [padding('Top', 'Vertical'), padding('Bottom', 'Vertical')];
  return grown(
    { x, y, width, height },
    { left: isRtl ? -end : -start, right: isRtl ? -start : -end, top: -top, bottom: -bottom },
  );
}

/** A line may end in a space that has no room any more. */
function widthWithoutLastSpace({ pieces, width }: Line): number {
  const last = pieces.at(-1);
  return last && !last.text.trim() ? width - last.width : width;
}

/** Breaks a text into lines as a phone does: between words, and within one only where it is wider than a line. */
export function paragraphOf(view: View, room: number): Paragraph {
  const scale = scaleOf(view);
  const runs = runsOf(view).map(({ text, style }) => ({
    text,
    style: { ...style, fontSize: (style.fontSize ?? USUAL_SIZE) * scale },
  }));
  const { fontFamily, fontSize } = runs[0]?.style ?? {};
  const lineHeight = view.sent.lineHeight ? view.sent.lineHeight * scale : lineHeightOf(fontFamily, fontSize);
  const most = view.sent.numberOfLines || Number.POSITIVE_INFINITY;

  const lines: Line[] = [{ pieces: [], width: 0 }];
  const add = (text: string, pieceStyle: Untyped) => {
    const line = lines.at(-1) as Line;
    const width = widthOf(text, pieceStyle.fontFamily, pieceStyle.fontSize);
    const isSpace = text.trim() === '';
    if (line.width > 0 && !isSpace && line.width + width > room + 0.5) {
      lines.push({ pieces: [{ text, style: pieceStyle, width }], width });
      return;
    }
    line.pieces.push({ text, style: pieceStyle, width });
    line.width += width;
  };
  for (const { text, style: runStyle } of runs) {
    for (const [index, part] of text.split('\n').entries()) {
      if (index > 0) lines.push({ pieces: [], width: 0 });
      for (const word of part.match(/\s+|[^\s]+/g) ?? []) add(word, runStyle);
    }
  }
  const kept = lines.slice(0, most);
  return {
    lines: kept,
    width: Math.ceil(Math.max(0, ...kept.map(widthWithoutLastSpace))),
    height: kept.length * lineHeight,
    lineHeight,
    isCut: lines.length > most,
  };
}
