import { isUuid } from '@/core/text/uuid';

import { type Conversation } from './conversation';

export type DmBlockReason = 'self' | 'privacy';

type StartContext = {
  viewerId: string | null;
  /** Whom the viewer follows. */
  followedUserIds: ReadonlySet<string>;
  conversations: readonly Conversation[];
  /** The backend will decide, as it does for people that it has suggested or found. */
  serverEligible?: boolean;
};

/** Why a chat with someone is not offered. Null for those whom the viewer follows or has written with. */
export function resolveDmBlockReason(
  targetUserId: string,
  { viewerId, followedUserIds, conversations, serverEligible }: StartContext,
): DmBlockReason | null {
  if (!viewerId || !isUuid(targetUserId)) return 'privacy';
  if (targetUserId === viewerId) return 'self';
  const isKnown =
    serverEligible ||
    followedUserIds.has(targetUserId) ||
    conversations.some(({ type, participants }) => type === 'direct' && participants[0]?.id === targetUserId);
  return isKnown ? null : 'privacy';
}
