/** Boxes on the way to a track's kind and to the metadata. */
const CONTAINERS = ['moov', 'trak', 'mdia'];
/** Where phones and cameras write the place, the device and the time; and what an editor left behind. */
const METADATA = ['udta', 'meta', 'uuid', 'gps ', 'free', 'skip'];
const FREE_SPACE = new TextEncoder().encode('free');

const HEADER_SIZE = 8;
const LONG_HEADER_SIZE = 16;

/**
 * Blanks the metadata of an MP4 or QuickTime file where it lies, so that nothing else moves. Answers whether the file
 * holds a picture track.
 */
export function blankVideoMetadata(bytes: Uint8Array): boolean {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const readName = (at: number) => String.fromCharCode(...bytes.subarray(at, at + 4));
  let hasPicture = false;

  function visit(start: number, end: number): void {
    let at = start;
    while (at + HEADER_SIZE <= end) {
      const shortSize = view.getUint32(at);
      const isLong = shortSize === 1 && at + LONG_HEADER_SIZE <= end;
      const body = at + (isLong ? LONG_HEADER_SIZE : HEADER_SIZE);
      // A size of 0 reaches to the end.
      const size = isLong ? Number(view.getBigUint64(at + HEADER_SIZE)) : shortSize || end - at;
      const next = at + size;
      if (next < body) return;

      const name = readName(at + 4);
      if (METADATA.includes(name)) {
        bytes.set(FREE_SPACE, at + 4);
        bytes.fill(0, body, Math.min(next, end));
      } else if (CONTAINERS.includes(name)) {
        visit(body, Math.min(next, end));
      } else if (name === 'hdlr' && readName(body + 8) === 'vide') {
        hasPicture = true;
      }
      at = next;
    }
  }

  visit(0, bytes.length);
  return hasPicture;
}
