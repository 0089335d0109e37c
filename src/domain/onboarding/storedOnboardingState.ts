/*
 * Rebuilds a usable onboarding state from stored data of uncertain shape, field by field, so one
 * damaged field doesn't cost the member the other answers. The city key is brought to its
 * canonical form last.
 */
import { isKeyOf, isRecord, type UnknownRecord } from '@/core/values/read';
import { canonicalizePersistedDiscoveryCityKey } from '@/domain/geography/backendCityKeys';

import { buildDefaultOnboardingState, type OnboardingState } from './onboardingState';

export function withCanonicalCityKey(state: OnboardingState): OnboardingState {
  const cityKey = canonicalizePersistedDiscoveryCityKey(state.cityKey);
  // Returns the same object if nothing changes, and keeps a key that has no canonical form.
  return cityKey && cityKey !== state.cityKey ? { ...state, cityKey } : state;
}

function isSameKind(value: unknown, example: unknown): boolean {
  // Arrays come first, because "typeof" gives "object" for them too.
  if (Array.isArray(example)) return Array.isArray(value);
  return isRecord(example) ? isRecord(value) : typeof value === typeof example;
}

/** A field that is missing in an older release's data, or is damaged, gets its default value. */
export function readStoredOnboardingState(stored: UnknownRecord): OnboardingState {
  const defaults = buildDefaultOnboardingState();
  const soundFields = Object.entries(stored).filter(([field, value]) =>
    isKeyOf(defaults, field) ? isSameKind(value, defaults[field]) : value !== null,
  );
  return withCanonicalCityKey({ ...defaults, ...Object.fromEntries(soundFields) });
}
