import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { firstNonBlank, trimToEmpty, trimToLowerCase, trimToNull, trimToUndefined } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import { isCount, readArray, readRecord } from '@/core/values/read';
import { localizePlanTitle } from '@/domain/event-room/roomPlan';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import { localizeMemberName } from '@/domain/profile/displayNames';

import { DEFAULT_DM_DISPLAY_NAME, type ProfileCard } from './dmMessage';
import { shouldHideDmMessageInProduction } from './messageBody';

/** Someone else in a conversation, as the inbox shows them. */
export type InboxUser = {
  id: string;
  username: string;
  displayName: string;
  avatar: string;
  verified: boolean;
  onlineStatus: 'unknown';
};

export type Conversation = {
  id: string;
  type: 'direct' | 'group';
  /** The other members. A direct conversation has exactly one. */
  participants: InboxUser[];
  groupName?: string;
  memberCount?: number;
  lastMessage: {
    id: string;
    senderId: string;
    senderName: string;
    type: string;
    content: string;
    previewText: string;
    timestamp: string;
  };
  unreadCount: number;
  lastReadTimestamp?: string;
  otherLastReadTimestamp?: string;
  isMuted: boolean;
  isPinned: boolean;
  createdAt: string;
};

export function mapProfileToInboxUser(card: Partial<ProfileCard>, fallbackId: string): InboxUser {
  const displayName = firstNonBlank(card.display_name, card.username) ?? DEFAULT_DM_DISPLAY_NAME;
  return {
    id: trimToNull(card.id) ?? fallbackId,
    username: trimToNull(card.username) ?? displayName.toLowerCase().replace(/\s+/g, '_'),
    displayName,
    avatar: sanitizeRemoteAvatarUrl(trimToNull(card.avatar_url)) ?? '',
    verified: false,
    onlineStatus: 'unknown',
  };
}

/** A group's own name, or the other person's. */
export function nameConversation(
  { type, groupName, participants: [other] }: Conversation,
  translate: Translate,
): string {
  if (type === 'group')
    return groupName ? localizePlanTitle(groupName, translate) : translate('crews.unnamed');
  return other ? localizeMemberName(other.displayName, translate) : translate('messaging.thread');
}

export type ConversationParts = {
  /** The stored conversation. */
  row: unknown;
  viewerId: string;
  /** The other members' cards, oldest member first. */
  others: (Partial<ProfileCard> & { id: string; last_read_at?: string | null })[];
  memberCount: number;
  unreadCount: number;
  lastReadAt: string | null;
  isMuted?: boolean;
};

/** Null for a row without an id, and for a direct conversation without anyone else. */
export function mapConversationRow(parts: ConversationParts): Conversation | null {
  const { viewerId, others } = parts;
  const row = readRecord(parts.row);
  const id = trimToNull(row.id);
  const isGroup = row.kind === 'crew' || row.kind === 'meetup';
  const participants = others.map((card) => mapProfileToInboxUser(card, card.id));
  if (!id || (!isGroup && participants.length === 0)) return null;

  const createdAt = trimToNull(row.created_at) ?? nowIso();
  const preview = trimToEmpty(row.last_message_preview);
  const content = shouldHideDmMessageInProduction(preview) ? '' : preview;
  const senderId = trimToNull(row.last_message_sender_id) ?? participants[0]?.id ?? viewerId;
  return {
    id,
    type: isGroup ? 'group' : 'direct',
    participants,
    ...(isGroup && {
      groupName: trimToUndefined(row.group_name),
      memberCount: parts.memberCount,
    }),
    lastMessage: {
      id: `${id}-last`,
      senderId,
      senderName: participants.find((user) => user.id === senderId)?.displayName ?? '',
      type: trimToNull(row.last_message_type) ?? 'text',
      content,
      previewText: content,
      timestamp: firstNonBlank(row.last_message_at, row.updated_at) ?? createdAt,
    },
    unreadCount: parts.unreadCount,
    lastReadTimestamp: parts.lastReadAt ?? undefined,
    otherLastReadTimestamp: others[0]?.last_read_at ?? undefined,
    isMuted: parts.isMuted ?? false,
    isPinned: false,
    createdAt,
  };
}

/** A device's copy of the inbox may come from another version of the app. */
export function isConversationList(data: unknown): data is Conversation[] {
  return (
    Array.isArray(data) &&
    data.every((item) => {
      const { id, participants, lastMessage, unreadCount } = readRecord(item);
      return (
        trimToNull(id) !== null &&
        Array.isArray(participants) &&
        trimToNull(readRecord(lastMessage).timestamp) !== null &&
        isCount(unreadCount)
      );
    })
  );
}

export type InboxTab = 'primary' | 'requests' | 'event_chats';

/** While it is not known whom the member follows, nobody is taken for a stranger. */
export function classifyConversationTab(
  { type, participants, lastMessage }: Conversation,
  followedUserIds: ReadonlySet<string> | null,
): InboxTab {
  if (type === 'group' || lastMessage.type === 'event_share') return 'event_chats';
  const [other] = participants;
  return other && followedUserIds?.has(other.id) === false ? 'requests' : 'primary';
}

export function filterConversationsBySearch(conversations: Conversation[], query: string): Conversation[] {
  const wanted = trimToLowerCase(query);
  if (!wanted) return conversations;
  return conversations.filter(({ participants: [first], groupName, lastMessage }) =>
    [first?.displayName, first?.username, groupName, lastMessage.previewText, lastMessage.content]
      .filter(Boolean)
      .join(' ')
      .toLowerCase()
      .includes(wanted),
  );
}

const SHARED_EVENT = /^Shared an event: (.+)$/;

/** The last message in a line. Its own texts for photos, shares and the like are translated. */
export function formatConversationPreview(
  { lastMessage }: Pick<Conversation, 'lastMessage'>,
  viewerId: string | null,
  t: Translate,
): string {
  const said = lastMessage.previewText || lastMessage.content;
  const sharedTitle = lastMessage.type === 'event_share' && SHARED_EVENT.exec(said)?.[1];
  const text = sharedTitle ? t('inbox.sharedEvent', { title: sharedTitle }) : translateKnownCopy(said, t);
  if (!text) return t('inbox.startConversation');
  return lastMessage.senderId === viewerId ? t('inbox.ownPreview', { text }) : text;
}

/** Messages that the member has not read. A muted conversation does not count. */
export function countUnread(conversations: readonly Conversation[]): number {
  return sumBy(conversations, ({ isMuted, unreadCount }) => (isMuted ? 0 : unreadCount));
}

/** Pinned ones first, then the newest. */
export function sortConversations(conversations: readonly Conversation[]): Conversation[] {
  const timeOf = ({ lastMessage }: Conversation) => Date.parse(lastMessage.timestamp) || 0;
  return [...conversations].sort((a, b) => Number(b.isPinned) - Number(a.isPinned) || timeOf(b) - timeOf(a));
}

/** What the inbox procedure answers for one conversation. */
export function mapInboxEntry(source: unknown, viewerId: string): Conversation | null {
  const { conversation, last_read_at, unread_count, is_muted, member_count, others } = readRecord(source);
  return mapConversationRow({
    row: conversation,
    viewerId,
    others: readArray(others).flatMap((item) => {
      const { id, display_name, username, avatar_url, last_read_at: readAt } = readRecord(item);
      const userId = trimToNull(id);
      return userId
        ? {
            id: userId,
            display_name: trimToNull(display_name),
            username: trimToNull(username),
            avatar_url: trimToNull(avatar_url),
            last_read_at: trimToNull(readAt),
          }
        : [];
    }),
    memberCount: isCount(member_count) ? member_count : 0,
    unreadCount: isCount(unread_count) ? unread_count : 0,
    lastReadAt: trimToNull(last_read_at),
    isMuted: is_muted === true,
  });
}
