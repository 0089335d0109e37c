/*
 * Reads and changes a member's chat state for one event: unread count, read mark and muted
 * notifications. The four exported functions that do this pass `ask` a way to begin, a query and a
 * function that interprets the answer. `ask` does the checks and turns errors into failure
 * results, so a new operation should go through it too.
 */
import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { featureFlags } from '@config/featureFlags';

import { createFailures } from '@/core/backend/failures';
import { beginMemberRead, beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';

const label = { feature: 'event_room', action: 'chat_state' };
/**
 * Serves the checks that fail before an operation exists. Later errors use the `fail` that comes
 * with the operation.
 */
const fail = createFailures(label);

export function isCrewMessagingEnabled(): boolean {
  return featureFlags.enableCrewMessaging;
}

/**
 * The order matters: the flag and the id are checked first, so a disabled chat or a malformed id
 * never begins an operation. `read` runs only if the query gave no error, but its answer can still
 * be null.
 */
async function ask<Answer, T>(
  begin: typeof beginWrite,
  eventId: string,
  query: (operation: MemberOperation) => PromiseLike<PostgrestSingleResponse<Answer>>,
  read: (answer: Answer) => T,
): Promise<BackendResult<T>> {
  if (!isCrewMessagingEnabled()) return fail.withCode('SCHEMA_UNAVAILABLE', 'event_chat_feature_disabled');
  if (!isUuid(eventId)) return fail.invalid('invalid_event_id');
  const operation = await begin(label);
  if (!operation.ok) return operation;

  const { error, data } = await query(operation.data);
  return error ? operation.data.fail.fromDatabase(error) : createBackendSuccess(read(data));
}

export function getEventChatUnreadCount(eventId: string): Promise<BackendResult<number>> {
  // A null count is reported as 0, so callers always get a number on success.
  return ask(
    beginMemberRead,
    eventId,
    ({ client }) => client.rpc('get_event_room_chat_unread_count', { p_event_id: eventId }),
    (count) => count ?? 0,
  );
}

export function markEventChatRead(eventId: string): Promise<BackendResult<boolean>> {
  return ask(
    beginWrite,
    eventId,
    ({ client }) => client.rpc('mark_event_room_chat_read', { p_event_id: eventId }),
    Boolean,
  );
}

/** Notifications are muted until the member turns them on. */
export function getEventChatNotificationsMuted(eventId: string): Promise<BackendResult<boolean>> {
  // Only a stored false means not muted. With no row the comparison is undefined !== false, which
  // gives true.
  return ask(
    beginMemberRead,
    eventId,
    ({ client, userId }) =>
      client
        .from('event_room_chat_reads')
        .select('notifications_muted')
        .match({ event_id: eventId, user_id: userId })
        .maybeSingle(),
    (row) => row?.notifications_muted !== false,
  );
}

export function setEventChatNotificationsMuted(
  eventId: string,
  muted: boolean,
): Promise<BackendResult<boolean>> {
  // The boolean is the procedure's own answer and not a copy of `muted`.
  return ask(
    beginWrite,
    eventId,
    ({ client }) =>
      client.rpc('set_event_room_chat_notifications_muted', { p_event_id: eventId, p_muted: muted }),
    Boolean,
  );
}
