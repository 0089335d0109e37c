import { createMemberStore } from '@/core/storage/memberStore';
import { isStringList } from '@/core/values/read';
import { fetchMyEventAnswers, type MyEventAnswers } from '@/services/events/rsvp/myAnswers';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

type MyAnswersActions = {
  /** Reads once for each account. After a failure nothing reads as answered, and the next call tries again. */
  hydrate: () => Promise<void>;
};

/** What the signed-in member has answered, for the lists that leave it out and the cards that say so. */
export const useMyAnswersStore = createMemberStore<MyEventAnswers, MyAnswersActions>({
  feature: 'event-answers',
  empty: { answeredIds: [], goingIds: [] },
  // Home is often drawn before the backend has answered.
  stored: {
    answeredIds: { key: 'oravine:answered_events:v1', isData: isStringList },
    goingIds: { key: 'oravine:going_events:v1', isData: isStringList },
  },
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
