import { SwitchRow } from '@design/forms/SwitchRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useDeviceLock } from '@/hooks/settings/useDeviceLock';

/** Asks for the phone's fingerprint or face when the app opens. Nothing on a device without such a sensor. */
export function DeviceLockRow() {
  const { t } = useAppTranslation();
  const { isAvailable, isOn, isChanging, change } = useDeviceLock();
  if (!isAvailable) return null;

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
