import { isUuid } from '@/core/text/uuid';

import { type Conversation } from './conversation';

export type DmBlockReason = 'self' | 'privacy';

type StartContext = {
  viewerId: string | null;
  /** The members whom the viewer follows. */
  followedUserIds: ReadonlySet<string>;
  conversations: readonly Conversation[];
  /** True if the backend will decide, as for people whom it has suggested or found. */
  serverEligible?: boolean;
};

/**
 * Why the viewer can't start a chat with someone. Null if the viewer follows this person, if the two already have a
 * chat, or if the backend will decide.
 */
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
