import { createQueue } from '@/core/async/queue';
import { createBackendSuccess } from '@/core/backend/result';
import { currentSessionOwnerId } from '@/core/session/account';
import { createMemberStore } from '@/core/storage/memberStore';
import { captureError } from '@/core/telemetry/captureError';
import {
  defaultNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';
import {
  fetchAccountNotificationSettings,
  updateNotificationPreferences,
} from '@/services/notifications/notificationPreferences';
import {
  readNotificationSettingsSnapshot,
  writeNotificationSettings,
} from '@/services/notifications/notificationSettingsStorage';

type Settings = {
  settings: NotificationSettings;
  /** The account does not have the latest change yet. */
  pendingSync: boolean;
  /** That change includes this device's push switch. */
  pendingPushSwitch: boolean;
};

type SettingsActions = {
  loadSettings: () => Promise<void>;
  /** Saved on the device at once. The account follows, now or at the next load. */
  updateSettings: (change: Partial<NotificationSettings>) => Promise<void>;
};

const inTurn = createQueue();

/** The signed-in member's notification switches and quiet hours. */
export const useNotificationSettingsStore = createMemberStore<Settings, SettingsActions>({
  feature: 'notifications',
  empty: { settings: defaultNotificationSettings, pendingSync: false, pendingPushSwitch: false },

  async fetch(ownerId) {
    const { isStored, ...snapshot } = await readNotificationSettingsSnapshot();
    if (snapshot.pendingSync) return createBackendSuccess(snapshot);

    const account = await fetchAccountNotificationSettings(ownerId, snapshot.settings);
    // The defaults would pass for the member's choice, and the next change would overwrite it with them.
    if (!account.ok && !isStored) return account;
    if (!account.ok || !account.data) return createBackendSuccess(snapshot);
    void writeNotificationSettings(account.data, { expectedOwnerId: ownerId }).catch(() => undefined);
    return createBackendSuccess({ ...snapshot, settings: account.data });
  },

  actions({ get, refresh, apply }) {
    const save = () => {
      const { settings, ...pending } = get();
      const expectedOwnerId = currentSessionOwnerId() ?? undefined;
      return writeNotificationSettings(settings, { ...pending, expectedOwnerId }).catch((error: unknown) =>
        captureError(error, {
          feature: 'notifications',
          source: 'notificationStore.updateSettings.localSave',
        }),
      );
    };

    async function sync(): Promise<void> {
      const { settings, pendingSync, pendingPushSwitch: savesPushSwitch } = get();
      if (!pendingSync) return;
      const result = await updateNotificationPreferences({
        settings,
        savesPushSwitch,
        localAlreadySaved: true,
      });
      // A later change is sent by the sync that it has queued.
      if (!result.ok || !result.data.syncedToBackend || get().settings !== settings) return;
      apply(() => ({ pendingSync: false, pendingPushSwitch: false }));
      await save();
    }

    return {
      async loadSettings() {
        await refresh();
        await inTurn(sync);
      },

      async updateSettings(change) {
        apply(({ settings, pendingPushSwitch }) => ({
          settings: { ...settings, ...change },
          pendingSync: true,
          pendingPushSwitch: pendingPushSwitch || change.pushNotifications !== undefined,
        }));
        await save();
        await inTurn(sync);
      },
    };
  },
});
