import { create } from 'zustand';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';

type LiveHighlights = {
  clips: PulseLiveClip[];
  /** Readers show the clips only while this is their own scope. */
  scopeKey: string | null;
  setClips: (clips: PulseLiveClip[], scopeKey?: string | null) => void;
};

export function buildContentLiveHighlightsScope(scope: {
  userId?: string | null;
  cityKey?: string | null;
}): string {
  return JSON.stringify([scope.userId ?? null, scope.cityKey || 'global']);
}

/** The highlights that were loaded last, so that their screen opens with them at once. */
export const useContentSurfaceLiveHighlightsStore = create<LiveHighlights>()((set) => ({
  clips: [],
  scopeKey: null,
  setClips: (clips, scopeKey = null) => set({ clips, scopeKey }),
}));
