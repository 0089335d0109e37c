import { DAY_MS, MINUTE_MS } from '@/core/time/durations';
import { subscribeToAppState } from '@/platform/app/appState';

export const BIOMETRIC_RELOCK_GRACE_MS = 5 * MINUTE_MS;
export const BIOMETRIC_MAX_IDLE_MS = DAY_MS;

export type BiometricLockReason = 'background_timeout' | 'session_expired' | 'idle_timeout';

/** Kept only in memory, so that the app is locked after each start. */
let unlock: { userId: string; unlockedAt: number; backgroundedAt?: number } | null = null;
let lastActiveAt: number | null = null;

export function grantBiometricSessionUnlock(userId: string): void {
  unlock = { userId, unlockedAt: Date.now() };
  touchBiometricLastActiveAt();
}

export function revokeBiometricSessionUnlock(): void {
  unlock = null;
  lastActiveAt = null;
}

export function resolveBiometricLockReason(userId?: string, nowMs = Date.now()): BiometricLockReason | null {
  if (!unlock) return 'background_timeout';
  if (userId && userId !== unlock.userId) return 'session_expired';
  if (nowMs - unlock.unlockedAt > BIOMETRIC_MAX_IDLE_MS) return 'idle_timeout';
  return nowMs - (unlock.backgroundedAt ?? nowMs) > BIOMETRIC_RELOCK_GRACE_MS ? 'background_timeout' : null;
}

export function isBiometricSessionUnlocked(userId?: string, nowMs = Date.now()): boolean {
  return resolveBiometricLockReason(userId, nowMs) === null;
}

export function touchBiometricLastActiveAt(): void {
  lastActiveAt = Date.now();
}

export function isBiometricIdleExpired(): boolean {
  return lastActiveAt !== null && Date.now() - lastActiveAt > BIOMETRIC_MAX_IDLE_MS;
}

/** Ignores the "inactive" state, because the system's own prompt causes it. */
export function watchBiometricBackgroundTime(): () => void {
  return subscribeToAppState((state) => {
    if (!unlock) return;
    if (state === 'background') unlock.backgroundedAt ??= Date.now();
    else if (state === 'active' && isBiometricSessionUnlocked()) unlock.backgroundedAt = undefined;
  });
}
