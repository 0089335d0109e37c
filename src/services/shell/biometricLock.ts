import { isCurrentSessionOwner } from '@/core/session/account';
import {
  getBiometricLockOnOpen,
  getBiometricUnlockEnabledForUser,
  validateBiometricUnlockEligibility,
} from '@/services/auth/biometrics/biometricSettings';
import {
  type BiometricLockReason,
  grantBiometricSessionUnlock,
  isBiometricIdleExpired,
  resolveBiometricLockReason,
  touchBiometricLastActiveAt,
} from '@/services/auth/biometrics/biometricUnlock';

export type BiometricLock = BiometricLockReason | 'unlocked';

/** Null if the member changed meanwhile. The result for one member must never lock or unlock the app for another. */
export async function evaluateBiometricLock(userId: string): Promise<BiometricLock | null> {
  const settings = await Promise.all([getBiometricUnlockEnabledForUser(userId), getBiometricLockOnOpen()]);
  if (!isCurrentSessionOwner(userId)) return null;
  if (!settings.every(Boolean)) {
    grantBiometricSessionUnlock(userId);
    return 'unlocked';
  }
  if (isBiometricIdleExpired()) return 'idle_timeout';

  const { valid } = await validateBiometricUnlockEligibility(userId);
  if (!isCurrentSessionOwner(userId)) return null;
  if (!valid) return 'session_expired';

  const reason = resolveBiometricLockReason(userId);
  if (!reason) touchBiometricLastActiveAt();
  return reason ?? 'unlocked';
}
