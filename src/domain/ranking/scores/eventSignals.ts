import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import type { DiscoveryEvent, EventScaleBucket } from '@/domain/events/discoveryEvent';
import { type EventSourceFamily, resolveEventSourceFamily } from '@/domain/events/sources/eventProviders';
import { getDiscoveryFeedEffectiveEndMs } from '@/domain/events/time/eventTimeStatus';
import { type EventTrustSignals, scoreEventTrustSignals } from '@/domain/events/trust/trustSignals';

import { memoizeByObject } from '../memoizeByObject';
import { type DiscoveryRankContext, scoreDiscoveryEvent, toUnit } from './rankScore';

export interface EventRankingOptions extends Omit<DiscoveryRankContext, 'sourceEvent'> {
  selectedAreaKey?: string | null;
  localIntent?: boolean;
  vibeLabels?: readonly string[];
}

export interface EventRankingSignals {
  trust: EventTrustSignals;
  localnessScore: number;
  trustScore: number;
  sourceQualityScore: number;
  influencerBaitScore: number;
  eventScaleBucket: EventScaleBucket | 'unknown';
  exactAreaMatch: boolean;
}

const ENRICHED_BOOST_SHARE = 0.25;
const HUGE_CROWD = 1000;
const VIBE_POINTS = 8;
const MAX_VIBE_POINTS = 24;

const SCALE_POINTS: Partial<Record<EventScaleBucket, [local: number, usual: number]>> = {
  tiny: [24, 12],
  small_local: [22, 10],
  neighborhood: [16, 8],
  large: [-6, 0],
};
const START_POINTS: readonly [withinHours: number, points: number][] = [
  [6, 16],
  [24, 12],
  [72, 6],
];
const SOURCE_POINTS: Partial<Record<EventSourceFamily, number>> = {
  local_curator: 20,
  gov_official: 18,
  parks_official: 16,
  localist: 14,
  partner: 12,
  community: 10,
  manual: 6,
};

export function isInArea(event: DiscoveryEvent, areaKey: string | null | undefined): boolean {
  if (!areaKey) return false;
  return [
    event.neighborhoodKey,
    event.microAreaKey,
    event.boroughKey,
    event.districtKey,
    event.cityKey,
    event.metroKey,
  ].includes(areaKey);
}

function scalePoints({ eventScaleBucket, goingCount }: DiscoveryEvent, localIntent: boolean): number {
  const points = eventScaleBucket && SCALE_POINTS[eventScaleBucket];
  if (points) return points[localIntent ? 0 : 1];
  return localIntent && goingCount > HUGE_CROWD ? -4 : 0;
}

const toVibeText = (text: string) => text.toLowerCase().replaceAll('_', ' ');

const wantedVibesOf = memoizeByObject(({ weights, vibeLabels = [] }: EventRankingOptions) =>
  unique([...(weights?.vibeLabels ?? []), ...vibeLabels].map(toVibeText)).filter(Boolean),
);

function vibePoints({ tags, vibeTags = [] }: DiscoveryEvent, options: EventRankingOptions): number {
  const wanted = wantedVibesOf(options);
  if (wanted.length === 0) return 0;
  const text = toVibeText([...tags, ...vibeTags].join(' '));
  return Math.min(MAX_VIBE_POINTS, VIBE_POINTS * wanted.filter((vibe) => text.includes(vibe)).length);
}

function startPoints(event: DiscoveryEvent, nowMs: number): number {
  const startMs = parseInstant(event.startTime);
  if (startMs === null || Number.isNaN(nowMs)) return 0;
  const endMs = getDiscoveryFeedEffectiveEndMs(event, startMs) ?? startMs;
  if (endMs <= nowMs || endMs < startMs) return -20;
  const hours = (startMs - nowMs) / HOUR_MS;
  return START_POINTS.find(([withinHours]) => hours <= withinHours)?.[1] ?? 1;
}

/** The part of the score that depends neither on the member nor on the time. */
const credibilityPoints = memoizeByObject(
  (event: DiscoveryEvent) =>
    20 * toUnit(event.trustScore) +
    10 * toUnit(event.sourceQualityScore) +
    scoreEventTrustSignals(event) +
    (SOURCE_POINTS[resolveEventSourceFamily(event)] ?? 0),
);

export function enrichedEventSignalBoost(event: DiscoveryEvent, options: EventRankingOptions = {}): number {
  const { localIntent = false, now = currentDate() } = options;
  return (
    (isInArea(event, options.selectedAreaKey) ? 60 : 0) +
    toUnit(event.localnessScore) * (localIntent ? 36 : 24) +
    credibilityPoints(event) +
    scalePoints(event, localIntent) +
    vibePoints(event, options) +
    startPoints(event, now.getTime()) -
    toUnit(event.influencerBaitScore) * (localIntent ? 28 : 18)
  );
}

export function computeEventRankingScore(event: DiscoveryEvent, options: EventRankingOptions = {}): number {
  return (
    scoreDiscoveryEvent(event, options).finalScore +
    ENRICHED_BOOST_SHARE * enrichedEventSignalBoost(event, options)
  );
}
