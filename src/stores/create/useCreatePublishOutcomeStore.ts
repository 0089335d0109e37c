import { createMemberStore } from '@/core/storage/memberStore';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';

type PublishOutcome = { lastOutcome: CreatePublishOutcome | null };

type PublishOutcomeActions = {
  setOutcome: (outcome: CreatePublishOutcome) => void;
  /** Answers the outcome once. */
  consumeOutcome: () => CreatePublishOutcome | null;
};

/** What the last create flow came to, until the success screen takes it. */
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
