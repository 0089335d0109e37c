import type { BackendResult } from '@/core/backend/result';
import { invalidateUserCache } from '@/core/cache/invalidation';
import { withdrawPulsePost } from '@/services/pulse/content/postWrites';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export async function withdrawPost(postId: string): Promise<BackendResult<unknown>> {
  const withdrawn = await withdrawPulsePost(postId);
  if (withdrawn.ok) {
    invalidateUserCache();
    void useProfileStore.getState().reloadProfile();
  }
  return withdrawn;
}
