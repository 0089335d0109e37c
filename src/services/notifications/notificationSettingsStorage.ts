/*
 * Keeps the settings on the device, together with the changes the account doesn't have yet. Both
 * share one stored object: the settings lie flat in it, next to a reserved `_unsent` entry that
 * reading splits off again.
 */
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { isRecord, readRecord, type UnknownRecord } from '@/core/values/read';
import {
  defaultNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';

export const NOTIFICATION_SETTINGS_STORAGE_KEY = '@lumaroo/notification_settings_v1';

export type NotificationSettingsSnapshot = {
  settings: NotificationSettings;
  /** Changes made on this device that aren't saved in the account yet. */
  unsent: Partial<NotificationSettings>;
};

export async function readNotificationSettingsSnapshot(): Promise<
  NotificationSettingsSnapshot & {
    /** False if the device has stored nothing, or only unsent changes. */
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
  // Later spreads win. With a default of true, a stored true and an unsent false, the result is
  // false.
  return {
    isStored: Object.keys(stored).length > 0,
    settings: { ...defaultNotificationSettings, ...stored, ...unsent },
    unsent,
  };
}

export function writeNotificationSettings(
  settings: NotificationSettings | null,
  { unsent, expectedOwnerId }: { unsent: Partial<NotificationSettings>; expectedOwnerId?: string },
): Promise<void> {
  // Spreading null adds nothing. Only `_unsent` is then written, which the next read reports as
  // `isStored: false`.
  return writeOwnedAsyncJson(
    NOTIFICATION_SETTINGS_STORAGE_KEY,
    { ...settings, _unsent: unsent },
    { expectedOwnerId },
  );
}
