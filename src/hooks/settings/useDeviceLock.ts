import { t } from '@i18n/i18n';

import { isCurrentSessionOwner } from '@/core/session/account';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { showAppAlert } from '@/platform/feedback/alerts';
import { authenticateWithBiometrics, isBiometricAvailable } from '@/services/auth/biometrics/biometricPrompt';
import {
  getBiometricLockOnOpen,
  getBiometricUnlockEnabledForUser,
  setBiometricLockOnOpen,
  setBiometricUnlockEnabled,
} from '@/services/auth/biometrics/biometricSettings';
import { grantBiometricSessionUnlock } from '@/services/auth/biometrics/biometricUnlock';

async function readLock(userId: string) {
  const [isAvailable, isEnrolled, locksOnOpen] = await Promise.all([
    isBiometricAvailable(),
    getBiometricUnlockEnabledForUser(userId),
    getBiometricLockOnOpen(),
  ]);
  return { isAvailable, isOn: isEnrolled && locksOnOpen };
}

export function useDeviceLock() {
  const userId = useSessionOwnerId();
  const { value, reload } = useScopedValue(userId && `device-lock:${userId}`, () => readLock(userId ?? ''));
  const { running, attempt } = useSingleAttempt<'change'>();

  async function changeLock(isOn: boolean) {
    const check = await authenticateWithBiometrics();
    if (!check.ok || !userId || !isCurrentSessionOwner(userId)) return;
    if (isOn) {
      await setBiometricUnlockEnabled(true, userId);
      grantBiometricSessionUnlock(userId);
    }
    await setBiometricLockOnOpen(isOn);
    await reload();
  }

  return {
    isAvailable: value?.isAvailable ?? false,
    isOn: value?.isOn ?? false,
    isChanging: running !== null,
    change: (isOn: boolean) =>
      void attempt('change', () => changeLock(isOn).catch(() => showAppAlert(t('outcomes.couldNotSave')))),
  };
}
