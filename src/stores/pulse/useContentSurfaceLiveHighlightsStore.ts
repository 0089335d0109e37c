import { create } from 'zustand';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';

type LiveHighlights = {
  clips: PulseLiveClip[];
  scopeKey: string | null;
  setClips: (clips: PulseLiveClip[], scopeKey?: string | null) => void;
};

export function buildContentLiveHighlightsScope(scope: {
  userId?: string | null;
  cityKey?: string | null;
}): string {
  return JSON.stringify([scope.userId ?? null, scope.cityKey || 'global']);
}

/** The highlights from the last load. `scopeKey` names the account and the city for which they were loaded. */
export const useContentSurfaceLiveHighlightsStore = create<LiveHighlights>()((set) => ({
  clips: [],
  scopeKey: null,
  setClips: (clips, scopeKey = null) => set({ clips, scopeKey }),
}));
