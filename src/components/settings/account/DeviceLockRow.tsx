/*
 * Shows the device lock as a switch whose state and handler both come from the caller's
 * `useDeviceLock` result, so the row holds no state that could drift from it.
 */
import { SwitchRow } from '@design/forms/SwitchRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { useDeviceLock } from '@/hooks/settings/useDeviceLock';

export function DeviceLockRow({ lock }: { lock: ReturnType<typeof useDeviceLock> }) {
  const { t } = useAppTranslation();
  const { isOn, isChanging, change } = lock;

  return (
    <SwitchRow
      icon="finger-print-outline"
      title={t('settings.account.deviceLock')}
      subtitle={t('settings.account.deviceLockBody')}
      value={isOn}
      busy={isChanging}
      onValueChange={change}
      testID="account-device-lock"
    />
  );
}
