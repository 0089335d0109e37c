import { isNetworkError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { logDmBlocked, logDmReport } from '@/core/telemetry/dmLog';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { MESSAGE_MEDIA_BUCKET } from '@/domain/media/mediaBuckets';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';

const begin = (action: string) => beginWrite({ feature: 'dm', action, kind: 'dm' });

/**
 * Retries once if the response got lost. The member needs to know that a block, mute or report worked, and repeating it is
 * harmless.
 */
async function beSure<Answer extends { error: unknown }>(write: () => PromiseLike<Answer>): Promise<Answer> {
  const answer = await write();
  return answer.error && isNetworkError(answer.error) ? write() : answer;
}

/** A block closes the conversation for both members, and they no longer follow each other. */
export const blockUser = neverThrowing(
  { feature: 'dm', message: 'dm_block_failed' },
  async (otherUserId: string): Promise<BackendResult<{ blocked: true }>> => {
    const write = await begin('block');
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    if (!isUuid(otherUserId) || otherUserId === userId)
      return fail.invalid('invalid_block_target', { recoverable: false });
    const { error } = await beSure(() =>
      client
        .from('user_blocks')
        .upsert({ blocker_id: userId, blocked_id: otherUserId }, { onConflict: 'blocker_id,blocked_id' }),
    );
    if (error) return fail.fromDatabase(error);
    logDmBlocked();
    return createBackendSuccess({ blocked: true });
  },
);

export const unblockUser = neverThrowing(
  { feature: 'dm', message: 'dm_unblock_failed' },
  async (otherUserId: string): Promise<BackendResult<{ unblocked: true }>> => {
    const write = await begin('unblock');
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const { error } = await beSure(() =>
      client.from('user_blocks').delete().match({ blocker_id: userId, blocked_id: otherUserId }),
    );
    return error ? fail.fromDatabase(error) : createBackendSuccess({ unblocked: true });
  },
);

export const muteUser = neverThrowing(
  { feature: 'dm', message: 'dm_mute_failed' },
  async (
    otherUserId: string,
    { scenes, highlights } = { scenes: true, highlights: true },
  ): Promise<BackendResult<{ muted: true }>> => {
    const write = await begin('mute');
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    if (!isUuid(otherUserId) || otherUserId === userId)
      return fail.invalid('invalid_mute_target', { recoverable: false });
    const { error } = await beSure(() =>
      client
        .from('user_mutes')
        .upsert(
          { muter_id: userId, muted_id: otherUserId, mute_scenes: scenes, mute_highlights: highlights },
          { onConflict: 'muter_id,muted_id' },
        ),
    );
    return error ? fail.fromDatabase(error) : createBackendSuccess({ muted: true });
  },
);

export const unmuteUser = neverThrowing(
  { feature: 'dm', message: 'dm_unmute_failed' },
  async (otherUserId: string): Promise<BackendResult<{ unmuted: true }>> => {
    const write = await begin('unmute');
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const { error } = await beSure(() =>
      client.from('user_mutes').delete().match({ muter_id: userId, muted_id: otherUserId }),
    );
    return error ? fail.fromDatabase(error) : createBackendSuccess({ unmuted: true });
  },
);

export async function checkIsMuted(otherUserId: string): Promise<boolean | null> {
  const read = await beginMemberRead({ feature: 'dm', action: 'checkIsMuted' });
  if (!read.ok) return null;
  const { client, userId } = read.data;
  const { count } = await client
    .from('user_mutes')
    .select('*', { count: 'exact', head: true })
    .match({ muter_id: userId, muted_id: otherUserId });
  return count === null ? null : count === 1;
}

/** A repeated report has no effect, unless there are newer messages or staff have handled the first report. */
export const reportConversation = neverThrowing(
  { feature: 'dm', message: 'dm_report_failed' },
  async (
    conversationId: string,
    reason: string,
    messageId?: string,
  ): Promise<BackendResult<{ reported: true }>> => {
    const write = await begin('reportConversation');
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    if (!reason.trim()) return fail.invalid('report_reason_required', { recoverable: false });
    const { error } = await beSure(() =>
      client.from('dm_reports').insert({
        reporter_id: userId,
        conversation_id: conversationId,
        reason: reason.trim(),
        metadata: messageId ? { source: 'dm_message', message_id: messageId } : { source: 'dm_thread' },
      }),
    );
    if (error && !isUniqueViolation(error)) return fail.fromDatabase(error);
    logDmReport();
    return createBackendSuccess({ reported: true });
  },
);

async function deleteMessage(
  message: { id: string } | { client_mutation_id: string },
): Promise<BackendResult<{ deleted: true }>> {
  const write = await begin('deleteMessage');
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  if ('id' in message && !isUuid(message.id))
    return fail.invalid('invalid_message_id', { recoverable: false });
  const { data, error } = await beSure(() =>
    client
      .from('dm_messages')
      .update({ deleted_at: nowIso() })
      .match({ ...message, sender_id: userId })
      .is('deleted_at', null)
      .select('media_path'),
  );
  if (error) return fail.fromDatabase(error);
  const path = data?.[0]?.media_path;
  if (path) void removeStorageObjectBestEffort(MESSAGE_MEDIA_BUCKET, path);
  return createBackendSuccess({ deleted: true });
}

const DELETE_FAILED = { feature: 'dm', message: 'dm_delete_message_failed' };

export const deleteOwnMessage = neverThrowing(DELETE_FAILED, (id: string) => deleteMessage({ id }));

/** For a message that may have been sent although its response got lost. */
export const withdrawMessage = neverThrowing(DELETE_FAILED, (clientMutationId: string) =>
  deleteMessage({ client_mutation_id: clientMutationId }),
);
