import { create } from 'zustand';

interface CoverPlaybackState {
  /** Only one video cover may play at a time: the last one activated. */
  activeId: string | null;
  activate: (playbackId: string) => void;
  deactivate: (playbackId: string) => void;
}

export const useCoverPlaybackStore = create<CoverPlaybackState>()((set) => ({
  activeId: null,
  activate: (playbackId) => set({ activeId: playbackId }),
  deactivate: (playbackId) => set((state) => (state.activeId === playbackId ? { activeId: null } : state)),
}));
