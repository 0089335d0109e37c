/** The boxes, besides `trak`, that can contain tracks, sample tables or metadata. */
const CONTAINERS = ['moov', 'mdia', 'minf', 'stbl'];
/** The tables with the positions and sizes of a track's samples. */
const SAMPLE_TABLES = ['stsz', 'stsc', 'stco', 'co64'];
/**
 * Only tracks of these kinds are kept, because action cameras write the location into a separate track or into
 * subtitles.
 */
const PLAYED_TRACKS = ['vide', 'soun'];
/**
 * The boxes in which phones and cameras write the location, the device and the time, and in which editors leave old
 * data.
 */
const METADATA = ['udta', 'meta', 'uuid', 'gps ', 'free', 'skip'];
/**
 * The only boxes that are kept outside all others. Some cameras append their own, for example with a log of all
 * positions.
 */
const OUTER_BOXES = ['ftyp', 'styp', 'wide', 'mdat', 'moov', 'moof', 'mfra', 'sidx'];
const FREE_SPACE = new TextEncoder().encode('free');

const HEADER_SIZE = 8;
const LONG_HEADER_SIZE = 16;

type Track = { kind: string; tables: Map<string, DataView> };

/** The number of rows in a table. It is stored right before the first row. */
const countRows = (table: DataView, start: number, rowSize: number) =>
  table.byteLength < start
    ? 0
    : Math.min(table.getUint32(start - 4), Math.floor((table.byteLength - start) / rowSize));

/**
 * Overwrites a track's samples with zeros. The samples are stored in chunks. The tables contain the position of each
 * chunk, its number of samples, and the size of each sample.
 */
function blankSamples(bytes: Uint8Array, { tables }: Track, allowance: { bytes: number }): void {
  const [sizes, runs, longPlaces] = [tables.get('stsz'), tables.get('stsc'), tables.get('co64')];
  const places = longPlaces ?? tables.get('stco');
  if (!sizes || !runs || !places || sizes.byteLength < 12) return;

  const sharedSize = sizes.getUint32(4);
  const sampleCount = countRows(sizes, 12, 4);
  const runCount = countRows(runs, 8, 12);
  const chunkCount = runCount && countRows(places, 8, longPlaces ? 8 : 4);
  let run = 0;
  let sample = 0;
  for (let chunk = 0; chunk < chunkCount; chunk += 1) {
    if (run + 1 < runCount && runs.getUint32(8 + 12 * (run + 1)) === chunk + 1) run += 1;
    const samplesHere = runs.getUint32(8 + 12 * run + 4);
    let size = sharedSize * samplesHere;
    const end = sharedSize ? sample : Math.min(sample + samplesHere, sampleCount);
    for (; sample < end; sample += 1) size += sizes.getUint32(12 + 4 * sample);

    allowance.bytes -= size;
    if (allowance.bytes < 0) return;
    const start = longPlaces ? Number(places.getBigUint64(8 + 8 * chunk)) : places.getUint32(8 + 4 * chunk);
    bytes.fill(0, start, start + size);
  }
}

/**
 * Overwrites the metadata of an MP4 or QuickTime file with zeros, and all tracks except video and sound. The file keeps
 * its size, so that all positions stay valid. Returns whether the file has a video track.
 */
export function blankVideoMetadata(bytes: Uint8Array): boolean {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const readName = (at: number) => String.fromCharCode(...bytes.subarray(at, at + 4));
  let hasPicture = false;
  // All tracks share this limit. A forged file can have thousands of tracks that each claim the whole file.
  const allowance = { bytes: bytes.length };

  function visit(start: number, end: number, track: Track, parent = ''): number {
    let at = start;
    while (at + HEADER_SIZE <= end) {
      const shortSize = view.getUint32(at);
      const isLong = shortSize === 1 && at + LONG_HEADER_SIZE <= end;
      const body = at + (isLong ? LONG_HEADER_SIZE : HEADER_SIZE);
      // A size of 0 means that the box continues to the end.
      const size = isLong ? Number(view.getBigUint64(at + HEADER_SIZE)) : shortSize || end - at;
      const next = at + size;
      if (next < body) break;

      const name = readName(at + 4);
      if (METADATA.includes(name) || (parent === 'file' && !OUTER_BOXES.includes(name))) {
        bytes.set(FREE_SPACE, at + 4);
        bytes.fill(0, body, Math.min(next, end));
      } else if (CONTAINERS.includes(name)) {
        visit(body, Math.min(next, end), track, name);
      } else if (name === 'trak') {
        const inner: Track = { kind: '', tables: new Map() };
        visit(body, Math.min(next, end), inner);
        hasPicture ||= inner.kind === 'vide';
        if (inner.kind && !PLAYED_TRACKS.includes(inner.kind)) blankSamples(bytes, inner, allowance);
      } else if (name === 'hdlr' && parent === 'mdia') {
        track.kind = readName(body + 8);
      } else if (SAMPLE_TABLES.includes(name)) {
        const length = Math.min(next, end) - body;
        track.tables.set(name, new DataView(bytes.buffer, bytes.byteOffset + body, length));
      }
      at = next;
    }
    return at;
  }

  const readableEnd = visit(0, bytes.length, { kind: '', tables: new Map() }, 'file');
  bytes.fill(0, readableEnd);
  return hasPicture;
}
