import type { Json } from '@/core/backend/database.generated';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { isLostRead } from '@/core/backend/repeatedReads';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logDmSend } from '@/core/telemetry/dmLog';
import { isUuid } from '@/core/text/uuid';
import { logActivityAsync } from '@/core/usage/activityLog';
import { CHAT_POLICY_BLOCKED_MESSAGE, isChatPolicyBlockedError } from '@/domain/messages/chatPolicy';
import { type DmMessage, SHARED_CLIP_TEXT } from '@/domain/messages/dmMessage';
import { validateDmMessageBody } from '@/domain/messages/messageBody';
import type { DmAttachmentDetails, DmMessageType, PulseContentKind } from '@/domain/messages/messageMetadata';

import { findSentMessage, mapMessageRow, MESSAGE_COLUMNS } from './messageReads';

export type DmSendOptions = {
  /** Identifies the message, so that retries store it only once. */
  clientMutationId?: string;
  messageType?: DmMessageType;
  attachmentType?: string;
  attachmentId?: string;
  attachmentMetadata?: DmAttachmentDetails;
};

const REFUSALS = {
  empty: 'blank_message',
  blocked_debug: 'blocked_debug_message',
  too_long: 'message_too_long',
};

const withoutGaps = (fields: Record<string, Json | undefined>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

function describe(options: DmSendOptions, clientMutationId: string): NonNullable<Json> {
  const { messageType, attachmentType, attachmentId, attachmentMetadata } = options;
  if (!messageType || messageType === 'text') return { client_mutation_id: clientMutationId };
  return withoutGaps({
    client_mutation_id: clientMutationId,
    message_type: messageType,
    attachment_type: attachmentType,
    attachment_id: attachmentId,
    attachment_metadata: attachmentMetadata && withoutGaps(attachmentMetadata),
  });
}

type MessageInsert = { conversation_id: string; body: string; metadata: NonNullable<Json> };

async function storeMessage(write: MemberOperation, row: { client_mutation_id: string } & MessageInsert) {
  const { client, userId } = write;
  const inserted = await withTransientRetry(() =>
    client
      .from('dm_messages')
      .insert({ ...row, sender_id: userId })
      .select(MESSAGE_COLUMNS)
      .single(),
  );
  return isUniqueViolation(inserted.error) ? findSentMessage(write, row.client_mutation_id) : inserted;
}

export async function confirmStoredMessage(
  { client, account, fail }: MemberOperation,
  row: (MessageInsert & { sender_id: string; deleted_at: string | null }) | null,
  expected: { conversationId: string; body: string },
): Promise<BackendResult<DmMessage>> {
  // Refuse if this id was already used for another message, or if the message has been deleted.
  if (row?.conversation_id !== expected.conversationId || row.body !== expected.body || row.deleted_at)
    return fail.withCode('SUPABASE_ERROR', 'dm_receipt_mismatch', { recoverable: false });

  const message = await mapMessageRow(client, row);
  if (!account.isCurrent()) return fail.accountChanged('dm_send_session_changed');
  return message ? createBackendSuccess(message) : fail.withCode('SUPABASE_ERROR', 'message_map_failed');
}

export const sendMessage = neverThrowing(
  { feature: 'dm', message: 'dm_send_failed' },
  async (
    conversationId: string,
    text: string,
    options: DmSendOptions = {},
  ): Promise<BackendResult<DmMessage>> => {
    const write = await beginWrite({ feature: 'dm', action: 'send', kind: 'dm' });
    if (!write.ok) return write;

    const { userId, account, fail } = write.data;
    const checked = validateDmMessageBody(text);
    if (!checked.ok) {
      const userMessage = checked.reason === 'blocked_debug' ? 'outcomes.dmReservedBeginning' : undefined;
      return fail.invalid(REFUSALS[checked.reason], { recoverable: false, userMessage });
    }
    if (!isUuid(conversationId)) return fail.invalid('invalid_conversation_id', { recoverable: false });

    const { body } = checked;
    const clientMutationId = resolveMutationAttemptId(options.clientMutationId);
    const { data, error } = await storeMessage(write.data, {
      conversation_id: conversationId,
      body,
      metadata: describe(options, clientMutationId),
      client_mutation_id: clientMutationId,
    });
    if (!account.isCurrent()) return fail.accountChanged('dm_send_session_changed');
    logDmSend(!error);
    if (isChatPolicyBlockedError(error)) {
      return fail.invalid('blocked_by_policy', {
        recoverable: false,
        userMessage: CHAT_POLICY_BLOCKED_MESSAGE,
        cause: error,
      });
    }
    // The message is read only if an earlier attempt has stored it.
    if (isLostRead(error)) return fail.unconfirmed('dm_duplicate_receipt_unavailable', error);
    if (error) return fail.fromDatabase(error);

    const sent = await confirmStoredMessage(write.data, data, { conversationId, body });
    if (!sent.ok) return sent;
    logActivityAsync({
      userId,
      activityType: 'send_message',
      entityType: 'conversation',
      entityId: conversationId,
      metadata: { messageType: sent.data.type },
    });
    return sent;
  },
);

export type SharedEvent = { eventId: string };

/** The message contains only the event's id. Each reader sees the event's current data. */
export function sendEventShareMessage(
  conversationId: string,
  { eventId }: SharedEvent,
  clientMutationId?: string,
): Promise<BackendResult<DmMessage>> {
  return sendMessage(conversationId, 'Shared an event', {
    clientMutationId,
    messageType: 'event_share',
    attachmentType: 'watch_event',
    attachmentId: eventId,
  });
}

/** `reply` is the sender's text about the clip. */
export type SharedClip = { clipId: string; contentKind: PulseContentKind; reply?: string };

export function sendPulseClipShareMessage(
  conversationId: string,
  { clipId, contentKind, reply = SHARED_CLIP_TEXT }: SharedClip,
  clientMutationId?: string,
): Promise<BackendResult<DmMessage>> {
  return sendMessage(conversationId, reply, {
    clientMutationId,
    messageType: 'pulse_clip_share',
    attachmentType: 'pulse_clip',
    attachmentId: clipId,
    attachmentMetadata: { content_kind: contentKind },
  });
}
