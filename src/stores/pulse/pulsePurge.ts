/*
 * Empties the card cache and resets the clips, the optimistic row and the optimistic highlights at
 * logout, so that the next account doesn't start with the previous one's content.
 */
import { clearPulseCardCache } from './pulseCardCache';
import { useContentSurfaceLiveHighlightsStore } from './useContentSurfaceLiveHighlightsStore';
import { useFollowingSceneFeedStore } from './useFollowingSceneFeedStore';
import { usePulseOptimisticHighlightStore } from './usePulseOptimisticHighlightStore';

export function clearPulseOnLogout(): void {
  clearPulseCardCache();
  useContentSurfaceLiveHighlightsStore.getState().setClips([]);
  useFollowingSceneFeedStore.getState().setOptimisticRow(null);
  usePulseOptimisticHighlightStore.getState().clearAll();
}
