import { invalidateUserCache } from '@/core/cache/invalidation';
import { withdrawPulsePost } from '@/services/pulse/content/postWrites';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** Takes back a post of the member's. Answers whether it is gone. */
export async function withdrawPost(postId: string): Promise<boolean> {
  const withdrawn = await withdrawPulsePost(postId);
  if (!withdrawn.ok) return false;
  invalidateUserCache();
  void useProfileStore.getState().reloadProfile();
  return true;
}
