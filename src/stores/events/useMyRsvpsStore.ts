import { reloadOnReturn } from '@/core/realtime/foreground';
import { createMemberStore } from '@/core/storage/memberStore';
import { isStringList } from '@/core/values/read';
import { fetchMyRsvps, type MyRsvps } from '@/services/events/rsvp/myRsvps';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

type MyRsvpsActions = {
  hydrate: () => Promise<void>;
};

export const useMyRsvpsStore = createMemberStore<MyRsvps, MyRsvpsActions>({
  feature: 'event-answers',
  empty: { answeredIds: [], goingIds: [] },
  // Stored on the device, because home often renders before the backend responds.
  stored: {
    answeredIds: { key: 'oravine:answered_events:v1', isData: isStringList },
    goingIds: { key: 'oravine:going_events:v1', isData: isStringList },
  },
  fetch: fetchMyRsvps,

  actions({ get, refresh }) {
    reloadOnReturn(get, refresh);
    // Only the backend knows whether an RSVP is final or waits for the host's approval.
    onContentRsvpChanged(() => void refresh());
    return {
      async hydrate() {
        await refresh({ maxAgeMs: Infinity });
      },
    };
  },
});
