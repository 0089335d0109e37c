import type { BackendClient } from '@/core/backend/client';
import type { MemberOperation } from '@/core/backend/operation';
import { trimToNull } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';
import { type DmMessage, mapDmMessageSafely, type ProfileCard } from '@/domain/messages/dmMessage';
import { readProfileCards } from '@/services/profile/profileCards';

export const MESSAGE_COLUMNS =
  'id, conversation_id, sender_id, body, created_at, metadata, client_mutation_id, deleted_at, shared_item';

export const indexCards = (
  cards: readonly (ProfileCard & { id: string })[],
): ReadonlyMap<string, ProfileCard> => new Map(cards.map((card) => [card.id, card]));

export async function fetchProfilesByIds(
  client: BackendClient,
  userIds: readonly unknown[],
): Promise<ReadonlyMap<string, ProfileCard>> {
  const { data } = await readProfileCards(client, userIds);
  return indexCards(data);
}

export async function readMessagePage(
  client: BackendClient,
  conversationId: string,
  { limit, before }: { limit: number; before?: string },
) {
  const newest = client
    .from('dm_messages')
    .select(MESSAGE_COLUMNS)
    .eq('conversation_id', conversationId)
    .is('deleted_at', null)
    .order('created_at', { ascending: false })
    .order('id', { ascending: false })
    .limit(limit);
  return before ? newest.lt('created_at', before) : newest;
}

export function mapMessageRows(
  rows: readonly unknown[],
  cards: ReadonlyMap<string, ProfileCard>,
): DmMessage[] {
  return rows.flatMap((row) => mapDmMessageSafely(row, cards) ?? []).reverse();
}

export async function mapMessageRow(
  client: BackendClient,
  row: { sender_id?: unknown } | null,
): Promise<DmMessage | null> {
  const senderId = trimToNull(row?.sender_id);
  return senderId ? mapDmMessageSafely(row, await fetchProfilesByIds(client, [senderId])) : null;
}

/** The live feed sends a row without its shared content, so this loads that content. */
export async function readArrivedMessage(
  client: BackendClient,
  row: Record<string, unknown>,
): Promise<Record<string, unknown>> {
  const id = trimToNull(row.id);
  if (!id || !isOneOf(row.message_type, ['event_share', 'pulse_clip_share'])) return row;
  const { data } = await client.from('dm_messages').select(MESSAGE_COLUMNS).eq('id', id).maybeSingle();
  return data ?? row;
}

export function findSentMessage({ client, userId }: MemberOperation, clientMutationId: string) {
  return client
    .from('dm_messages')
    .select(MESSAGE_COLUMNS)
    .match({ sender_id: userId, client_mutation_id: clientMutationId })
    .maybeSingle();
}
