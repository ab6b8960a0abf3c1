import { blankNotes } from './videoNotes';

const box = (type: string, content = '', length = content.length + 8) =>
  `${String.fromCharCode(0, 0, length >> 8, length & 255)}${type}${content}`;
const longBox = (type: string, content: string) =>
  `\0\0\0\x01${type}\0\0\0\0\0\0\0${String.fromCharCode(content.length + 16)}${content}`;

async function blanked(video: string): Promise<string> {
  const bytes = Buffer.from(video, 'latin1');
  const read = (offset: number, length: number) => bytes.subarray(offset, offset + length);
  for (const note of await blankNotes(read, bytes.length)) bytes.set(note.bytes, note.offset);
  return bytes.toString('latin1');
}

const zeros = '\0'.repeat(5);

test.each([
  [
    'in the film and in each track',
    box('ftyp', 'isom') +
      box('moov', box('trak', box('udta', 'place') + box('mdia', 'udta!'))) +
      box('mdat', 'film'),
    box('ftyp', 'isom') +
      box('moov', box('trak', box('free', zeros) + box('mdia', 'udta!'))) +
      box('mdat', 'film'),
  ],
  [
    'behind a film that needs a long header',
    longBox('mdat', 'film') + longBox('moov', longBox('meta', 'place')) + box('uuid', 'place'),
    longBox('mdat', 'film') + longBox('moov', longBox('free', zeros)) + box('free', zeros),
  ],
  ['in a last box without a length', box('meta', 'place', 0), box('free', zeros, 0)],
  ['not in a file that is cut off', box('moov', 'film', 99), box('moov', 'film', 99)],
  [
    'not in another format',
    '\x1aE\xdf\xa3 a film of another format',
    '\x1aE\xdf\xa3 a film of another format',
  ],
])('notes are blanked %s', async (_, video, expected) => {
  expect(await blanked(video)).toBe(expected);
});
