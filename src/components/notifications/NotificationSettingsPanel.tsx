import { useEffect, useState } from 'react';

import { DateTimeSheet } from '@design/forms/DateTimeSheet';
import { SwitchRow } from '@design/forms/SwitchRow';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CLOCK_TIME, formatAppDateTime } from '@/core/format/dateText';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { formatMinutesOfDay, parseMinutesOfDay } from '@/domain/events/time/createClock';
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
  const { t } = useAppTranslation();
  const { settings, unsent, updateSettings, ...store } = useNotificationSettingsStore();
  const isWaiting = Object.keys(unsent).length > 0;
  const isNeverRead = store.lastRefreshedAt === null;
  const hasPush = isNativePushEnabled();
  const [permission, setPermission] = useState<PushPermissionState | null>(hasPush ? null : 'denied');

  useEffect(() => {
    if (!hasPush) return undefined;
    const readPermission = () =>
      void getPushPermissionState().then(setPermission, () =>
        setPermission((known) => known ?? 'undetermined'),
      );
    readPermission();
    // Read the permission again on return, because the member may have changed it in the system's settings.
    return subscribeToForegroundReturn(readPermission);
  }, [hasPush]);

  async function switchPush(isOn: boolean) {
    if (!isOn) return updateSettings({ pushNotifications: false });
    // "denied" means that the system no longer shows its permission dialog. So open the system's settings.
    if (permission === 'denied') return openSystemNotificationSettings();

    const answer = await requestPushPermission();
    setPermission(answer);
    if (answer !== 'granted') return;
    await updateSettings({ pushNotifications: true });
    await registerPushToken();
  }

  if (!permission || (isNeverRead && (store.isRefreshing || !store.hydrated)))
    return <LoadingState variant="spinner" />;
  if (isNeverRead && store.error) {
    return <InlineError message={t('errors.couldNotLoad')} onRetry={() => void store.loadSettings()} />;
  }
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
        footnote={t(isWaiting ? 'notifications.settings.pendingNote' : 'notifications.settings.note')}
      >
        {notificationSettingsFields
          .filter(({ key }) => hasPush || key !== 'pushNotifications')
          .map(({ key }) => (
            <SwitchRow
              key={key}
              title={t(`notifications.settings.fields.${key}`)}
              value={settings[key] && (key !== 'pushNotifications' || permission === 'granted')}
              onValueChange={(isOn) =>
                void (key === 'pushNotifications' ? switchPush(isOn) : updateSettings({ [key]: isOn }))
              }
              testID={`notification-setting-${key}`}
            />
          ))}
        {settings.quietHoursEnabled && <QuietHoursRow end="quietHoursStart" />}
        {settings.quietHoursEnabled && <QuietHoursRow end="quietHoursEnd" />}
      </ListGroup>
    </>
  );
}

function QuietHoursRow({ end }: { end: 'quietHoursStart' | 'quietHoursEnd' }) {
  const { t, language } = useAppTranslation();
  const { settings, updateSettings } = useNotificationSettingsStore();
  const [isOpen, setOpen] = useState(false);
  const minutes = settings[`${end}Minutes`];
  const title = t(`notifications.settings.${end}`);

  function change(time: string) {
    setOpen(false);
    void updateSettings({ [`${end}Minutes`]: parseMinutesOfDay(time) ?? minutes });
  }

  return (
    <>
      <ListRow
        title={title}
        value={formatAppDateTime(new Date(2000, 0, 1, 0, minutes), CLOCK_TIME, language)}
        onPress={() => setOpen(true)}
        testID={`notification-setting-${end}`}
      />
      <DateTimeSheet
        visible={isOpen}
        mode="time"
        title={title}
        value={formatMinutesOfDay(minutes)}
        onChange={change}
        onCancel={() => setOpen(false)}
        testID={`notification-setting-${end}-sheet`}
      />
    </>
  );
}
