/*
 * Marks a member's notifications as read or dismissed, and makes sure that the welcome
 * notification exists. An update that matches no row is not a database error, so updates are
 * limited to the member's own rows and ask for the changed ids back; a shortfall becomes a
 * not-found failure. Marking by time collects the ids first and then goes through the bulk
 * function, which also checks for an account change.
 */
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { chunk, unique } from '@/core/values/lists';

/**
 * The ids of a batch are sent in the request URL, so a larger batch makes a longer URL. 250 ids go
 * out as 100, 100 and 50.
 */
export const NOTIFICATION_READ_BATCH_SIZE = 100;
const MAX_EARLIER = 500;

const begin = (action: string, expectedUserId?: string) =>
  beginWrite({ feature: 'notifications', action, kind: 'notification', expectedUserId });

/** Skips items that exist only on this device. */
export const markNotificationsReadBulk = neverThrowing(
  { feature: 'notifications', message: 'notification_batch_read_failed' },
  async (ids: string[], expectedOwnerId?: string): Promise<BackendResult<{ submitted: number }>> => {
    // Removing duplicates matters for the confirmation below. The update returns a row once, so
    // two equal ids would look like one missing row.
    const wanted = unique(ids.filter(isUuid));
    if (wanted.length === 0) return createBackendSuccess({ submitted: 0 }, 'fallback');

    const write = await begin('mark_read_batch', expectedOwnerId);
    if (!write.ok) return write;
    const { client, userId, account, fail } = write.data;

    // One timestamp for all batches, so that items marked together have the same `read_at`.
    const change = { status: 'read', read_at: nowIso() };
    // Batches run one after another and aren't undone. If the second one fails, the first 100
    // items stay read although the call reports a failure.
    for (const batch of chunk(wanted, NOTIFICATION_READ_BATCH_SIZE)) {
      const { data, error } = await client
        .from('user_notifications')
        .update(change)
        .eq('user_id', userId)
        .in('id', batch)
        .select('id');
      if (!account.isCurrent()) return fail.accountChanged('notification_session_changed');
      if (error) return fail.fromDatabase(error, { message: 'notification_batch_read_failed' });
      if (data.length !== batch.length) return fail.notFound('notification_batch_read_not_confirmed');
    }
    return createBackendSuccess({ submitted: wanted.length });
  },
);

/**
 * This also marks items that are too old to be listed. Otherwise, they would appear as unread when newer items are
 * gone.
 */
export const markNotificationsReadBefore = neverThrowing(
  { feature: 'notifications', message: 'notification_batch_read_failed' },
  async (time: string): Promise<BackendResult<{ submitted: number }>> => {
    const write = await begin('mark_read_before');
    if (!write.ok) return write;
    const { client, userId, fail } = write.data;

    // Newest first, so with more than 500 unread items it is the oldest that stay unread. An item
    // created exactly at `time` is not included.
    const { data, error } = await client
      .from('user_notifications')
      .select('id')
      .match({ user_id: userId, status: 'unread' })
      .lt('created_at', time)
      .order('created_at', { ascending: false })
      .limit(MAX_EARLIER);
    if (error) return fail.fromDatabase(error);
    // Passing `userId` ties the update to the member whose ids were just read, in case the account
    // has changed since.
    return markNotificationsReadBulk(
      data.map(({ id }) => id),
      userId,
    );
  },
);

/** `dismissed` is false if the item exists only on this device. */
export const dismissNotification = neverThrowing(
  { feature: 'notifications', message: 'notification_dismiss_failed' },
  async (id: string, expectedOwnerId?: string): Promise<BackendResult<{ dismissed: boolean }>> => {
    if (!isUuid(id)) return createBackendSuccess({ dismissed: false }, 'fallback');

    const write = await begin('dismiss', expectedOwnerId);
    if (!write.ok) return write;
    const { client, userId, account, fail } = write.data;

    const { data, error } = await client
      .from('user_notifications')
      .update({ status: 'dismissed' })
      .match({ id, user_id: userId })
      .select('id');
    if (!account.isCurrent()) return fail.accountChanged('notification_session_changed');
    if (error) return fail.fromDatabase(error);
    // No returned row means that the id is unknown or belongs to another member. The caller can't
    // tell which.
    return data.length === 1
      ? createBackendSuccess({ dismissed: true })
      : fail.notFound('notification_dismiss_not_confirmed');
  },
);

type WelcomeCopy = { title: string; body: string };

/** Fails with `NOT_FOUND` while the member has no profile. */
export const ensureWelcomeNotification = neverThrowing(
  { feature: 'notifications', message: 'welcome_notification_failed' },
  async ({ title, body }: WelcomeCopy, expectedOwnerId?: string): Promise<BackendResult<{ id: string }>> => {
    const write = await begin('ensure_welcome', expectedOwnerId);
    if (!write.ok) return write;

    const { client, account, fail } = write.data;
    const { data, error } = await client.rpc('ensure_welcome_notification', { p_title: title, p_body: body });
    if (!account.isCurrent()) return fail.accountChanged('notification_session_changed');
    if (error) return fail.fromDatabase(error);
    // The generated type doesn't include null, but the result can be null.
    return isUuid(data) ? createBackendSuccess({ id: data }) : fail.notFound('welcome_profile_not_ready');
  },
);
