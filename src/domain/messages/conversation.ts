import type { Translate } from '@i18n/translationKey';

import type { MaybeText } from '@/core/text/maybeText';
import { localizePlanTitle } from '@/domain/event-room/roomPlan';
import { localizeMemberName } from '@/domain/profile/displayNames';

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
  /** The other members, or only some of them in a large group. A direct conversation has exactly one. */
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

export const nameGroup = (groupName: MaybeText, translate: Translate) =>
  groupName ? localizePlanTitle(groupName, translate) : translate('crews.unnamed');

export function nameConversation(
  { type, groupName, participants: [other] }: Conversation,
  translate: Translate,
): string {
  if (type === 'group') return nameGroup(groupName, translate);
  return other ? localizeMemberName(other.displayName, translate) : translate('messaging.thread');
}
