type Read = (offset: number, length: number) => Uint8Array | Promise<Uint8Array>;
type Piece = { offset: number; bytes: Uint8Array };

/** The boxes of a video in which a phone notes the place, the time and itself. */
const NOTES = ['udta', 'meta', 'uuid'];
/** The boxes that hold such boxes: the film's description, and that of each picture and sound track. */
const HOLDERS = ['moov', 'trak'];

const FREE = Uint8Array.from('free', (letter) => letter.charCodeAt(0));
const HEADER = 8;
const LONG_HEADER = 16;

/**
 * What to write over a video, and where, for it to tell nobody where it was taken. The notes become free space of the
 * same length, since the pictures are found by their distance from the beginning. Other formats are left alone.
 */
export async function blankNotes(read: Read, end: number, start = 0): Promise<Piece[]> {
  const pieces: Piece[] = [];
  for (let box = start; box + HEADER <= end; ) {
    const header = new DataView(new Uint8Array(LONG_HEADER).buffer);
    const bytes = await read(box, Math.min(LONG_HEADER, end - box));
    bytes.forEach((byte, place) => void header.setUint8(place, byte));
    const type = String.fromCharCode(...bytes.slice(4, HEADER));
    const short = header.getUint32(0);
    const isLong = short === 1;
    const long = header.getUint32(8) * 2 ** 32 + header.getUint32(12);
    const content = box + (isLong ? LONG_HEADER : HEADER);
    const next = short === 0 ? end : box + (isLong ? long : short);
    if (next < content || next > end) break;

    if (HOLDERS.includes(type)) pieces.push(...(await blankNotes(read, next, content)));
    if (NOTES.includes(type)) {
      pieces.push(
        { offset: box + 4, bytes: FREE },
        { offset: content, bytes: new Uint8Array(next - content) },
      );
    }
    box = next;
  }
  return pieces;
}
