import { nowIso } from '@/core/time/instants';
import { keepSame } from '@/core/values/edits';
import { uniqueBy } from '@/core/values/lists';

import type { Conversation } from './conversation';
import type { DmMessage } from './dmMessage';
import { readWatermarkMicros } from './readWatermark';

const PENDING_PREFIX = 'opt-';

export function isPendingMessage({ id }: DmMessage): boolean {
  return id.startsWith(PENDING_PREFIX);
}

export function createPendingMessage(
  message: Omit<DmMessage, 'id' | 'status' | 'timestamp'> & { clientMutationId: string },
): DmMessage {
  return {
    ...message,
    id: `${PENDING_PREFIX}${message.clientMutationId}`,
    status: 'sending',
    timestamp: nowIso(),
  };
}

const timeOf = ({ timestamp }: DmMessage) => readWatermarkMicros(timestamp) ?? 0;

export function arrangeMessages(messages: readonly DmMessage[]): DmMessage[] {
  const stored = uniqueBy(
    messages.filter((message) => !isPendingMessage(message)),
    ({ id }) => id,
  ).sort((a, b) => timeOf(a) - timeOf(b));
  const arrived = new Set(stored.map(({ clientMutationId }) => clientMutationId));
  const pending = messages.filter(
    (message) => isPendingMessage(message) && !arrived.has(message.clientMutationId),
  );
  return [...stored, ...pending];
}

/** Takes people's names and pictures from `known`, for a thread that was loaded without them. */
export function keepNames<Thread extends { conversation: Conversation; messages: DmMessage[] }>(
  thread: Thread,
  known: Conversation | null | undefined,
): Thread {
  const people = new Map(known?.participants.map((person) => [person.id, person]));
  const { conversation, messages } = thread;
  return {
    ...thread,
    conversation: {
      ...conversation,
      participants: conversation.participants.map((person) => people.get(person.id) ?? person),
    },
    messages: messages.map((message) => {
      const { id, displayName: name, avatar } = people.get(message.sender.id) ?? {};
      return id && name ? { ...message, sender: { id, name, avatar: avatar ?? '' } } : message;
    }),
  };
}

/**
 * Merges the newest page into the messages on the device. `asked` contains the messages that were there when the page
 * was requested. If one of them should be on the page but isn't, it was deleted. Older messages are kept only if there
 * can be no gap before the page.
 */
export function mergeNewestMessages(
  held: readonly DmMessage[],
  asked: readonly DmMessage[],
  { messages: page, hasOlder }: { messages: readonly DmMessage[]; hasOlder: boolean },
): { messages: DmMessage[]; keptOlder: boolean } {
  const [first] = page;
  const isJoined = hasOlder && held.some(({ id }) => id === first?.id);
  const older = held.filter(
    (message) => isJoined && first && !isPendingMessage(message) && timeOf(message) < timeOf(first),
  );
  const askedIds = new Set(asked.map(({ id }) => id));
  const since = held.filter((message) => isPendingMessage(message) || !askedIds.has(message.id));
  const known = new Map(held.map((message) => [message.id, message]));
  const newest = page.map((message) => keepSame(known.get(message.id), message));
  return { messages: arrangeMessages([...older, ...newest, ...since]), keptOlder: older.length > 0 };
}
