import { readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';

import type { Untyped } from '../rig/handset';
import { BUILT_IN_SERVICE } from '../rig/makeBundle';
import type { Box } from './box';
import { drawingOf } from './drawing';
import { faceFile } from './fonts';
import type { Placed } from './layOut';
import { linesBox, paragraphOf, scaleOf } from './paragraph';
import { colourOf, css, escaped } from './webText';

const ASSETS = resolve(__dirname, '../../src/assets');
const CORNERS = ['TopStart', 'TopEnd', 'BottomStart', 'BottomEnd'];
const ORIGIN: Box = { x: 0, y: 0, width: 0, height: 0 };

/** A page that shows placed views as a phone draws them, for people to look at. */
export class Drawing {
  constructor(
    private isRtl: boolean,
    /** Where the pictures of the sample service are. */
    private serviceUrl: string,
  ) {}

  page(roots: Placed[]): string {
    const faces = ['Tajawal-Medium', 'Tajawal-Bold'].map(
      (face) => `@font-face { font-family: ${face}; src: url("file://${faceFile(face)}") }`,
    );
    const style = `${faces.join('\n')} body { margin: 0 } div { position: absolute; box-sizing: border-box }`;
    return `<!doctype html><meta charset="utf-8"><style>${style}</style>${this.views(roots, ORIGIN)}`;
  }

  private views(placed: Placed[], around: Box): string {
    return placed
      .filter(({ view }) => view.sent.display !== 'none')
      .map((one) => {
        const { view, box, children } = one;
        const place = { left: box.x - around.x, top: box.y - around.y, width: box.width, height: box.height };
        const look = css({ ...place, ...this.lookOf(view.sent) });
        return `<div style="${look}">${this.contentOf(one)}${this.views(children, box)}</div>`;
      })
      .join('');
  }

  private lookOf(sent: Untyped) {
    const border = (width: number | undefined, colour = sent.borderColor) =>
      width ? `${width}px ${sent.borderStyle ?? 'solid'} ${colourOf(colour) ?? 'black'}` : undefined;
    const corners = CORNERS.map((corner) => {
      const [, edge = '', side = ''] = /(Top|Bottom)(\w+)/.exec(corner) ?? [];
      const isRight = (side === 'Start') === this.isRtl;
      return [
        `border-${edge.toLowerCase()}-${isRight ? 'right' : 'left'}-radius`,
        sent[`border${corner}Radius`],
      ];
    });
    const shadows = [sent.boxShadow ?? []]
      .flat()
      .map(
        (one: Untyped) =>
          `${one.offsetX}px ${one.offsetY}px ${one.blurRadius ?? 0}px ${colourOf(one.color) ?? 'black'}`,
      );
    return {
      'background-color': colourOf(sent.backgroundColor),
      'border-radius': sent.borderRadius,
      ...Object.fromEntries(corners),
      border: border(sent.borderWidth),
      'border-top': border(sent.borderTopWidth, sent.borderTopColor),
      'border-bottom': border(sent.borderBottomWidth, sent.borderBottomColor),
      'box-shadow': shadows.join() || undefined,
      opacity: sent.opacity === undefined ? undefined : String(sent.opacity),
      overflow: /hidden|scroll/.test(sent.overflow) && !sent.fontFamily ? 'hidden' : undefined,
      transform: transformOf(sent.transform),
      'z-index': sent.zIndex === undefined ? undefined : String(sent.zIndex),
    };
  }

  private contentOf({ view, box }: Placed): string {
    const { sent, type } = view;
    if (type === 'RCTText') return this.textOf({ view, box, children: [] });
    if (type.includes('TextInput')) {
      const text = sent.text || sent.value;
      const isMultiline = sent.multiline || type.includes('Multiline');
      const look = css({
        width: '100%',
        ...(isMultiline
          ? { 'white-space': 'pre-wrap' }
          : { 'white-space': 'nowrap', 'line-height': box.height }),
        'font-family': sent.fontFamily,
        'font-size': sent.fontSize && sent.fontSize * scaleOf(view),
        color: colourOf(text ? sent.color : sent.placeholderTextColor),
      });
      return `<div dir="${this.isRtl ? 'rtl' : 'ltr'}" style="${look}">${escaped(text || sent.placeholder || '')}</div>`;
    }
    if (type.includes('Image')) {
      const uri = [sent.source, sent.src].flat().find((one) => one?.uri)?.uri;
      const fit = css({ width: '100%', height: '100%', 'object-fit': sent.resizeMode ?? 'cover' });
      return uri ? `<img src="${escaped(this.addressOf(uri))}" style="${fit}">` : '';
    }
    return type.startsWith('RNSVGSvgView') ? drawingOf(view, box) : '';
  }

  private textOf({ view, box }: Placed): string {
    const { sent } = view;
    const place = linesBox(view, box, this.isRtl);
    const { lines, lineHeight } = paragraphOf(view, place.width);
    const isRight = (sent.textAlign === 'right') !== this.isRtl;
    const look = css({
      left: place.x - box.x,
      top: place.y - box.y,
      width: place.width,
      'line-height': lineHeight,
      'white-space': 'pre',
      'text-align': sent.textAlign === 'center' ? 'center' : isRight ? 'right' : 'left',
    });
    const words = lines.map(({ pieces }) =>
      pieces.map(({ text, style }) => {
        const face = css({
          'font-family': style.fontFamily,
          'font-size': style.fontSize,
          color: colourOf(style.color),
          'text-decoration': style.textDecorationLine,
        });
        return `<span style="${face}">${escaped(text)}</span>`;
      }),
    );
    return `<div dir="auto" style="${look}">${words.map((line) => line.join('')).join('<br>')}</div>`;
  }

  private addressOf(uri: string): string {
    if (uri.startsWith('/')) return this.serviceUrl + uri;
    return appPictures.get(uri) ?? uri.replace(BUILT_IN_SERVICE, this.serviceUrl);
  }
}

/** The app's own pictures, by the names that they get in an Android build. */
const appPictures = new Map(
  readdirSync(ASSETS, { recursive: true, encoding: 'utf8' }).map((file) => {
    const name = `src/assets/${file}`.replace(/\.\w+$/, '').toLowerCase();
    return [name.replaceAll('/', '_').replace(/[^a-z0-9_]/g, ''), `file://${join(ASSETS, file)}`];
  }),
);

function transformOf(steps: Untyped): string | undefined {
  if (!Array.isArray(steps)) return undefined;
  const texts = steps.flatMap(Object.entries).map(([name, value]) => {
    const amount = name.startsWith('translate') && typeof value === 'number' ? `${value}px` : value;
    return `${name}(${amount})`;
  });
  return texts.join(' ') || undefined;
}
