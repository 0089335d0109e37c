/*
 * Decides how far an event's guest count and age rule can be relied on before they are shown.
 * Doubtful input gives an explicit state or null rather than a guess.
 */
import { isCount } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';

export interface EventDecisionConfidence {
  plans: 'unavailable' | 'loading' | 'reported' | 'none_reported';
  goingCount: number | null;
  crowd: 'unknown';
}

const AGE_RESTRICTION = /^(\d{2})\+$/;

export function resolveEventDecisionConfidence(counts: {
  loadFailed: boolean;
  hasResolvedCounts: boolean;
  goingCount: unknown;
}): EventDecisionConfidence {
  const { loadFailed, hasResolvedCounts, goingCount } = counts;
  // A failed load must not look like loading, so this applies only without a failure.
  if (!loadFailed && !hasResolvedCounts) return { plans: 'loading', goingCount: null, crowd: 'unknown' };
  if (loadFailed || !isCount(goingCount)) return { plans: 'unavailable', goingCount: null, crowd: 'unknown' };
  return { plans: goingCount > 0 ? 'reported' : 'none_reported', goingCount, crowd: 'unknown' };
}

export function isMinimumAge(value: unknown): value is number {
  return isCount(value) && value >= 16 && value <= 99;
}

/**
 * NaN means a restriction is present but unreadable: " 18+ " gives 18, "18 +" gives NaN.
 */
function parseAgeRestriction(value: unknown): number {
  return typeof value === 'string' ? Number(AGE_RESTRICTION.exec(value.trim())?.[1]) : NaN;
}

/** Also null if `minimum_age` and `age_restriction` contradict each other. */
export function resolveConfirmedEventMinimumAge(rules: UnknownRecord | null | undefined): number | null {
  if (rules?.admission_rules_confirmed !== true) return null;

  const restriction = rules.age_restriction == null ? null : parseAgeRestriction(rules.age_restriction);
  const age = rules.minimum_age ?? restriction;
  // NaN equals nothing, so an unreadable restriction rejects a valid `minimum_age` too. With 18
  // and "21+", 18 differs from 21 and the result is null; without a restriction, the age is
  // compared with itself.
  return isMinimumAge(age) && age === (restriction ?? age) ? age : null;
}
