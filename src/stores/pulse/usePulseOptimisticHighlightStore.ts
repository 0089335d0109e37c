import { create } from 'zustand';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';

type OptimisticHighlights = {
  /** Newest first. */
  clips: PulseLiveClip[];
  addClip: (clip: PulseLiveClip) => void;
  replaceClip: (oldId: string, clip: PulseLiveClip) => void;
  removeClip: (id: string) => void;
  clearAll: () => void;
};

export const usePulseOptimisticHighlightStore = create<OptimisticHighlights>()((set, get) => ({
  clips: [],
  addClip: (clip) => get().replaceClip(clip.id, clip),
  replaceClip: (oldId, clip) =>
    set({ clips: [clip, ...get().clips.filter(({ id }) => id !== oldId && id !== clip.id)] }),
  removeClip: (removedId) => set({ clips: get().clips.filter(({ id }) => id !== removedId) }),
  clearAll: () => set({ clips: [] }),
}));
