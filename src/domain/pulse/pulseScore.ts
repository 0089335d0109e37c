/*
 * Decides how much is happening around an event and whether it is live, trending or hot. A backend
 * score wins, and an estimate from counts is made only when none of the event's ids is a UUID. The
 * card resolver and the plain number resolver both follow this rule, the second with an estimate
 * supplied by its caller. The heat flags take live and trending from separate proof and use the
 * score only for "hot".
 */
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { atLeastZero } from '@/core/values/numbers';
import { STARTING_SOON_MAX_MS } from '@/domain/events/time/eventTimeStatus';
import { isStartingSoonWindow } from '@/domain/events/time/liveWindows';

import { canonicalPulseScoreOf, type EventPulseTier } from './canonicalPulse';
import { isDeleted, isEnded, type LiveStatusInput } from './liveStatus';

/** How much is happening around an event, from 0 to 100. */
export type PulseScore = {
  value: number;
  trend: 'up' | 'flat' | 'down';
  /**
   * Missing on the empty score of a card that has neither a backend score nor people.
   */
  source?: 'canonical' | 'estimate' | 'unavailable';
  /** Set only with a score from the backend. */
  tier?: EventPulseTier;
};

export type PulseSubject = Partial<Record<'backendEventId' | 'id' | 'eventId', string | null>>;

export type PulseEstimateInput = {
  goingCount?: number;
  interestedCount?: number;
  viewCount?: number;
  shareCount?: number;
  repostCount?: number;
  commentCount?: number;
  saveCount?: number;
  clipCount?: number;
  hereNowCount?: number;
  /**
   * Counted as part of `hereNowCount`, not on top of it.
   */
  geofenceConfirmedCount?: number;
  startsAt?: string | null;
  isLive?: boolean;
  nowMs?: number;
};

export type PulseHeatFlags = { isLive: boolean; isTrending: boolean; isHot: boolean };

export type PulseHeatInput = LiveStatusInput & {
  hereNowCount?: number;
  goingCount?: number;
  pulseScore?: number;
  pulseTier?: EventPulseTier;
  pulseScoreSource?: PulseScore['source'];
  hasProvenLiveSession?: boolean;
  hasTrendingVelocity?: boolean;
  nowMs?: number;
};

/**
 * One frozen object is shared. The resolvers hand out copies, so changing one card's score can't
 * affect another's.
 */
export const UNAVAILABLE_PULSE_SCORE: Readonly<PulseScore> = Object.freeze({
  value: 0,
  trend: 'flat',
  source: 'unavailable',
});
const EMPTY_PULSE_SCORE: Readonly<PulseScore> = Object.freeze({ value: 0, trend: 'flat' });
/**
 * Read-only just in its type, so derivePulseHeatFlags returns a copy of it.
 */
export const NO_HEAT: Readonly<PulseHeatFlags> = { isLive: false, isTrending: false, isHot: false };

export const PULSE_SCORE_WEIGHTS = {
  going: 5,
  interested: 2,
  checkin: 15,
  geofenceConfirmed: 20,
  view: 1,
  share: 3,
  repost: 4,
  comment: 3,
  save: 1,
  clip: 8,
  liveScene: 10,
  startingSoon: 10,
  liveNow: 15,
} as const;

const RISING_FROM = 50;
const HOT_FROM = { hereNow: 8, going: 20, score: 80 };

export function hasCanonicalPulseScore(value: unknown): boolean {
  return canonicalPulseScoreOf(value) !== null;
}

/**
 * One id in UUID form is enough. A local id such as "local" doesn't make an event a backend one.
 */
export function isBackendPulseSubject({ backendEventId, id, eventId }: PulseSubject): boolean {
  return [backendEventId, id, eventId].some((candidate) => isUuid(trimToEmpty(candidate)));
}

export function isCanonicalPulse(score: PulseScore): boolean {
  return score.source === 'canonical' || score.tier !== undefined;
}

/**
 * A missing score counts as 0. The tier "quiet" holds back even a positive score, while a score
 * without a tier only needs to be above 0.
 */
export function shouldFeaturePulseEnergy(score: PulseScore | null | undefined): boolean {
  return (score?.value ?? 0) > 0 && score?.tier !== 'quiet';
}

/**
 * Keeps a person from being counted twice. With 5 here and 2 confirmed the split is 2 and 3; with
 * 5 here and 8 confirmed it is 5 and 0.
 */
export function splitPresenceCounts(input: PulseEstimateInput): { geofence: number; generic: number } {
  const hereNow = atLeastZero(input.hereNowCount);
  const geofence = Math.min(hereNow, atLeastZero(input.geofenceConfirmedCount));
  return { geofence, generic: hereNow - geofence };
}

export function isEventStartingSoon(
  startsAt: string | null | undefined,
  nowMs = currentTime(),
  windowMs = STARTING_SOON_MAX_MS,
): boolean {
  // The window is given in milliseconds, but the check takes minutes.
  return isStartingSoonWindow({ startsAt, nowMs, maxMinutes: windowMs / MINUTE_MS });
}

/**
 * The live points are given once, for the live flag or for anyone present. Three going and two
 * here, one of them confirmed, make 15 + 20 + 15 + 15 = 65. The sum has no upper limit of its own,
 * so it is cut at 100.
 */
export function estimateLegacyEventPulseScore(input: PulseEstimateInput): number {
  const { geofence, generic } = splitPresenceCounts(input);
  const weights = PULSE_SCORE_WEIGHTS;
  const points =
    weights.going * atLeastZero(input.goingCount) +
    weights.interested * atLeastZero(input.interestedCount) +
    weights.geofenceConfirmed * geofence +
    weights.checkin * generic +
    weights.view * atLeastZero(input.viewCount) +
    weights.share * atLeastZero(input.shareCount) +
    weights.repost * atLeastZero(input.repostCount) +
    weights.comment * atLeastZero(input.commentCount) +
    weights.save * atLeastZero(input.saveCount) +
    weights.clip * atLeastZero(input.clipCount) +
    (isEventStartingSoon(input.startsAt, input.nowMs) ? weights.startingSoon : 0) +
    (input.isLive || geofence + generic > 0 ? weights.liveNow : 0);
  return Math.min(100, Math.round(points));
}

/** Never estimates the score of a backend event. Such an event has the backend's score or none. */
export function resolvePulseScore(
  input: PulseEstimateInput,
  canonicalCandidate: unknown,
  subject: PulseSubject,
): PulseScore {
  // Null, not 0, means that there is no backend score, so a real 0 from the backend is kept.
  const canonical = canonicalPulseScoreOf(canonicalCandidate);
  if (canonical === null && isBackendPulseSubject(subject)) return { ...UNAVAILABLE_PULSE_SCORE };

  // The trend comes from this one value, so it can be "up" from 50 or "flat", but not "down".
  const value = canonical ?? estimateLegacyEventPulseScore(input);
  return {
    value,
    trend: value >= RISING_FROM ? 'up' : 'flat',
    source: canonical === null ? 'estimate' : 'canonical',
  };
}

/**
 * A backend score is used whatever the counts are. Without one, a card with no people gets the
 * empty score; with people, a backend event is "unavailable" and a local one is estimated.
 */
export function resolveCardPulseScore(
  input: PulseEstimateInput,
  rating: { score: unknown; tier?: EventPulseTier },
  subject: PulseSubject,
): PulseScore {
  if (hasCanonicalPulseScore(rating.score))
    return { ...resolvePulseScore(input, rating.score, subject), tier: rating.tier };
  return hasPeople(input) ? resolvePulseScore(input, null, subject) : { ...EMPTY_PULSE_SCORE };
}

/**
 * Views, shares, comments and clips don't count here, so on their own they don't get a card an
 * estimate.
 */
export function hasPeople({
  goingCount = 0,
  interestedCount = 0,
  hereNowCount = 0,
}: PulseEstimateInput): boolean {
  return goingCount > 0 || interestedCount > 0 || hereNowCount > 0;
}

export function resolveEventPulseValue(
  canonicalCandidate: unknown,
  subject: PulseSubject,
  estimate: () => number,
): number {
  return canonicalPulseScoreOf(canonicalCandidate) ?? (isBackendPulseSubject(subject) ? 0 : estimate());
}

/**
 * A tier from the backend has the last word: a crowd of 100 doesn't make a "quiet" event hot. An
 * unavailable score also rules out "hot", whatever the counts. Otherwise one threshold is enough:
 * 8 here, 20 going or a score of 80.
 */
function isHot({
  pulseTier,
  pulseScoreSource,
  hereNowCount = 0,
  goingCount = 0,
  pulseScore = 0,
}: PulseHeatInput) {
  if (pulseTier) return pulseTier === 'hot';
  if (pulseScoreSource === 'unavailable') return false;
  return hereNowCount >= HOT_FROM.hereNow || goingCount >= HOT_FROM.going || pulseScore >= HOT_FROM.score;
}

/**
 * A deleted or ended event loses all three flags, even with a proven live session. For other
 * events a missing proof counts as false.
 */
export function derivePulseHeatFlags(input: PulseHeatInput): PulseHeatFlags {
  if (isDeleted(input) || isEnded(input, input.nowMs)) return { ...NO_HEAT };
  return {
    isLive: input.hasProvenLiveSession === true,
    isTrending: input.hasTrendingVelocity === true,
    isHot: isHot(input),
  };
}
