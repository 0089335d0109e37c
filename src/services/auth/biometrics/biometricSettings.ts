import { raceTimeout } from '@/core/async/timeout';
import { getSupabaseSafe } from '@/core/backend/client';
import { resolveAuthSessionUserId } from '@/core/session/resolveUserId';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { revokeBiometricSessionUnlock } from './biometricUnlock';

const BIOMETRIC_UNLOCK_ENABLED_KEY = 'lumaroo:auth:biometric-unlock-enabled:v1';
const BIOMETRIC_BOUND_USER_ID_KEY = 'lumaroo:auth:biometric-bound-user-id:v1';
const BIOMETRIC_LOCK_ON_OPEN_KEY = 'lumaroo:auth:biometric-lock-on-open:v1';
const BIOMETRIC_PROMPT_ASKED_KEY = 'lumaroo:auth:biometric-prompt-asked:v1';
const ENROLMENT_KEYS = [
  BIOMETRIC_UNLOCK_ENABLED_KEY,
  BIOMETRIC_BOUND_USER_ID_KEY,
  BIOMETRIC_LOCK_ON_OPEN_KEY,
];

const SESSION_READ_TIMEOUT_MS = 8000;

export type BiometricEligibility = { valid: boolean; expired: boolean; mismatched: boolean; userId?: string };

const readFlag = async (key: string) => (await keyValueStorage.getItem(key)) === 'true';
const writeFlag = (key: string, isOn: boolean) =>
  isOn ? keyValueStorage.setItem(key, 'true') : keyValueStorage.removeItem(key);

export const getBiometricLockOnOpen = () => readFlag(BIOMETRIC_LOCK_ON_OPEN_KEY);
export const setBiometricLockOnOpen = (isOn: boolean) => writeFlag(BIOMETRIC_LOCK_ON_OPEN_KEY, isOn);
export const getBiometricPromptAsked = () => readFlag(BIOMETRIC_PROMPT_ASKED_KEY);
export const setBiometricPromptAsked = (wasAsked: boolean) => writeFlag(BIOMETRIC_PROMPT_ASKED_KEY, wasAsked);

export async function getBiometricUnlockEnabledForUser(userId: string): Promise<boolean> {
  const [isEnabled, boundUserId] = await Promise.all([
    readFlag(BIOMETRIC_UNLOCK_ENABLED_KEY),
    keyValueStorage.getItem(BIOMETRIC_BOUND_USER_ID_KEY),
  ]);
  return isEnabled && boundUserId === userId;
}

export async function setBiometricUnlockEnabled(enabled: boolean, userId?: string): Promise<void> {
  if (!enabled) return keyValueStorage.multiRemove(ENROLMENT_KEYS);
  await writeFlag(BIOMETRIC_UNLOCK_ENABLED_KEY, true);
  if (userId) await keyValueStorage.setItem(BIOMETRIC_BOUND_USER_ID_KEY, userId);
}

export async function clearBiometricUnlockState(): Promise<void> {
  revokeBiometricSessionUnlock();
  await keyValueStorage.multiRemove([...ENROLMENT_KEYS, BIOMETRIC_PROMPT_ASKED_KEY]);
}

/**
 * If the client reports an error, assumes the expected member, to avoid locking them out. If it doesn't answer in time,
 * nobody counts as signed in.
 */
async function findLiveUserId(expectedUserId: string): Promise<string | undefined> {
  if (!getSupabaseSafe()) return expectedUserId;
  const answer = await raceTimeout(resolveAuthSessionUserId(), SESSION_READ_TIMEOUT_MS, () => null);
  return answer?.unavailable ? expectedUserId : answer?.userId;
}

export async function validateBiometricUnlockEligibility(userId?: string): Promise<BiometricEligibility> {
  const boundUserId = await keyValueStorage.getItem(BIOMETRIC_BOUND_USER_ID_KEY);
  if (!boundUserId) return { valid: false, expired: true, mismatched: false };
  if (userId && userId !== boundUserId) return { valid: false, expired: false, mismatched: true, userId };

  const liveUserId = await findLiveUserId(boundUserId);
  if (!liveUserId) return { valid: false, expired: true, mismatched: false, userId: boundUserId };
  const valid = liveUserId === boundUserId;
  return { valid, expired: false, mismatched: !valid, userId: liveUserId };
}
