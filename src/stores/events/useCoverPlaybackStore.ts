import { create } from 'zustand';

interface CoverPlaybackState {
  /** The one video cover that may play: the last to have claimed it. */
  activeId: string | null;
  activate: (playbackId: string) => void;
  deactivate: (playbackId: string) => void;
}

export const useCoverPlaybackStore = create<CoverPlaybackState>()((set) => ({
  activeId: null,
  activate: (playbackId) => set({ activeId: playbackId }),
  deactivate: (playbackId) => set((state) => (state.activeId === playbackId ? { activeId: null } : state)),
}));
