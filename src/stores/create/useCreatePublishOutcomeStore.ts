import { createMemberStore } from '@/core/storage/memberStore';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';

type PublishOutcome = { lastOutcome: CreatePublishOutcome | null };

type PublishOutcomeActions = {
  setOutcome: (outcome: CreatePublishOutcome) => void;
  consumeOutcome: () => CreatePublishOutcome | null;
};

export const useCreatePublishOutcomeStore = createMemberStore<PublishOutcome, PublishOutcomeActions>({
  feature: 'create',
  empty: { lastOutcome: null },
  actions: ({ get, apply }) => ({
    setOutcome: (lastOutcome) => apply(() => ({ lastOutcome })),
    consumeOutcome() {
      const { lastOutcome } = get();
      apply(() => ({ lastOutcome: null }));
      return lastOutcome;
    },
  }),
});
