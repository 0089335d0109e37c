import { useEffect, useState } from 'react';

import { SwitchRow } from '@design/forms/SwitchRow';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import { notificationSettingsFields } from '@/domain/notifications/notificationSettings';
import { registerPushToken } from '@/services/notifications/pushDevice';
import {
  formatPushPermissionStatusLabel,
  getPushPermissionState,
  isNativePushEnabled,
  openSystemNotificationSettings,
  type PushPermissionState,
  requestPushPermission,
} from '@/services/notifications/pushPermission';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

interface NotificationSettingsPanelProps {
  visible: boolean;
  onClose: () => void;
}

export function NotificationSettingsPanel({ visible, onClose }: NotificationSettingsPanelProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('notifications.settings.title')}
      testID="notification-settings"
    >
      <SettingsRows />
    </BottomSheet>
  );
}

function SettingsRows() {
  const { t, language } = useAppTranslation();
  const { settings, pendingSync, updateSettings } = useNotificationSettingsStore();
  const [permission, setPermission] = useState<PushPermissionState>('undetermined');
  const hasPush = isNativePushEnabled();

  useEffect(() => {
    if (hasPush) void getPushPermissionState().then(setPermission, () => undefined);
  }, [hasPush]);

  async function switchPush(isOn: boolean) {
    let state = permission;
    if (isOn && state === 'undetermined') setPermission((state = await requestPushPermission()));
    // After a refusal the system asks no more.
    if (isOn && state !== 'granted') await openSystemNotificationSettings();
    else {
      await updateSettings({ pushNotifications: isOn });
      if (isOn) await registerPushToken();
    }
  }

  const clock = (minutes: number) =>
    formatAppDateTime(new Date(2000, 0, 1, 0, minutes), { hour: 'numeric', minute: '2-digit' }, language);
  const quietHours = t('notifications.settings.quietHoursNote', {
    start: clock(settings.quietHoursStartMinutes),
    end: clock(settings.quietHoursEndMinutes),
  });

  return (
    <>
      {hasPush && (
        <ListGroup>
          <ListRow
            title={t('notifications.settings.permission')}
            subtitle={formatPushPermissionStatusLabel(permission)}
            onPress={() => void openSystemNotificationSettings()}
            testID="notification-settings-permission"
          />
        </ListGroup>
      )}
      <ListGroup
        footnote={t(pendingSync ? 'notifications.settings.pendingNote' : 'notifications.settings.note')}
      >
        {notificationSettingsFields
          .filter(({ key }) => hasPush || key !== 'pushNotifications')
          .map(({ key }) => (
            <SwitchRow
              key={key}
              title={t(`notifications.settings.fields.${key}`)}
              subtitle={key === 'quietHoursEnabled' && settings[key] ? quietHours : null}
              value={settings[key]}
              onValueChange={(isOn) =>
                void (key === 'pushNotifications' ? switchPush(isOn) : updateSettings({ [key]: isOn }))
              }
              testID={`notification-setting-${key}`}
            />
          ))}
      </ListGroup>
    </>
  );
}
