/*
 * Decides on the device whether the viewer may start a chat with someone; null means that nothing
 * blocks it.
 */
import { isUuid } from '@/core/text/uuid';

import { type Conversation } from './conversation';

export type DmBlockReason = 'self' | 'privacy';

type StartContext = {
  viewerId: string | null;
  followedUserIds: ReadonlySet<string>;
  conversations: readonly Conversation[];
  /** True if the backend will decide whether the viewer may write to this person. */
  serverEligible?: boolean;
};

export function resolveDmBlockReason(
  targetUserId: string,
  { viewerId, followedUserIds, conversations, serverEligible }: StartContext,
): DmBlockReason | null {
  // Comes first, so a signed-out viewer or a malformed id gives 'privacy', never 'self'.
  if (!viewerId || !isUuid(targetUserId)) return 'privacy';
  if (targetUserId === viewerId) return 'self';
  // Any one of these is enough. Sharing a group chat isn't, because only direct chats count.
  const isKnown =
    serverEligible ||
    followedUserIds.has(targetUserId) ||
    conversations.some(({ type, participants }) => type === 'direct' && participants[0]?.id === targetUserId);
  return isKnown ? null : 'privacy';
}
