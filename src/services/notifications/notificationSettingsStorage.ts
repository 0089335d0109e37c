import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { isRecord, type UnknownRecord } from '@/core/values/read';
import {
  defaultNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';

export const NOTIFICATION_SETTINGS_STORAGE_KEY = '@lumaroo/notification_settings_v1';

export type NotificationSettingsSnapshot = {
  settings: NotificationSettings;
  /** The account does not have this device's latest change yet. */
  pendingSync: boolean;
  /** That change includes the push switch. */
  pendingPushSwitch: boolean;
};

type WriteOptions = Partial<Omit<NotificationSettingsSnapshot, 'settings'>> & { expectedOwnerId?: string };

/** Never fails: the defaults stand for whatever is missing. */
export async function readNotificationSettingsSnapshot(): Promise<
  NotificationSettingsSnapshot & { isStored: boolean }
> {
  const { _pendingAccountSync, _pendingPushSwitch, ...stored } = await readOwnedAsyncJson<UnknownRecord>({
    key: NOTIFICATION_SETTINGS_STORAGE_KEY,
    fallback: {},
    isData: isRecord,
    feature: 'notifications',
    source: 'notificationSettingsStorage.read',
  });
  return {
    isStored: Object.keys(stored).length > 0,
    settings: { ...defaultNotificationSettings, ...stored },
    pendingSync: _pendingAccountSync === true,
    pendingPushSwitch: _pendingPushSwitch === true,
  };
}

/** Without options, nothing is left to sync. */
export function writeNotificationSettings(
  settings: NotificationSettings,
  { pendingSync = false, pendingPushSwitch = false, expectedOwnerId }: WriteOptions = {},
): Promise<void> {
  const data = { ...settings, _pendingAccountSync: pendingSync, _pendingPushSwitch: pendingPushSwitch };
  return writeOwnedAsyncJson(NOTIFICATION_SETTINGS_STORAGE_KEY, data, { expectedOwnerId });
}
