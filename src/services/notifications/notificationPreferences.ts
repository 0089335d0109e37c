import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import {
  mergeCloudNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';

import { writeNotificationSettings } from './notificationSettingsStorage';
import { isNativePushEnabled } from './pushPermission';

/** The account's settings over the given ones. Null when the account has none. */
export const fetchAccountNotificationSettings = neverThrowing(
  { feature: 'notifications', message: 'notification_preferences_read_failed' },
  async (userId: string, base: NotificationSettings): Promise<BackendResult<NotificationSettings | null>> => {
    const read = await beginMemberRead({
      feature: 'notifications',
      action: 'fetch_preferences',
      kind: 'notification',
      expectedUserId: userId,
    });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client
      .from('user_notification_preferences')
      .select('settings')
      .eq('user_id', userId)
      .maybeSingle();
    if (!account.isCurrent()) return fail.accountChanged('notification_preferences_owner_changed');
    if (error) return fail.fromDatabase(error, { message: 'notification_preferences_read_failed' });
    return createBackendSuccess(mergeCloudNotificationSettings(data?.settings, base));
  },
);

export type NotificationPreferenceUpdate = {
  settings: NotificationSettings;
  /**
   * Set it only when the push switch is what changed. The switch belongs to a device and its column to the account, so
   * saving anything else in a browser must not stop the pushes to a phone.
   */
  savesPushSwitch?: boolean;
  localAlreadySaved?: boolean;
};

/** Whether the account is to be sent pushes, as far as this device has a say. */
export function resolvePushEnabledForPreferences({ pushNotifications }: NotificationSettings): boolean {
  return pushNotifications && isNativePushEnabled();
}

const syncPreferencesToBackend = neverThrowing(
  { feature: 'notifications', message: 'notification_preferences_sync_failed' },
  async (
    userId: string,
    { settings, savesPushSwitch }: NotificationPreferenceUpdate,
  ): Promise<BackendResult<null>> => {
    const write = await beginWrite({
      feature: 'notifications',
      action: 'sync_preferences',
      kind: 'notification',
      expectedUserId: userId,
    });
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const { error } = await client.from('user_notification_preferences').upsert(
      {
        user_id: userId,
        settings,
        ...(savesPushSwitch && { push_enabled: resolvePushEnabledForPreferences(settings) }),
        world_cup_alerts_enabled: settings.worldCupAlerts && settings.worldCupMatchAlerts,
        major_event_alerts_enabled: settings.majorEventAlerts,
        team_match_reminders_enabled: settings.teamMatchReminders,
        event_reminders_enabled: settings.reminders && settings.eventReminders,
        nearby_live_enabled: settings.nearbyLiveScenes,
        rsvp_activity_enabled: settings.rsvpActivity,
        followers_enabled: settings.followers,
        messages_enabled: settings.dmMessages,
        comments_reactions_enabled: settings.commentsReactions,
        app_updates_enabled: settings.appUpdates,
      },
      { onConflict: 'user_id' },
    );
    return error ? fail.fromDatabase(error) : createBackendSuccess(null);
  },
);

/**
 * Saves on the device, then in the account. It fails only when the device could not save or the account changed: what
 * the account lacks is marked as pending, to be sent later.
 */
export async function updateNotificationPreferences(
  update: NotificationPreferenceUpdate,
): Promise<BackendResult<{ syncedToBackend: boolean }>> {
  const { settings, savesPushSwitch, localAlreadySaved } = update;
  const account = captureAccount();
  const userId = resolveAuthSessionUserIdFromStore();
  const ownerChanged = () =>
    createBackendError('AUTH_SESSION_MISSING', 'notification_session_changed', { feature: 'notifications' });
  const saveLocally = (pendingSync: boolean) =>
    writeNotificationSettings(settings, {
      pendingSync,
      pendingPushSwitch: pendingSync && savesPushSwitch,
      expectedOwnerId: account.userId ?? undefined,
    });

  if (!localAlreadySaved) {
    try {
      await saveLocally(Boolean(userId));
    } catch (cause) {
      return createBackendError('UNKNOWN_BACKEND_ERROR', 'notification_preferences_local_save_failed', {
        feature: 'notifications',
        cause,
      });
    }
    if (!account.isCurrent()) return ownerChanged();
  }
  if (!userId) return createBackendSuccess({ syncedToBackend: false }, 'fallback');

  const synced = await syncPreferencesToBackend(userId, update);
  if (!account.isCurrent()) return ownerChanged();
  if (!synced.ok) return createBackendSuccess({ syncedToBackend: false }, 'mixed');

  if (!localAlreadySaved) await saveLocally(false).catch(() => undefined);
  return createBackendSuccess({ syncedToBackend: true });
}
