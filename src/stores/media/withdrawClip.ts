import type { BackendResult } from '@/core/backend/result';
import { invalidateUserCache } from '@/core/cache/invalidation';
import { invalidatePromotableContent } from '@/services/create/promotableContent';
import { listOtherClipsOfCapture } from '@/services/media/creator/captureClips';
import { releasePulseClipMedia } from '@/services/media/creator/uploadIntents';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useContentSurfaceLiveHighlightsStore } from '@/stores/pulse/useContentSurfaceLiveHighlightsStore';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';
import { usePulseOptimisticHighlightStore } from '@/stores/pulse/usePulseOptimisticHighlightStore';

import { usePendingSceneMediaStore } from './usePendingSceneMediaStore';

export function forgetClip(clipId: string): void {
  const { pending, dismiss } = usePendingSceneMediaStore.getState();
  for (const item of pending) if (item.clipId === clipId) dismiss(item.assetId);
  usePulseOptimisticHighlightStore.getState().removeClip(clipId);
  const { clips, scopeKey, setClips } = useContentSurfaceLiveHighlightsStore.getState();
  setClips(
    clips.filter(({ id }) => id !== clipId),
    scopeKey,
  );
  const feed = useFollowingSceneFeedStore.getState();
  if (feed.optimisticRow?.id === clipId) feed.setOptimisticRow(null);

  invalidateUserCache();
  invalidatePromotableContent();
  notifyLocalPulseContentPublished();
  feed.bumpRefresh();
  void useProfileStore.getState().reloadProfile();
}

/** Deletes the whole capture. A capture that is both a scene and a highlight has two clips. */
export async function withdrawClip(clipId: string): Promise<BackendResult<unknown>> {
  const others = await listOtherClipsOfCapture(clipId);
  if (!others.ok) return others;
  // Delete the given clip last, because a retry needs it to find the others.
  for (const id of [...others.data, clipId]) {
    const released = await releasePulseClipMedia(id);
    if (!released.ok) return released;
    forgetClip(id);
  }
  return others;
}
