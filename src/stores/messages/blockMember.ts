import { invalidateOnFollowChange } from '@/core/cache/invalidation';
import { captureAccount } from '@/core/session/account';
import { blockUser, unblockUser } from '@/services/messages/conversationSafety';
import { invalidateUserBootstrapCache } from '@/services/profile/profileWrites';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { emitProfileBlockChanged } from '@/services/social/profileEvents';
import { updateProfileShadow } from '@/stores/social/profileShadow';
import { useFollowStore } from '@/stores/social/useFollowStore';

function announce(userId: string, targetUserId: string, isBlocked: boolean) {
  // The member's own profile includes the number of people they have blocked.
  invalidateUserBootstrapCache();
  // Blocking and unblocking change whose posts and suggestions the cached lists may contain.
  invalidateOnFollowChange();
  notifyLocalPulseContentPublished();
  emitProfileBlockChanged({ userId, targetUserId, isBlocked });
}

export async function blockMember(targetUserId: string): ReturnType<typeof blockUser> {
  const account = captureAccount();
  const result = await blockUser(targetUserId);
  if (!result.ok || !account.userId || !account.isCurrent()) return result;

  updateProfileShadow(targetUserId, { isBlocked: true, isFollowing: false });
  announce(account.userId, targetUserId, true);
  // The backend has deleted the follows between the two members.
  void useFollowStore.getState().refreshFollows({ force: true });
  return result;
}

export async function unblockMember(targetUserId: string): ReturnType<typeof unblockUser> {
  const account = captureAccount();
  const result = await unblockUser(targetUserId);
  if (!result.ok || !account.userId || !account.isCurrent()) return result;

  updateProfileShadow(targetUserId, { isBlocked: false });
  announce(account.userId, targetUserId, false);
  return result;
}
