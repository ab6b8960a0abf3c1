import { type View, wordsOf } from '../rig/view';
import { type Box, common, holds } from './box';
import { linesBox, paragraphOf } from './paragraph';

/** What is drawn, and what was drawn over it since. */
type Ink = { view: View; box: Box; isText: boolean; scroller?: View; covers: Box[] };

/** Letters leave so much free in their lines, and icons in their squares. */
const SLACK = 6;

const isPainted = (colour: unknown) => typeof colour === 'number' && colour >>> 24 > 127;

/** Finds texts that run into each other, or into an icon. It is given all views in the order in which they are drawn. */
export class Overlaps {
  private inks: Ink[] = [];

  constructor(private isRtl: boolean) {}

  /** Those that this view can't be told from. What scrolls can be drawn from under what doesn't scroll with it. */
  add(view: View, whole: Box, seen: Box, scroller?: View): View[] {
    if (isPainted(view.sent.backgroundColor) || /Image/.test(view.type)) {
      for (const ink of this.inks) ink.covers.push(whole);
    }
    const isText = !!wordsOf(view)?.trim();
    if (!isText && !/^RNSVGSvgView/.test(view.type)) return [];
    const box = common(isText ? this.wordsBox(view, whole) : whole, seen);
    const under = this.inks.filter((ink) => {
      const both = common(ink.box, box);
      return (
        both.width > SLACK &&
        both.height > SLACK &&
        ink.isText &&
        (!ink.scroller || ink.scroller === scroller) &&
        !ink.covers.some((cover) => holds(cover, both))
      );
    });
    this.inks.push({ view, box, isText, scroller, covers: [] });
    return under.map((ink) => ink.view);
  }

  /** A text may be narrower than its place. */
  private wordsBox(view: View, whole: Box): Box {
    const { x, y, width, height } = linesBox(view, whole, this.isRtl);
    const words = Math.min(width, paragraphOf(view, width).width);
    const { textAlign } = view.sent;
    const isRight = (textAlign === 'right') !== this.isRtl;
    const free = width - words;
    return { x: textAlign === 'center' ? x + free / 2 : isRight ? x + free : x, y, width: words, height };
  }
}
