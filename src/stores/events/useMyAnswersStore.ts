import { createMemberStore } from '@/core/storage/memberStore';
import { fetchMyEventAnswers, type MyEventAnswers } from '@/services/events/rsvp/myAnswers';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

type MyAnswersActions = {
  /** Reads once for each account. After a failure nothing reads as answered, and the next call tries again. */
  hydrate: () => Promise<void>;
};

/** What the signed-in member has answered, for the lists that leave it out and the cards that say so. */
export const useMyAnswersStore = createMemberStore<MyEventAnswers, MyAnswersActions>({
  feature: 'event-answers',
  empty: { answeredIds: new Set(), goingIds: new Set() },
  fetch: fetchMyEventAnswers,

  actions({ refresh }) {
    // Only the backend knows whether an answer stands, or waits for the host.
    onContentRsvpChanged(() => void refresh());
    return {
      async hydrate() {
        await refresh({ maxAgeMs: Infinity });
      },
    };
  },
});
