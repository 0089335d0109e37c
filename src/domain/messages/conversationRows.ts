import { firstNonBlank, trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { isCount, readArray, readRecord } from '@/core/values/read';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';

import type { Conversation, InboxUser } from './conversation';
import { DEFAULT_DM_DISPLAY_NAME, type ProfileCard } from './dmMessage';
import { shouldHideDmMessageInProduction } from './messageBody';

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

export type ConversationParts = {
  row: unknown;
  viewerId: string;
  /** The person who joined first comes first. */
  others: (Partial<ProfileCard> & { id: string; last_read_at?: string | null })[];
  memberCount: number;
  unreadCount: number;
  lastReadAt: string | null;
  isMuted?: boolean;
};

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

/** Validates the inbox stored on the device, because another version of the app may have written it. */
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
