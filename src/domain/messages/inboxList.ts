/*
 * Works out how the list of chats is shown: which tab a chat belongs in, which chats match a
 * search, what the preview line says, the unread total and the order. These are separate pure
 * functions over `Conversation`, with no shared state and no required order of calls. None of them
 * changes the array it is given.
 */
import type { Translate } from '@i18n/translationKey';

import { foldText } from '@/core/text/fold';
import { sumBy } from '@/core/values/lists';

import type { Conversation } from './conversation';
import { localizeMessageText } from './dmMessage';

export type InboxTab = 'primary' | 'requests' | 'event_chats';

/** `followedUserIds` is null until the list has loaded. Until then, no chat counts as a request. */
export function classifyConversationTab(
  { type, participants, lastMessage }: Conversation,
  followedUserIds: ReadonlySet<string> | null,
): InboxTab {
  if (type === 'group' || lastMessage.type === 'event_share') return 'event_chats';
  const [other] = participants;
  // The comparison with `false` matters: a list that hasn't loaded gives undefined and ends up as
  // 'primary', as does a direct chat without a participant.
  return other && followedUserIds?.has(other.id) === false ? 'requests' : 'primary';
}

export function filterConversationsBySearch(conversations: Conversation[], query: string): Conversation[] {
  const wanted = foldText(query);
  // A query that folds to nothing returns the same array, not a copy.
  if (!wanted) return conversations;
  return conversations.filter(({ participants: [first], groupName, lastMessage }) =>
    foldText(
      [first?.displayName, first?.username, groupName, lastMessage.previewText, lastMessage.content]
        .filter(Boolean)
        .join(' '),
    ).includes(wanted),
  );
}

const SHARED_EVENT = /^Shared an event: (.+)$/;

export function formatConversationPreview(
  { lastMessage }: Pick<Conversation, 'lastMessage'>,
  viewerId: string | null,
  t: Translate,
): string {
  const { type, previewText, content } = lastMessage;
  const said = previewText || content;
  // Stored text "Shared an event: Derby" gives "Derby", which goes into a translated sentence.
  // Text in any other form gives no title and is left to `localizeMessageText`.
  const sharedTitle = type === 'event_share' && SHARED_EVENT.exec(said)?.[1];
  const text = sharedTitle
    ? t('inbox.sharedEvent', { title: sharedTitle })
    : localizeMessageText(type, said, t);
  if (!text) return t('inbox.startConversation');
  return lastMessage.senderId === viewerId ? t('inbox.ownPreview', { text }) : text;
}

export function countUnread(conversations: readonly Conversation[]): number {
  return sumBy(conversations, ({ isMuted, unreadCount }) => (isMuted ? 0 : unreadCount));
}

export function sortConversations(conversations: readonly Conversation[]): Conversation[] {
  // An unreadable time would be NaN and make the sort order unreliable, so it counts as 1970.
  const timeOf = ({ lastMessage }: Conversation) => Date.parse(lastMessage.timestamp) || 0;
  // Copied first because `sort` works in place. Times decide only between two chats that are both
  // pinned or both unpinned.
  return [...conversations].sort((a, b) => Number(b.isPinned) - Number(a.isPinned) || timeOf(b) - timeOf(a));
}
