/*
 * Reads a member's notification settings from the account and sends changes back through a
 * database function. The push switch for the whole account takes a separate path both ways: it has
 * its own column and parameter, while the other settings travel together. Both calls name the
 * expected member, and an account change during the request is reported as a failure.
 */
import type { Json } from '@/core/backend/database.generated';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import {
  mergeCloudNotificationSettings,
  type NotificationSettings,
} from '@/domain/notifications/notificationSettings';

import { isNativePushEnabled } from './pushPermission';

export const fetchAccountNotificationSettings = neverThrowing(
  { feature: 'notifications', message: 'notification_preferences_read_failed' },
  async (userId: string, base: NotificationSettings): Promise<BackendResult<NotificationSettings>> => {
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
      .select('settings, push_enabled')
      .eq('user_id', userId)
      .maybeSingle();
    // Look at the account before the error, because after a switch neither the data nor the error
    // concerns the current member.
    if (!account.isCurrent()) return fail.accountChanged('notification_preferences_owner_changed');
    if (error) return fail.fromDatabase(error, { message: 'notification_preferences_read_failed' });
    // `pushNotifications` comes last so that the column wins over a value in `base`. A member
    // without a stored row gets `base` with pushes on.
    return createBackendSuccess({
      ...(mergeCloudNotificationSettings(data?.settings, base) ?? base),
      pushNotifications: data?.push_enabled ?? true,
    });
  },
);

/**
 * A member's wish for pushes counts only where native push is enabled. Elsewhere, `true` is sent
 * as `false`.
 */
export function resolvePushEnabledForPreferences({
  pushNotifications,
}: Pick<NotificationSettings, 'pushNotifications'>): boolean {
  return pushNotifications && isNativePushEnabled();
}

/**
 * Returns the stored settings without the push switch. The push switch changes only if it is given, because browsers
 * don't have one.
 */
export const updateNotificationPreferences = neverThrowing(
  { feature: 'notifications', message: 'notification_preferences_sync_failed' },
  async (
    userId: string,
    { pushNotifications, ...changes }: Partial<NotificationSettings>,
  ): Promise<BackendResult<Json>> => {
    const write = await beginWrite({
      feature: 'notifications',
      action: 'sync_preferences',
      kind: 'notification',
      expectedUserId: userId,
    });
    if (!write.ok) return write;

    // An undefined parameter is dropped from the JSON request. `{ followers: true }` therefore
    // sends only `p_changes` and leaves the push switch alone.
    const { client, account, fail } = write.data;
    // Retry only briefly. A much later retry could undo a newer change from another device.
    const { data, error } = await withTransientRetry(() =>
      client.rpc('change_my_notification_settings', {
        p_changes: changes,
        p_push_enabled:
          pushNotifications === undefined
            ? undefined
            : resolvePushEnabledForPreferences({ pushNotifications }),
      }),
    );
    if (!account.isCurrent()) return fail.accountChanged('notification_session_changed');
    return error ? fail.fromDatabase(error) : createBackendSuccess(data);
  },
);
