import type { Coordinates } from '@/core/geo/distance';
import { sumBy, unique } from '@/core/values/lists';
import { eventMatchesVibeFilter } from '@/domain/discovery/filters/vibeFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { normalizeEventTrustSignals } from '@/domain/events/trust/trustSignals';
import { type MarketRegion, resolveMarketRegion } from '@/domain/geography/markets/marketRegions';

import type { SceneSearchParsedQuery } from './parsedQuery';

type TrustIntent = 'verified' | 'pulse_active' | 'local_pick' | 'community_confirmed';

export type SearchLocationIntent = {
  areaKey: string | null;
  /** The state that the query names, if `MARKET_REGIONS` lists it. Null if the query also names a smaller area. */
  region: MarketRegion | null;
  nearMe: boolean;
  vibeIntents: string[];
  trustIntents: TrustIntent[];
};

// Patterns for normalized text.
const VIBE_PHRASES: readonly [string, RegExp][] = [
  ['low_key', /\b(?:low ?key|laid ?back|mellow|quiet night|relajad[oa]s?)\b/],
  ['small_local', /\b(?:intimate|tiny|pequen[oa]s?|intim[oa]s?)\b/],
  ['community', /\b(?:community|comunidad)\b/],
  ['food', /\b(?:food|foodie|brunch|dinner|tacos|comida|cenar|brunchear)\b/],
  ['music', /\b(?:music|concert|musica|reggaeton|perreo|salsa|bachata)\b/],
  ['outdoor', /\b(?:outdoor|outside|open air|patio|al aire libre)\b/],
  ['verified', /\bverificad[oa]s?\b/],
  ['live_now', /\b(?:live now|happening now|right now|en vivo|ahora mismo)\b/],
];
const TRUST_PHRASES: readonly [TrustIntent, RegExp][] = [
  ['verified', /\b(?:verified|verificad[oa]s?)\b/],
  ['pulse_active', /\b(?:pulse|buzzing|live now|happening now|en vivo)\b/],
  ['local_pick', /\blocal (?:pick|favorite)s?\b|\blocals recommend\b/],
  ['community_confirmed', /\b(?:community confirmed|confirmed by locals)\b/],
];
const POINTS = 8;
const PULSE_POINTS = 10;
const MAX_POINTS = 40;

const matching = <Key>(rules: readonly [Key, RegExp][], text: string) =>
  rules.filter(([, pattern]) => pattern.test(text)).map(([key]) => key);

export function resolveSearchLocationIntent(parsed: SceneSearchParsedQuery): SearchLocationIntent {
  const text = parsed.normalizedQuery;
  return {
    areaKey: parsed.areaKey ?? null,
    region: parsed.areaKey ? null : resolveMarketRegion(text),
    nearMe: parsed.locationMode === 'near_me',
    vibeIntents: unique([...parsed.vibes, ...matching(VIBE_PHRASES, text)]),
    trustIntents: matching(TRUST_PHRASES, text),
  };
}

export function scoreSearchIntentBoost(
  event: DiscoveryEvent,
  { nearMe, vibeIntents, trustIntents }: SearchLocationIntent,
  options: { originCoordinates?: Coordinates | null; now?: Date } = {},
): number {
  const filters = nearMe ? [...vibeIntents, 'near_me'] : vibeIntents;
  const fitting = filters.filter((filter) => eventMatchesVibeFilter(event, filter, options));
  const signals = normalizeEventTrustSignals(event);
  const trustPoints: Record<TrustIntent, number> = {
    verified: signals.isVerifiedVenue ? POINTS : 0,
    pulse_active: signals.hasPulseActivity ? PULSE_POINTS : 0,
    local_pick: signals.isLocalPick ? POINTS : 0,
    community_confirmed: signals.isCommunityConfirmed ? POINTS : 0,
  };
  return Math.min(MAX_POINTS, POINTS * fitting.length + sumBy(trustIntents, (intent) => trustPoints[intent]));
}
