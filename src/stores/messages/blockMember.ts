import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { invalidateOnFollowChange } from '@/core/cache/invalidation';
import { captureAccount } from '@/core/session/account';
import { blockUser, unblockUser } from '@/services/messages/conversationSafety';
import { checkIsBlocked } from '@/services/profile/blockedUsers';
import { invalidateUserBootstrapCache } from '@/services/profile/profileWrites';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { emitProfileBlockChanged } from '@/services/social/profileEvents';
import { updateProfileShadow } from '@/stores/social/profileShadow';
import { useFollowStore } from '@/stores/social/useFollowStore';

function announce(userId: string, targetUserId: string, isBlocked: boolean) {
  // The member's own profile holds how many they have blocked.
  invalidateUserBootstrapCache();
  // What was read before may hold posts and suggestions of someone who is to be seen no more.
  invalidateOnFollowChange();
  notifyLocalPulseContentPublished();
  emitProfileBlockChanged({ userId, targetUserId, isBlocked });
}

async function setBlocked(
  targetUserId: string,
  isBlocked: boolean,
  write: (targetUserId: string) => Promise<BackendResult<unknown>>,
): Promise<BackendResult<null>> {
  const account = captureAccount();
  const result = await write(targetUserId);
  if (!result.ok) {
    // Nobody may be shown as blocked who is not. So without an answer, it is looked up.
    const stored = result.error.isUnanswered && (await checkIsBlocked(targetUserId));
    if (!stored || !stored.ok || stored.data !== isBlocked) return result;
  }
  if (!account.userId || !account.isCurrent()) return createBackendSuccess(null);

  updateProfileShadow(targetUserId, isBlocked ? { isBlocked, isFollowing: false } : { isBlocked });
  announce(account.userId, targetUserId, isBlocked);
  // The backend has ended the follows between the two.
  if (isBlocked) void useFollowStore.getState().refreshFollows({ force: true });
  return createBackendSuccess(null);
}

/** Blocks someone, and tells every list that may show them. */
export const blockMember = (targetUserId: string) => setBlocked(targetUserId, true, blockUser);

export const unblockMember = (targetUserId: string) => setBlocked(targetUserId, false, unblockUser);
