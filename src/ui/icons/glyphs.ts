import type { DrawingProps } from '#/platform/views/drawingProps';
import type { Glyph } from './registry';

type Drawn = Pick<DrawingProps, 'box' | 'shapes'>;

const shown = new Map<Glyph, Drawn>();

/** Nothing is read before the first icon is shown, and each glyph only when it is: the start of the app waits for none. */
export function drawnGlyph(glyph: Glyph): Drawn {
  const known = shown.get(glyph);
  if (known) return known;
  const drawn: Drawn = JSON.parse(require('./generated/glyphs.json')[glyph]);
  shown.set(glyph, drawn);
  return drawn;
}
