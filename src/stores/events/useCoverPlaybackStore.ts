import { create } from 'zustand';

interface CoverPlaybackState {
  /** The playback id of the video cover that was activated last. All other covers with a playback id are paused. */
  activeId: string | null;
  activate: (playbackId: string) => void;
  deactivate: (playbackId: string) => void;
}

export const useCoverPlaybackStore = create<CoverPlaybackState>()((set) => ({
  activeId: null,
  activate: (playbackId) => set({ activeId: playbackId }),
  deactivate: (playbackId) => set((state) => (state.activeId === playbackId ? { activeId: null } : state)),
}));
