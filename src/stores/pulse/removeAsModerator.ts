import { invalidateUserCache } from '@/core/cache/invalidation';
import { moderatePulseContent } from '@/services/pulse/content/moderation';
import { forgetClip } from '@/stores/media/withdrawClip';

export type ModeratedContent = { id: string; type: 'post' | 'clip' | 'story' };

export async function removeAsModerator({ id, type }: ModeratedContent) {
  const result = await moderatePulseContent(id, 'remove', type);
  if (!result.ok) return result;
  if (type === 'post') invalidateUserCache();
  else forgetClip(id);
  return result;
}
