/*
 * Scores how well an event, a pulse card or a map pin suits a member at a given moment. The public
 * functions convert their input to a `DiscoveryRankCandidate` and hand it to `scoreCandidate`,
 * which works out six parts, blends them by weight and multiplies the result by the eligibility.
 * Missing data gets a middling or low value instead of an error, so sparse candidates can still be
 * ranked. The context is optional: without it there is no personal part, distance is neutral and
 * the clock gives the time.
 */
import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { isProvenLiveSession } from '@/domain/events/time/liveWindows';
import { isNationalTeamSelected } from '@/domain/worldCup/tournament/teamCodes';

import { normalizeEventDiscoveryBucket, normalizePulseCardDiscoveryBucket } from '../buckets';
import { memoizeByObject } from '../memoizeByObject';
import type { RankableMapPin, RankablePulseCard } from '../rankables';
import { isInPreferredCity } from '../taste/declaredTaste';
import { isOffInterestBucket, type UserDiscoveryWeights } from '../taste/userWeights';
import { scoreTextAffinity } from './memberScore';
import {
  type DiscoveryRankCandidate,
  eventToDiscoveryRankCandidate,
  mapPinToDiscoveryRankCandidate,
  pulseCardToDiscoveryRankCandidate,
} from './rankCandidate';

/**
 * The weights add up to 1. Keep that sum when changing one, because it is what limits the blended
 * score to 1 and so the final score to 100 before `rankBoost`.
 */
export const DISCOVERY_RANK_WEIGHTS = {
  distance: 0.22,
  time: 0.18,
  social: 0.16,
  personal: 0.18,
  quality: 0.14,
  freshness: 0.12,
} as const;
const RANK_PARTS = ['distance', 'time', 'social', 'personal', 'quality', 'freshness'] as const;

/** The lowest `personal` part of a candidate in one of the categories that the member prefers. */
const PREFERRED_CATEGORY_MINIMUM = 0.5;

export interface DiscoveryRankContext {
  /**
   * Pass one value when scoring a list. Without it the clock is read for each candidate, and their
   * scores then belong to slightly different moments.
   */
  now?: Date;
  originCoordinates?: LatLng | null;
  anchorCityKey?: string | null;
  anchorCityName?: string | null;
  travelModeDiscoveryActive?: boolean;
  weights?: UserDiscoveryWeights;
  personalIntent?: {
    savedEventIds?: ReadonlySet<string>;
    followedVenueIds?: ReadonlySet<string>;
    followedTeamCodes?: ReadonlySet<string>;
  };
  sourceEvent?: DiscoveryEvent;
}

/** Each part is between 0 and 1. */
type DiscoveryRankParts = Record<(typeof RANK_PARTS)[number], number>;

export interface DiscoveryRankBreakdown extends DiscoveryRankParts {
  /** 0 for a candidate that must not be shown. */
  eligibility: number;
  /** At most 100 points, plus the card's own `rankBoost`. */
  finalScore: number;
}

// At these amounts, a part has half of its full value.
const HALF_DISTANCE_KM = 6;
const HALF_DISTANCE_ON_A_TRIP_KM = 15;
const HALF_WAIT_HOURS = 24;
const HALF_CROWD = 30;
const HALF_AGE_HOURS = 3;

const POSTPONED_ELIGIBILITY = 0.3;

export const toUnit = (value: unknown) => (isFiniteNumber(value) ? clamp(value, 0, 1) : 0);
/**
 * Falls from 1 at zero towards 0 without reaching it. With a half of 6, an amount of 6 gives 6 /
 * 12 = 0.5 and 18 gives 6 / 24 = 0.25. Negative amounts count as zero, so they give 1.
 */
const fading = (amount: number, half: number) => half / (half + Math.max(0, amount));

export function blendDiscoveryRankScore(parts: DiscoveryRankParts): number {
  return sumBy(RANK_PARTS, (part) => toUnit(parts[part]) * DISCOVERY_RANK_WEIGHTS[part]);
}

/**
 * Gives all candidates scored with one context the same anchor object instead of a new one each
 * time.
 */
const anchorOf = memoizeByObject((context: DiscoveryRankContext) => ({
  backendCityKey: context.anchorCityKey,
  cityName: context.anchorCityName,
}));

/**
 * A measured distance wins over the city. Without one, the same city gives 0.5, as much as 6 km,
 * and another city gives 0.1. If no city is known either, 0.4 keeps the candidate in the middle.
 */
function distancePart(candidate: DiscoveryRankCandidate, context: DiscoveryRankContext): number {
  const { originCoordinates: origin, anchorCityKey, anchorCityName, travelModeDiscoveryActive } = context;
  if (origin && candidate.coordinates) {
    const half = travelModeDiscoveryActive ? HALF_DISTANCE_ON_A_TRIP_KM : HALF_DISTANCE_KM;
    return fading(haversineDistanceKm(origin, candidate.coordinates), half);
  }
  if (!anchorCityKey && !anchorCityName) return 0.4;
  return isInPreferredCity(candidate, anchorOf(context)) ? 0.5 : 0.1;
}

/**
 * Weighs people by how sure their presence is: someone who is there counts as three who say they
 * are going. For example, 5 here and 15 going make 3 * 5 + 15 = 30, which is `HALF_CROWD` and
 * gives a `social` part of 0.5.
 */
export function crowdOf({
  goingCount,
  hereNowCount,
  maybeCount,
  viewCount,
  pulseScore,
}: DiscoveryRankCandidate): number {
  return (
    3 * (hereNowCount ?? 0) +
    (goingCount ?? 0) +
    0.4 * (maybeCount ?? 0) +
    0.25 * (pulseScore ?? 0) +
    0.05 * (viewCount ?? 0)
  );
}

function intentPart(
  { id, venueId, watchPlaceId, teamCodes = [] }: DiscoveryRankCandidate,
  intent: DiscoveryRankContext['personalIntent'],
): number {
  if (!intent) return 0;
  if (intent.savedEventIds?.has(id)) return 1;
  // Empty ids are skipped before the lookup. A venue can be followed under either of its two ids.
  if ([venueId, watchPlaceId].some((place) => place && intent.followedVenueIds?.has(place))) return 0.85;
  return teamCodes.some((code) => isNationalTeamSelected(code, intent.followedTeamCodes ?? [])) ? 0.85 : 0;
}

function tastePart(
  candidate: DiscoveryRankCandidate,
  weights?: UserDiscoveryWeights,
  event?: DiscoveryEvent,
): number {
  if (!weights) return 0;
  // The event itself is used when there is one; cards and pins get their bucket from the
  // candidate's fields.
  const bucket = event ? normalizeEventDiscoveryBucket(event) : normalizePulseCardDiscoveryBucket(candidate);
  const isWanted = weights.hasPreferences && bucket !== 'other' && !isOffInterestBucket(bucket, weights);
  const text = `${candidate.title} ${candidate.venueName ?? ''} ${candidate.tags?.join(' ') ?? ''}`;
  // `scoreTextAffinity` gives 18 points for the name of one of the member's teams. This becomes 0.5, the same as
  // `PREFERRED_CATEGORY_MINIMUM`.
  const named = scoreTextAffinity(text, weights) / 36;
  // A wanted bucket with a weight of 50 gives 0.5 + 50 / 200 = 0.75. If the text also names one of
  // the member's teams, the sum is 1.25 and is cut to 1.
  return toUnit((isWanted ? PREFERRED_CATEGORY_MINIMUM + weights.bucketWeights[bucket] / 200 : 0) + named);
}

/**
 * Starts at 0.3, and the bonuses add up to exactly 0.7, so 1 needs all of them in full. The
 * penalty can outweigh the start: 0.3 - 0.4 is raised to 0.
 */
function qualityPart(candidate: DiscoveryRankCandidate): number {
  return toUnit(
    0.3 +
      (candidate.venueVerified ? 0.2 : 0) +
      (candidate.organizerId ? 0.05 : 0) +
      0.2 * toUnit(candidate.trustScore) +
      0.1 * toUnit(candidate.sourceQualityScore) +
      0.15 * toUnit(candidate.localnessScore) -
      0.4 * toUnit(candidate.influencerBaitScore),
  );
}

function freshnessPart(hoursToStart: number | null, isBroadcasting: boolean): number {
  if (isBroadcasting) return 1;
  if (hoursToStart === null) return 0.3;
  // Highest at the start, then half after 3 hours. Before the start it stays below 0.8: an event a
  // week away gets 0.8 * 0.5 = 0.4.
  return hoursToStart <= 0 ? fading(-hoursToStart, HALF_AGE_HOURS) : 0.8 * fading(hoursToStart, 7 * 24);
}

/**
 * The order matters: a private, draft, hidden or cancelled candidate gets 0 even during a
 * broadcast, which can only rescue one that has ended.
 */
function eligibilityOf(candidate: DiscoveryRankCandidate, now: Date, isBroadcasting: boolean): number {
  if (candidate.visibility === 'private' || candidate.status === 'draft') return 0;
  const lifecycle = resolveEventLifecycle(candidate, now);
  if (lifecycle === 'hidden' || lifecycle === 'cancelled') return 0;
  if (lifecycle === 'postponed') return POSTPONED_ELIGIBILITY;
  // A place has no start time and never ends. A broadcast may continue after its event.
  return lifecycle === 'ended' && candidate.startTime && !isBroadcasting ? 0 : 1;
}

function scoreCandidate(
  candidate: DiscoveryRankCandidate,
  context: DiscoveryRankContext,
  event?: DiscoveryEvent,
): DiscoveryRankBreakdown {
  const now = context.now ?? currentDate();
  const nowMs = now.getTime();
  const startMs = parseInstant(candidate.startTime);
  const hoursToStart = startMs === null ? null : (startMs - nowMs) / HOUR_MS;
  const isBroadcasting =
    candidate.liveSession !== undefined && isProvenLiveSession({ ...candidate.liveSession, nowMs });
  // A start in the past gives 1, since `fading` treats negative hours as zero. An event that is
  // over is removed by the eligibility, not here.
  const scheduled = hoursToStart === null ? 0.2 : fading(hoursToStart, HALF_WAIT_HOURS);

  const breakdown: DiscoveryRankBreakdown = {
    distance: distancePart(candidate, context),
    time: candidate.isLive || isBroadcasting ? 1 : scheduled,
    social: 1 - fading(crowdOf(candidate), HALF_CROWD),
    personal: Math.max(
      intentPart(candidate, context.personalIntent),
      tastePart(candidate, context.weights, event),
    ),
    quality: qualityPart(candidate),
    freshness: freshnessPart(hoursToStart, isBroadcasting),
    eligibility: eligibilityOf(candidate, now, isBroadcasting),
    finalScore: 0,
  };
  // Computed last, because the blend reads the parts from `breakdown`. Eligibility also multiplies
  // the boost, so a boost can't bring back a hidden candidate. A postponed one with a blend of 0.6
  // and a boost of 5 gets 0.3 * (60 + 5) = 19.5.
  breakdown.finalScore =
    breakdown.eligibility * (100 * blendDiscoveryRankScore(breakdown) + (candidate.rankBoost ?? 0));
  return breakdown;
}

export function scoreDiscoveryEvent(
  event: DiscoveryEvent,
  context: DiscoveryRankContext = {},
): DiscoveryRankBreakdown {
  // Passes the event along with its candidate, so that `tastePart` can take the bucket from the
  // event.
  return scoreCandidate(eventToDiscoveryRankCandidate(event), context, event);
}

export function scorePulseCardDiscoveryBreakdown(
  card: RankablePulseCard,
  context: DiscoveryRankContext = {},
): DiscoveryRankBreakdown {
  return scoreCandidate(pulseCardToDiscoveryRankCandidate(card), context);
}

export function scorePulseCardForDiscovery(
  card: RankablePulseCard,
  context: DiscoveryRankContext = {},
): number {
  return scorePulseCardDiscoveryBreakdown(card, context).finalScore;
}

export function scoreMapPinForDiscovery(pin: RankableMapPin, context: DiscoveryRankContext = {}): number {
  return scoreCandidate(mapPinToDiscoveryRankCandidate(pin), context).finalScore;
}
