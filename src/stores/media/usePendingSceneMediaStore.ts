import { create } from 'zustand';

import type { PendingSceneMediaItem } from '@/domain/media/pendingSceneMedia';

const MAX_PENDING = 5;

type PendingSceneMedia = {
  /** Newest first. */
  pending: PendingSceneMediaItem[];
  add: (item: PendingSceneMediaItem) => void;
  dismiss: (assetId: string) => void;
  clear: () => void;
};

/** What the member has published and the server still works on. */
export const usePendingSceneMediaStore = create<PendingSceneMedia>()((set, get) => ({
  pending: [],
  add(item) {
    get().dismiss(item.assetId);
    set({ pending: [item, ...get().pending].slice(0, MAX_PENDING) });
  },
  dismiss: (dismissedId) => set({ pending: get().pending.filter(({ assetId }) => assetId !== dismissedId) }),
  clear: () => set({ pending: [] }),
}));
