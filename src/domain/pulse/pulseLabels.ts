/*
 * Scores events and areas from 0 to 100 and turns a score into a label, a globe level and
 * translated text. Each count goes through a curve that flattens as it grows, so a huge count
 * can't add more than its signal's points. The parts are then summed, rounded and clamped. The
 * label, not the score, picks the globe level and the translation keys.
 */
import { t } from '@i18n/i18n';

import { currentTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { resolveEventPulseValue } from './pulseScore';

export type PulseLabel = 'quiet' | 'warming' | 'busy' | 'hot' | 'popping';
export type GlobePulseLevel = 'low' | 'medium' | 'high' | 'hot';

export type EventPulseInput = {
  checkinsNow?: number;
  goingCount?: number;
  startsAtMs?: number | null;
  isLive?: boolean;
  nowMs?: number;
};

export type AreaPulseInput = Partial<Record<keyof typeof AREA_SIGNALS, number>> & {
  topVenueScores?: readonly number[];
};

/** A signal adds at most `points`. At a count of `halfAt`, it adds half of them. */
type Signal = { points: number; halfAt: number };

/**
 * Ten check-ins give 27.5 of the 55 points, and thirty give 55 * 30 / 40 = 41.25.
 */
const EVENT_CHECKINS: Signal = { points: 55, halfAt: 10 };
const EVENT_GOING: Signal = { points: 35, halfAt: 30 };
const LIVE_POINTS = 20;
const STARTING_SOON_POINTS = 10;
const STARTING_SOON_MS = 3 * HOUR_MS;

// `supplyEventCount` and `supplySpotCount` alone can give an area the label "hot", but not "popping".
const AREA_SIGNALS = {
  supplyEventCount: { points: 60, halfAt: 40 },
  supplySpotCount: { points: 15, halfAt: 30 },
  checkinVelocity: { points: 25, halfAt: 40 },
  rsvpVelocity: { points: 15, halfAt: 200 },
  eventsStartingSoon: { points: 10, halfAt: 3 },
  postsRecent: { points: 10, halfAt: 10 },
} satisfies Record<string, Signal>;
const TOP_VENUE_COUNT = 3;
/**
 * Three venues at 100 add 300 / 3 * 0.4 = 40 points.
 */
const TOP_VENUE_SHARE = 0.4;

/**
 * Must stay in falling order, because the lookup takes the first floor that the score reaches. A
 * score below 20 reaches none and falls back to "quiet".
 */
const LABEL_FLOORS: readonly [PulseLabel, number][] = [
  ['popping', 80],
  ['hot', 60],
  ['busy', 40],
  ['warming', 20],
];

const GLOBE_LEVELS: Record<PulseLabel, GlobePulseLevel> = {
  quiet: 'low',
  warming: 'medium',
  busy: 'high',
  hot: 'hot',
  popping: 'hot',
};

/**
 * The parts can add up to more than 100: those of a busy live event come close to 55 + 35 + 20 =
 * 110.
 */
const toScore = (points: number) => clamp(Math.round(points), 0, 100);

/**
 * Missing, non-finite, zero and negative counts add nothing. With 40 supply events an area gets 60
 * * 40 / 80 = 30 points.
 */
function pointsFor(count: number | undefined, { points, halfAt }: Signal): number {
  return isFiniteNumber(count) && count > 0 ? (points * count) / (count + halfAt) : 0;
}

/**
 * Both ends count: an event that starts right now is in the window, and so is one exactly three
 * hours away. An unreadable date arrives as NaN and gives false.
 */
export function startsWithinPulseWindow(startsAtMs: number | null | undefined, nowMs: number): boolean {
  return isFiniteNumber(startsAtMs) && startsAtMs >= nowMs && startsAtMs <= nowMs + STARTING_SOON_MS;
}

/** From 0 to 100. */
export function calculateEventPulseScore({ nowMs = currentTime(), ...event }: EventPulseInput): number {
  const soonPoints = startsWithinPulseWindow(event.startsAtMs, nowMs) ? STARTING_SOON_POINTS : 0;
  // Live points replace the starting-soon points and don't add to them. Ten check-ins and thirty
  // going at a live event give 27.5 + 17.5 + 20 = 65.
  return toScore(
    pointsFor(event.checkinsNow, EVENT_CHECKINS) +
      pointsFor(event.goingCount, EVENT_GOING) +
      (event.isLive ? LIVE_POINTS : soonPoints),
  );
}

/**
 * The calculation is passed as a callback because it runs only for an event with neither a stored
 * score nor a backend id. A backend event without a score gets 0.
 */
export function readEventPulseValue(event: DiscoveryEvent, nowMs = currentTime()): number {
  return resolveEventPulseValue(event.pulseScore, event, () =>
    calculateEventPulseScore({
      checkinsNow: event.hereNowCount,
      goingCount: event.goingCount,
      startsAtMs: Date.parse(event.startTime),
      isLive: event.status === 'live_now',
      nowMs,
    }),
  );
}

/** From 0 to 100. More of any signal never lowers it. */
export function calculateAreaPulseScore({ topVenueScores = [], ...area }: AreaPulseInput): number {
  // The filter makes a new array, so the sort leaves the caller's list alone. It has to come
  // first, since NaN would upset the sort order.
  const topVenueTotal = topVenueScores
    .filter(isFiniteNumber)
    .sort((a, b) => b - a)
    .slice(0, TOP_VENUE_COUNT)
    .reduce((total, score) => total + clamp(score, 0, 100), 0);

  // The divisor stays at three even with fewer venues, so one more venue can't lower the score. A
  // single venue at 90 adds 90 / 3 * 0.4 = 12 points.
  return toScore(
    (topVenueTotal / TOP_VENUE_COUNT) * TOP_VENUE_SHARE +
      pointsFor(area.supplyEventCount, AREA_SIGNALS.supplyEventCount) +
      pointsFor(area.supplySpotCount, AREA_SIGNALS.supplySpotCount) +
      pointsFor(area.checkinVelocity, AREA_SIGNALS.checkinVelocity) +
      pointsFor(area.rsvpVelocity, AREA_SIGNALS.rsvpVelocity) +
      pointsFor(area.eventsStartingSoon, AREA_SIGNALS.eventsStartingSoon) +
      pointsFor(area.postsRecent, AREA_SIGNALS.postsRecent),
  );
}

export function pulseScoreToLabel(score: number): PulseLabel {
  return LABEL_FLOORS.find(([, floor]) => score >= floor)?.[0] ?? 'quiet';
}

export function pulseLabelToGlobeLevel(label: PulseLabel): GlobePulseLevel {
  return GLOBE_LEVELS[label];
}

export function formatPulseLabel(label: PulseLabel): string {
  return t(`pulseMap.label.${label}`);
}

export function pulseActivityHeadline(name: string, label: PulseLabel): string {
  return t(`pulseMap.headline.${label}`, { name });
}
