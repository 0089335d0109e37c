import { createQueue } from '@/core/async/queue';
import { createBackendSuccess } from '@/core/backend/result';
import { currentSessionOwnerId } from '@/core/session/account';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { captureError } from '@/core/telemetry/captureError';
import { pickChanged } from '@/core/values/edits';
import {
  defaultNotificationSettings,
  mergeCloudNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';
import {
  fetchAccountNotificationSettings,
  updateNotificationPreferences,
} from '@/services/notifications/notificationPreferences';
import {
  type NotificationSettingsSnapshot,
  readNotificationSettingsSnapshot,
  writeNotificationSettings,
} from '@/services/notifications/notificationSettingsStorage';

type SettingsActions = {
  loadSettings: () => Promise<void>;
  updateSettings: (change: Partial<NotificationSettings>) => Promise<void>;
  sendWaiting: () => Promise<void>;
};

const inTurn = createQueue();

export const useNotificationSettingsStore = createMemberStore<NotificationSettingsSnapshot, SettingsActions>({
  feature: 'notifications',
  empty: { settings: defaultNotificationSettings, unsent: {} },
  // Keep changes that the member made while the settings were loading.
  join: ({ unsent }, fetched) => ({
    settings: { ...defaultNotificationSettings, ...fetched.settings, ...unsent },
    unsent: { ...fetched.unsent, ...unsent },
  }),

  async fetch(ownerId) {
    const { isStored, settings, unsent } = await readNotificationSettingsSnapshot();
    const account = await fetchAccountNotificationSettings(ownerId, settings);
    if (!account.ok && !isStored) return account;
    const known = account.ok ? account.data : settings;
    return createBackendSuccess({ settings: { ...known, ...unsent }, unsent });
  },

  actions({ get, refresh, apply }) {
    async function save(): Promise<void> {
      const { settings, unsent, lastRefreshedAt } = get();
      const expectedOwnerId = currentSessionOwnerId() ?? undefined;
      await writeNotificationSettings(lastRefreshedAt === null ? null : settings, {
        unsent,
        expectedOwnerId,
      }).catch((error: unknown) =>
        captureError(error, {
          feature: 'notifications',
          source: 'notificationStore.updateSettings.localSave',
        }),
      );
    }

    async function change(edit: Change<NotificationSettingsSnapshot>): Promise<void> {
      apply(edit);
      await save();
    }

    async function sync(): Promise<void> {
      const { unsent: sent } = get();
      const ownerId = currentSessionOwnerId();
      if (!ownerId || Object.keys(sent).length === 0) return;

      const result = await updateNotificationPreferences(ownerId, sent);
      if (!result.ok) return;
      await change(({ settings, unsent }) => {
        // Settings that were changed again meanwhile stay unsent. The next queued sync sends them.
        const left = pickChanged(sent, unsent);
        return {
          settings: { ...(mergeCloudNotificationSettings(result.data, settings) ?? settings), ...left },
          unsent: left,
        };
      });
    }

    async function loadSettings(): Promise<void> {
      await refresh();
      if (get().lastRefreshedAt !== null) await save();
      await inTurn(sync);
    }

    return {
      loadSettings,

      async updateSettings(edit) {
        // The device may have unsent changes from earlier. Load them first, so that this change doesn't overwrite them.
        if (get().lastRefreshedAt === null) await refresh();
        await change(({ settings, unsent }) => ({
          settings: { ...settings, ...edit },
          unsent: { ...unsent, ...edit },
        }));
        await inTurn(sync);
      },

      async sendWaiting() {
        const { unsent } = get().lastRefreshedAt === null ? await readNotificationSettingsSnapshot() : get();
        if (Object.keys(unsent).length > 0) await loadSettings();
      },
    };
  },
});
