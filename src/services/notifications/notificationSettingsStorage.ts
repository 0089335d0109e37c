import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { isRecord, readRecord, type UnknownRecord } from '@/core/values/read';
import {
  defaultNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';

export const NOTIFICATION_SETTINGS_STORAGE_KEY = '@lumaroo/notification_settings_v1';

export type NotificationSettingsSnapshot = {
  settings: NotificationSettings;
  /** What this device changed and the account does not have yet. */
  unsent: Partial<NotificationSettings>;
};

/** Never fails: the defaults stand for whatever is missing. */
export async function readNotificationSettingsSnapshot(): Promise<
  NotificationSettingsSnapshot & {
    /** False when the device only knows the changes that it made itself. */
    isStored: boolean;
  }
> {
  const { _unsent, ...stored } = await readOwnedAsyncJson<UnknownRecord>({
    key: NOTIFICATION_SETTINGS_STORAGE_KEY,
    fallback: {},
    isData: isRecord,
    feature: 'notifications',
    source: 'notificationSettingsStorage.read',
  });
  const unsent = readRecord(_unsent);
  return {
    isStored: Object.keys(stored).length > 0,
    settings: { ...defaultNotificationSettings, ...stored, ...unsent },
    unsent,
  };
}

/** Without `settings`, the device keeps only the changes that wait. */
export function writeNotificationSettings(
  settings: NotificationSettings | null,
  { unsent, expectedOwnerId }: { unsent: Partial<NotificationSettings>; expectedOwnerId?: string },
): Promise<void> {
  return writeOwnedAsyncJson(
    NOTIFICATION_SETTINGS_STORAGE_KEY,
    { ...settings, _unsent: unsent },
    { expectedOwnerId },
  );
}
