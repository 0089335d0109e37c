import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

import { fetchCachedEventSocialCounts } from './eventSocialCounts';

export type Recount = (events: readonly DiscoveryEvent[]) => DiscoveryEvent[];

/** Updates the counts in lists that are already loaded, without reloading or ranking the lists again. */
export function subscribeToRsvpRecounts(listener: (recount: Recount) => void): () => void {
  const newestReads = new Map<string, unknown>();

  const unsubscribe = onContentRsvpChanged(async ({ eventId }) => {
    const read = fetchCachedEventSocialCounts(eventId).catch(() => null);
    newestReads.set(eventId, read);
    const answer = await read;
    if (!answer || newestReads.get(eventId) !== read) return;

    const { goingCount, interestedCount: maybeCount } = answer.data;
    listener((events) =>
      events.map((event) => (event.id === eventId ? { ...event, goingCount, maybeCount } : event)),
    );
  });

  return () => {
    unsubscribe();
    newestReads.clear();
  };
}
