const PICTURE = 0x2c;
const EXTENSION = 0x21;
const END = 0x3b;
const TIMING_EXTENSION = 0xf9;
/** The extensions with the number of loops. They begin with the name of the application that introduced them. */
const LOOP_EXTENSION = /^!\xff.(NETSCAPE|ANIMEXTS)/s;

const FILE_HEADER_SIZE = 13;
const PICTURE_HEADER_SIZE = 10;
const EXTENSION_HEADER_SIZE = 2;

const colorsSize = (flags = 0) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);

const readText = (file: ArrayBuffer, start: number, length: number) =>
  String.fromCharCode(...new Uint8Array(file).subarray(start, start + length));

export const isGifFile = (file: ArrayBuffer) => /^GIF8[79]a/.test(readText(file, 0, 6));

/**
 * Returns a copy of a GIF with only its pictures, their timing and the number of loops, because comments and other
 * metadata can contain the location. Anything after the last readable part is left out, as browsers ignore it too.
 * Returns null if the file isn't a GIF or has no picture.
 */
export function cleanGif(file: ArrayBuffer): ArrayBuffer | null {
  if (!isGifFile(file)) return null;
  const bytes = new Uint8Array(file);
  const cleaned = new Uint8Array(bytes.length + 1);
  let length = 0;
  let hasPicture = false;
  const keep = (start: number, end: number) => {
    const part = bytes.subarray(start, end);
    cleaned.set(part, length);
    length += part.length;
  };

  let at = FILE_HEADER_SIZE + colorsSize(bytes[10]);
  keep(0, at);
  while (bytes[at] === PICTURE || bytes[at] === EXTENSION) {
    const start = at;
    const isPicture = bytes[at] === PICTURE;
    // A picture's colors are followed by one byte about its compression.
    at += isPicture ? PICTURE_HEADER_SIZE + colorsSize(bytes[at + 9]) + 1 : EXTENSION_HEADER_SIZE;
    // The data is in blocks that begin with their size. A size of 0 ends it.
    for (let size = bytes[at]; size; size = bytes[at]) at += size + 1;
    at += 1;

    hasPicture ||= isPicture;
    if (isPicture || bytes[start + 1] === TIMING_EXTENSION || LOOP_EXTENSION.test(readText(file, start, 11)))
      keep(start, at);
  }
  cleaned[length] = END;
  return hasPicture ? cleaned.buffer.slice(0, length + 1) : null;
}
