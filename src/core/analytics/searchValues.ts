import { readNumber, readOneOf } from '../values/read';

// What may be reported of a search: never the words themselves.

const LENGTH_BUCKETS = [
  { from: 32, name: '32+' },
  { from: 16, name: '16-31' },
  { from: 8, name: '8-15' },
  { from: 4, name: '4-7' },
] as const;

export function searchLengthBucket(queryLength: number) {
  const length = readNumber(queryLength) ?? 0;
  return LENGTH_BUCKETS.find(({ from }) => length >= from)?.name ?? '1-3';
}

export function searchSelectionKind(kind: string) {
  if (kind === 'candidate_place' || kind === 'mapbox_place') return 'map_place';
  return readOneOf(kind, ['event', 'venue', 'organizer', 'scene', 'curated_list', 'city']);
}
