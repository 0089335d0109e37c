import { createMemberStore } from '@/core/storage/memberStore';
import type { PendingSceneMediaItem } from '@/domain/media/pendingSceneMedia';

const MAX_PENDING = 5;

/** Newest first. */
type PendingSceneMedia = { pending: PendingSceneMediaItem[] };

type Actions = {
  add: (item: PendingSceneMediaItem) => void;
  dismiss: (assetId: string) => void;
  clear: () => void;
};

const without = (pending: PendingSceneMediaItem[], dismissedId: string) =>
  pending.filter(({ assetId }) => assetId !== dismissedId);

export const usePendingSceneMediaStore = createMemberStore<PendingSceneMedia, Actions>({
  feature: 'creator_media',
  empty: { pending: [] },
  actions: ({ apply }) => ({
    add: (item) =>
      apply(({ pending }) => ({
        pending: [item, ...without(pending, item.assetId)].slice(0, MAX_PENDING),
      })),
    dismiss: (assetId) => apply(({ pending }) => ({ pending: without(pending, assetId) })),
    clear: () => apply(() => ({ pending: [] })),
  }),
});
