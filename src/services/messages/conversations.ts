import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logDmConversationSync } from '@/core/telemetry/dmLog';
import { isUuid } from '@/core/text/uuid';
import type { Conversation } from '@/domain/messages/conversation';
import { mapConversationRow, mapInboxEntry } from '@/domain/messages/conversationRows';
import type { DmMessage } from '@/domain/messages/dmMessage';
import { readWatermarkMicros } from '@/domain/messages/readWatermark';
import { readProfileCards } from '@/services/profile/profileCards';

import { fetchProfilesByIds, indexCards, mapMessageRows, readMessagePage } from './messageReads';

export const DM_UNAVAILABLE_USER_MESSAGE = 'outcomes.dmUnavailable';

const PAGE_SIZE = 100;
const MAX_OTHERS = 50;
const NOT_STARTED = 'outcomes.dmStartFailed';
const UNREACHABLE = { recoverable: false, userMessage: DM_UNAVAILABLE_USER_MESSAGE } as const;
const NOT_LOADED = 'outcomes.dmThreadNotLoaded';

export type MessageThread = {
  conversation: Conversation;
  /** Oldest first. */
  messages: DmMessage[];
  /** The time of the newest loaded message. `markConversationRead` marks the thread as read up to this time. */
  readThroughAt?: string;
  hasOlder: boolean;
  /** False if the people's names couldn't be loaded, so that the thread contains default names. */
  hasNames: boolean;
};

export const getInbox = neverThrowing(
  { feature: 'dm', message: 'dm_inbox_fetch_failed' },
  async (limit: number, signal?: AbortSignal): Promise<BackendResult<Conversation[]>> => {
    const read = await beginMemberRead({ feature: 'dm', action: 'fetchInbox', kind: 'dm' });
    if (!read.ok) return read;

    const { client, userId, account, fail } = read.data;
    const query = client.rpc('get_my_inbox', { p_limit: limit });
    const { data, error } = await (signal ? query.abortSignal(signal) : query);
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, { userMessage: 'outcomes.couldNotLoad' });
    return createBackendSuccess(data.flatMap((entry) => mapInboxEntry(entry, userId) ?? []));
  },
);

async function readThread(
  { client, userId, account, fail }: MemberOperation,
  conversationId: string,
  limit: number,
): Promise<BackendResult<MessageThread>> {
  const noAccess = () =>
    fail.notFound('conversation_not_found', {
      recoverable: false,
      userMessage: 'outcomes.conversationNoAccess',
    });
  const [stored, members, page] = await Promise.all([
    client.from('dm_conversations').select().eq('id', conversationId).maybeSingle(),
    client
      .from('dm_conversation_participants')
      .select('user_id, last_read_at', { count: 'exact' })
      .eq('conversation_id', conversationId)
      .order('joined_at')
      .order('id')
      .limit(MAX_OTHERS),
    readMessagePage(client, conversationId, { limit }),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  const error = stored.error ?? members.error ?? page.error;
  if (error) return fail.fromDatabase(error, { userMessage: NOT_LOADED });

  const own = members.data?.find((member) => member.user_id === userId);
  if (!stored.data || !own) return noAccess();
  const others = (members.data ?? []).filter((member) => member !== own);
  const rows = page.data ?? [];
  const people = await readProfileCards(client, [
    ...others.map((member) => member.user_id),
    ...rows.map((row) => row.sender_id),
    userId,
  ]);
  const cards = indexCards(people.data);
  if (!account.isCurrent()) return fail.accountChanged();

  const readThrough = readWatermarkMicros(own.last_read_at) ?? -Infinity;
  const conversation = mapConversationRow({
    row: stored.data,
    viewerId: userId,
    others: others.map(({ user_id: id, last_read_at }) => ({ ...cards.get(id), id, last_read_at })),
    memberCount: members.count ?? others.length + 1,
    unreadCount: rows.filter(
      (row) => row.sender_id !== userId && (readWatermarkMicros(row.created_at) ?? 0) > readThrough,
    ).length,
    lastReadAt: own.last_read_at,
  });
  if (!conversation) return noAccess();

  const messages = mapMessageRows(rows, cards);
  return createBackendSuccess({
    conversation,
    messages,
    readThroughAt: messages.at(-1)?.timestamp,
    hasOlder: rows.length === limit,
    hasNames: !people.error,
  });
}

/** A conversation with its newest messages. Returns "not found" if a block has closed it. */
export const getConversation = neverThrowing(
  { feature: 'dm', message: 'dm_conversation_fetch_failed', userMessage: NOT_LOADED },
  async (conversationId: string): Promise<BackendResult<MessageThread>> => {
    const read = await beginMemberRead({ feature: 'dm', action: 'fetchConversation', kind: 'dm' });
    if (!read.ok) return read;
    if (!isUuid(conversationId))
      return read.data.fail.invalid('invalid_conversation_id', { recoverable: false });
    const startedAt = Date.now();
    const thread = await readThread(read.data, conversationId, PAGE_SIZE);
    if (thread.ok) logDmConversationSync(thread.data.messages.length, Date.now() - startedAt);
    return thread;
  },
);

export const fetchOlderMessages = neverThrowing(
  { feature: 'dm', message: 'dm_messages_fetch_failed', userMessage: NOT_LOADED },
  async (
    conversationId: string,
    before: string,
  ): Promise<BackendResult<Pick<MessageThread, 'messages' | 'hasOlder'>>> => {
    const read = await beginMemberRead({ feature: 'dm', action: 'fetchConversation', kind: 'dm' });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await readMessagePage(client, conversationId, { limit: PAGE_SIZE, before });
    if (error) return fail.fromDatabase(error, { userMessage: NOT_LOADED });
    const cards = await fetchProfilesByIds(
      client,
      data.map((row) => row.sender_id),
    );
    if (!account.isCurrent()) return fail.accountChanged();
    return createBackendSuccess({
      messages: mapMessageRows(data, cards),
      hasOlder: data.length === PAGE_SIZE,
    });
  },
);

/** The backend checks who may be messaged, and keeps only one conversation for each pair. */
async function openDirectConversation(
  { client, fail }: MemberOperation,
  otherUserId: string,
): Promise<BackendResult<string>> {
  const { data, error } = await withTransientRetry(() =>
    client.rpc('get_or_create_direct_dm_conversation', { p_other_user_id: otherUserId }),
  );
  if (!error) return createBackendSuccess(data);

  const { message } = error;
  if (message.includes('dm_blocked')) {
    return fail.withCode('RLS_DENIED', 'dm_blocked', {
      recoverable: false,
      userMessage: 'outcomes.dmBlocked',
    });
  }
  if (message.includes('dm_not_allowed')) return fail.withCode('RLS_DENIED', 'dm_not_allowed', UNREACHABLE);
  if (message.includes('invalid_recipient')) return fail.invalid('invalid_recipient_user_id', UNREACHABLE);
  return fail.fromDatabase(error, { userMessage: NOT_STARTED });
}

export const getOrCreateDirectConversation = neverThrowing(
  {
    feature: 'dm',
    message: 'dm_conversation_create_failed',
    userMessage: NOT_STARTED,
  },
  async (otherUserId: string): Promise<BackendResult<Conversation>> => {
    const write = await beginWrite({ feature: 'dm', action: 'startConversation', kind: 'dm' });
    if (!write.ok) return write;

    const { userId, account, fail } = write.data;
    if (!isUuid(otherUserId)) return fail.invalid('invalid_recipient_user_id', UNREACHABLE);
    if (otherUserId === userId) return fail.invalid('cannot_message_self', { recoverable: false });

    const opened = await openDirectConversation(write.data, otherUserId);
    if (!account.isCurrent()) return fail.accountChanged('dm_direct_session_changed');
    if (!opened.ok) return opened;
    return mapBackendResult(await readThread(write.data, opened.data, 1), ({ conversation }) => conversation);
  },
);
