/*
 * Decides from counts and scores whether an event earns an activity label. Both activity checks
 * share one comparison of recent people with a baseline, and differ only in their inputs and
 * default limits. Missing numbers never earn a label.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { readNumber } from '@/core/values/read';

export const HEATING_UP_WINDOW_MS = 30 * MINUTE_MS;
export const HEATING_UP_MIN_UNIQUE_ACTORS = 3;
export const HEATING_UP_BASELINE_RATIO = 1.5;
export const TRENDING_VELOCITY_MIN_UNIQUE = 3;
export const TRENDING_VELOCITY_RATIO = 1.5;
export const PERSONALIZED_LABEL_MIN_SCORE = 0.5;
const VIEW_ACTIONS = new Set(['view', 'viewed']);

/**
 * A missing count gives false, so an unknown baseline isn't mistaken for a baseline of zero.
 */
function outpacesBaseline(recent: unknown, baseline: unknown, minimum: number, ratio: number): boolean {
  const recentCount = readNumber(recent);
  const baselineCount = readNumber(baseline);
  if (recentCount === null || baselineCount === null) return false;
  // The minimum keeps small numbers from qualifying. With a minimum of 3 and a ratio of 1.5, a
  // baseline of 0 or 1 needs 3 people, and a baseline of 4 needs 6. Negative counts are treated as
  // 0.
  return Math.max(0, recentCount) >= Math.max(minimum, Math.max(0, baselineCount) * ratio);
}

export function isHeatingUpActivity(activity: {
  uniqueActorsLast30Min?: number | null;
  uniqueActorsBaseline?: number | null;
  minUniqueActors?: number;
  baselineRatio?: number;
}): boolean {
  return outpacesBaseline(
    activity.uniqueActorsLast30Min,
    activity.uniqueActorsBaseline,
    activity.minUniqueActors ?? HEATING_UP_MIN_UNIQUE_ACTORS,
    activity.baselineRatio ?? HEATING_UP_BASELINE_RATIO,
  );
}

export function hasTrendingVelocity(activity: {
  recentUniqueUsers?: number | null;
  baselineUniqueUsers?: number | null;
  minUniqueUsers?: number;
  velocityRatio?: number;
}): boolean {
  return outpacesBaseline(
    activity.recentUniqueUsers,
    activity.baselineUniqueUsers,
    activity.minUniqueUsers ?? TRENDING_VELOCITY_MIN_UNIQUE,
    activity.velocityRatio ?? TRENDING_VELOCITY_RATIO,
  );
}

export function isViewActivityAction(value: unknown): boolean {
  return VIEW_ACTIONS.has(trimToLowerCase(value));
}

export function shouldShowPersonalizedLabel(
  score: number | null | undefined,
  minimum = PERSONALIZED_LABEL_MIN_SCORE,
): boolean {
  // A missing score becomes `-Infinity`, so it fails even if the caller passes a minimum of 0.
  return (readNumber(score) ?? -Infinity) >= minimum;
}
