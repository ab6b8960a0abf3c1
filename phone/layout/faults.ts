import type { Os, screens } from '../rig/handset';
import { propsOf, type View, wordsOf } from '../rig/view';
import { type Box, common } from './box';
import { inDrawingOrder, type Placed } from './layOut';
import { Overlaps } from './overlaps';
import { linesBox, paragraphOf } from './paragraph';
import { Targets } from './targets';

type Phone = { os: Os; size: (typeof screens)['usual']; isRtl: boolean };
/** What stands around a view. */
type Around = {
  /** Which way a user can move it. */
  down: boolean;
  sideways: boolean;
  /** Where it can be seen now, and where it can after moving it. */
  now: Box;
  ever: Box;
  scroller?: View;
  isWheel?: boolean;
};

/** Roundings, and the little that a picture may reach into the phone's own line. */
const SLACK = 2;
const INTO_CLOCK = 8;
/** Letters leave this much free in their lines. */
const AIR = 4;
/** Less is no window on what a user scrolls. */
const LEAST_WINDOW = 100;
/** These may go on in the next line anywhere: an address, and a word that is too long for so wide a place. */
const ADDRESS = /\S[@/.]\S/;
const WIDE = 145;
const FAR = 100_000;
const anywhere: Box = { x: -FAR, y: -FAR, width: 2 * FAR, height: 2 * FAR };

/** Texts, controls and icons that a user can't read or reach where the phone places them. */
export function layoutFaults(roots: Placed[], phone: Phone): string[] {
  const faults = new Set<string>();
  const overlaps = new Overlaps(phone.isRtl);
  const targets = new Targets();

  const look = (placed: Placed, around: Around) => {
    const { view, box, children } = placed;
    const { sent, type } = view;
    if (sent.opacity === 0 || sent.display === 'none') return;
    const add = (fault: string) => faults.add(`${nameOf(view)} ${fault}`);
    if (wordsOf(view)?.trim() || sent.onClick || /^RNSVGSvgView/.test(type)) {
      placeFaults(box, around, phone).forEach(add);
    }
    if (wordsOf(view)) textFaults(view, box, around, phone).forEach(add);
    // A wheel is turned as a whole, wherever the finger lies on it.
    if (sent.onClick && !around.isWheel) targets.add(view, box);
    for (const other of overlaps.add(view, box, around.now, around.scroller))
      add(`lies over ${nameOf(other)}`);

    const isScroll = type.endsWith('ScrollView');
    const isRow = isScroll && sent.flexDirection === 'row';
    const isDragged = sent.overflow === 'hidden' && sent.onMoveShouldSetResponder;
    const inside = isScroll ? { ...around, scroller: view } : { ...around };
    if (isScroll || /hidden|scroll/.test(sent.overflow)) {
      inside.now = common(around.now, box);
      inside.ever = common(around.ever, box);
    }
    if (isRow || isDragged) {
      inside.sideways = true;
      inside.ever = { ...inside.ever, x: anywhere.x, width: anywhere.width };
    } else if (isScroll) {
      inside.down = true;
      inside.ever = { ...inside.ever, y: anywhere.y, height: anywhere.height };
      inside.isWheel = sent.snapToInterval > 0 || Boolean(sent.snapToOffsets);
      const content = Math.max(0, ...children.map((child) => child.box.height));
      if (!inside.isWheel && box.height < Math.min(content, LEAST_WINDOW) - SLACK) {
        add(`leaves too little to scroll in: ${box.height} for ${content}`);
      }
    }
    for (const child of inDrawingOrder(placed)) look(child, inside);
  };

  const now = { x: 0, y: 0, width: phone.size.width, height: phone.size.height };
  for (const root of roots) look(root, { down: false, sideways: false, now, ever: anywhere });
  for (const { view, size } of targets.tooSmall(phone.os)) {
    faults.add(`${nameOf(view)} is too small for a finger: ${size}`);
  }
  return [...faults];
}

function placeFaults({ x, y, width, height }: Box, around: Around, { size }: Phone): string[] {
  const faults: string[] = [];
  const [right, bottom] = [x + width, y + height];
  if (!around.sideways && (x < -SLACK || right > size.width + SLACK)) {
    faults.push(`reaches past the side: from ${x} to ${right}`);
  }
  if (!around.down && bottom > size.height + SLACK) faults.push(`ends below the screen, at ${bottom}`);
  if (height > 0 && y < size.insets.top - INTO_CLOCK && bottom < size.height / 4) {
    faults.push(`stands under the phone's clock, at ${y}`);
  }
  return faults;
}

function textFaults(view: View, box: Box, around: Around, { isRtl }: Phone): string[] {
  const faults: string[] = [];
  const place = linesBox(view, box, isRtl);
  const words = paragraphOf(view, place.width);
  const mayBreak = place.width > WIDE || ADDRESS.test(wordsOf(view) ?? '');
  if (words.width > place.width + SLACK && !mayBreak) {
    faults.push(`is wider than its place: ${words.width} in ${place.width}`);
  }
  if (words.height > place.height + SLACK) {
    faults.push(`is higher than its place: ${words.height} in ${place.height}`);
  }
  if (words.isCut && !paragraphOf(inUsualLetters(view), place.width).isCut) {
    faults.push('loses its end in larger letters');
  }
  const seen = common(box, around.ever);
  if (seen.width < box.width - SLACK || seen.height < box.height - AIR) {
    faults.push(`is cut by what holds it: ${seen.width} × ${seen.height} of ${box.width} × ${box.height}`);
  }
  return faults;
}

/** Larger letters are both wider and higher, so the app lets them have more lines. */
function inUsualLetters(view: View): View {
  const numberOfLines = Math.max(1, Math.round(view.sent.numberOfLines / view.textScale ** 2));
  return { ...view, textScale: 1, sent: { ...view.sent, numberOfLines } };
}

export function nameOf(view: View): string {
  const { accessibilityLabel, testID } = propsOf(view);
  return `"${wordsOf(view) || accessibilityLabel || testID || view.type}"`;
}
