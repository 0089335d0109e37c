import { fnv1a } from '@/core/text/hash';
import { trimToNull } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';

import { compareText, sortByScore } from '../ordering';
import type { UserDiscoveryWeights } from '../taste/userWeights';

export interface DiscoverySessionSeedInput {
  userId?: string | null;
  cityKey?: string | null;
  discoverySessionId?: string | null;
  refreshNonce?: number | null;
  travelModeActive?: boolean;
  interestSignature?: string | null;
  upForRandom?: boolean;
  dayBucket?: string;
  hourBucket?: string;
}

/** Events count as equal if their scores differ from the best in their band by at most this. */
const SCORE_BAND_WIDTH = 4;

function mulberry32(state: number): number {
  let mixed = (state + 0x6d2b79f5) | 0;
  mixed = Math.imul(mixed ^ (mixed >>> 15), mixed | 1);
  mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

export function hashDiscoverySeed(text: string): string {
  return String(fnv1a(text));
}

export function seededShuffleWithinBuckets<Item>(
  items: readonly Item[],
  seed: string,
  keyOf: (item: Item) => string,
): Item[] {
  const seedHash = fnv1a(`${seed}|`);
  return sortByScore(
    items,
    (item) => -mulberry32(fnv1a(keyOf(item), seedHash)),
    (a, b) => compareText(keyOf(a), keyOf(b)),
  );
}

export function shuffleWithinScoreBands<Scored extends { event: { id: string }; score: number }>(
  scored: readonly Scored[],
  seed: string,
): Scored[] {
  const bands: { top: number; entries: Scored[] }[] = [];
  for (const entry of [...scored].sort((a, b) => b.score - a.score)) {
    const band = bands.at(-1);
    if (band && entry.score >= band.top - SCORE_BAND_WIDTH) band.entries.push(entry);
    else bands.push({ top: entry.score, entries: [entry] });
  }
  return bands.flatMap(({ top, entries }) =>
    seededShuffleWithinBuckets(entries, `${seed}|band:${Math.round(top)}`, ({ event }) => event.id),
  );
}

export function getDiscoveryDayBucket(date = currentDate()): string {
  return date.toISOString().slice(0, 10);
}

export function buildDiscoverySessionSeed(input: DiscoverySessionSeedInput = {}): string {
  return [
    trimToNull(input.userId) ?? 'anon',
    trimToNull(input.cityKey) ?? 'none',
    trimToNull(input.discoverySessionId) ?? 'session',
    input.refreshNonce ?? 0,
    input.travelModeActive ? 'travel' : 'local',
    trimToNull(input.interestSignature) ?? 'default',
    input.upForRandom ? 'ufr' : 'focus',
    input.dayBucket ?? input.hourBucket ?? getDiscoveryDayBucket(),
  ].join('|');
}

/** Changes if the member's chosen interests change. Ignores their city and recently saved events. */
export function buildInterestSignature(weights: UserDiscoveryWeights): string {
  const { interestLabels, tribeLabels, teamCodes, cultureLabels, vibeLabels, sceneInterest: scene } = weights;
  const sceneChoices = scene
    ? [...scene.favoriteCategories, ...scene.eventIntents, ...scene.venueVibes, ...scene.languages]
    : [];
  const declared = [
    ...interestLabels,
    ...tribeLabels,
    ...teamCodes,
    ...cultureLabels,
    ...vibeLabels,
    ...sceneChoices.map(({ label }) => label),
  ];
  return declared.length > 0 ? hashDiscoverySeed(declared.sort().join('|')) : 'default';
}
