import { create } from 'zustand';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';

type PublishedSceneRow = Pick<
  PulseLiveClip,
  | 'id'
  | 'creatorId'
  | 'creatorName'
  | 'imageUrl'
  | 'thumbnailUrl'
  | 'contentKind'
  | 'mediaType'
  | 'eventId'
  | 'liveSessionId'
  | 'isLive'
  | 'createdAt'
  | 'expiresAt'
  | 'cityKey'
  | 'assetId'
> & { mediaUrl: string; caption?: string; placeId?: string; teamId?: string; city?: string };

type FollowingSceneFeed = {
  /** Readers reload the scenes whenever this changes. */
  refreshToken: number;
  optimisticRow: PublishedSceneRow | null;
  bumpRefresh: () => void;
  setOptimisticRow: (row: PublishedSceneRow | null) => void;
};

export const useFollowingSceneFeedStore = create<FollowingSceneFeed>()((set, get) => ({
  refreshToken: 0,
  optimisticRow: null,
  bumpRefresh: () => set({ refreshToken: get().refreshToken + 1 }),
  setOptimisticRow: (optimisticRow) => set({ optimisticRow }),
}));
