/*
 * Measures text widths and line heights from the font files themselves, loading each face at first
 * use and keeping fonts and widths from then on.
 */
import { readFileSync } from 'node:fs';

import { create, type Font } from 'fontkit';

const faces: Record<string, string> = {
  'Tajawal-Bold': '700Bold/Tajawal_700Bold.ttf',
  'Tajawal-Medium': '500Medium/Tajawal_500Medium.ttf',
};
const USUAL_FACE = 'Tajawal-Medium';

const fonts = new Map<string, Font>();
const widths = new Map<string, number>();

export const faceFile = (face: string) =>
  require.resolve(`@expo-google-fonts/tajawal/${faces[face] ?? faces[USUAL_FACE]}`);

function fontOf(face: string): Font {
  const font = fonts.get(face) ?? (create(readFileSync(faceFile(face))) as Font);
  fonts.set(face, font);
  return font;
}

/** The width of a text in one line, with its letters joined. */
export function widthOf(text: string, face = USUAL_FACE, size = 14): number {
  // The size is not in the key: the width is kept for a size of 1 and multiplied at the end.
  const key = `${face}\n${text}`;
  let width = widths.get(key);
  if (width === undefined) {
    const font = fontOf(face);
    width = font.layout(text).advanceWidth / font.unitsPerEm;
    widths.set(key, width);
  }
  return width * size;
}

export function lineHeightOf(face = USUAL_FACE, size = 14): number {
  const { ascent, descent, lineGap, unitsPerEm } = fontOf(face);
  // The descent is negative in the font, so subtracting it adds the room below the baseline.
  return ((ascent - descent + lineGap) / unitsPerEm) * size;
}
