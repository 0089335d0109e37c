import { currentSessionOwnerId } from '@/core/session/account';
import { readStoredJson } from '@/core/storage/storedJson';
import { trimToNull } from '@/core/text/trim';
import { isRecord, readRecord } from '@/core/values/read';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { readStoredOnboardingState, withCanonicalCityKey } from '@/domain/onboarding/storedOnboardingState';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const ONBOARDING_STORAGE_KEY = 'lumaroo:onboarding:v1';

export type OnboardingRecord = {
  state: OnboardingState;
  onboarded: boolean;
  replayRequested: boolean;
  /** Null for a guest's record. The first save after a sign-in makes the member its owner. */
  ownerId: string | null;
};

export function belongsToAnotherMember(ownerId: string | null): boolean {
  const currentOwnerId = currentSessionOwnerId();
  return ownerId !== null && currentOwnerId !== null && ownerId !== currentOwnerId;
}

export async function readOnboardingRecord(): Promise<OnboardingRecord | null> {
  const stored = readRecord(
    await readStoredJson(ONBOARDING_STORAGE_KEY, {
      feature: 'onboarding',
      source: 'onboardingStore.hydrate',
    }),
  );
  const ownerId = trimToNull(stored.ownerId);
  if (!isRecord(stored.state) || belongsToAnotherMember(ownerId)) return null;

  return {
    state: readStoredOnboardingState(stored.state),
    onboarded: Boolean(stored.onboarded),
    replayRequested: Boolean(stored.replayRequested),
    ownerId,
  };
}

function warnOfFailedWrite(): void {
  console.warn('[onboardingStore] Local onboarding cache write failed');
}

export function writeOnboardingRecord({
  state,
  onboarded,
  replayRequested,
  ownerId,
}: OnboardingRecord): void {
  const record: OnboardingRecord = {
    state: withCanonicalCityKey(state),
    onboarded,
    replayRequested,
    ownerId,
  };
  keyValueStorage.setItem(ONBOARDING_STORAGE_KEY, JSON.stringify(record)).catch(warnOfFailedWrite);
}

export function removeOnboardingRecord(): Promise<void> {
  return keyValueStorage.removeItem(ONBOARDING_STORAGE_KEY).catch(warnOfFailedWrite);
}
