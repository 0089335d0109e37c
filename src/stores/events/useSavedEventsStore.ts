import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { reloadOnReturn } from '@/core/realtime/foreground';
import { type Change, createMemberStore } from '@/core/storage/memberStore';
import { fetchSavedEventIdsForUser } from '@/services/events/saves/savedEventIds';
import { setEventSaved, type EventSaveResult } from '@/services/events/saves/saveWrites';
import { onContentEventSaveChanged } from '@/services/social/contentEvents';

type SavedEvents = { savedIds: ReadonlySet<string> };

type SavedEventsActions = {
  hydrate: () => Promise<void>;
  /** Returns null if nobody is signed in, or if the last load is more recent than `maxAgeMs`. */
  revalidate: (maxAgeMs: number) => Promise<BackendResult<Partial<SavedEvents>> | null>;
  setSaved: (eventId: string, saved: boolean) => Promise<EventSaveResult>;
};

const mark =
  (eventId: string, saved: boolean): Change<SavedEvents> =>
  ({ savedIds }) => {
    const marked = new Set(savedIds);
    if (saved) marked.add(eventId);
    else marked.delete(eventId);
    return { savedIds: marked };
  };

export const useSavedEventsStore = createMemberStore<SavedEvents, SavedEventsActions>({
  feature: 'event-save',
  empty: { savedIds: new Set() },
  fetch: async (ownerId) => createBackendSuccess({ savedIds: await fetchSavedEventIdsForUser(ownerId) }),

  actions({ get, refresh, apply, attempt }) {
    reloadOnReturn(get, refresh);
    // An event can have a different id in the backend, so mark that id too.
    onContentEventSaveChanged(({ eventId, saved }) => apply(mark(eventId, saved)));
    return {
      async hydrate() {
        await refresh({ maxAgeMs: Infinity });
      },
      revalidate: (maxAgeMs) => refresh({ maxAgeMs }),
      setSaved: (eventId, saved) =>
        attempt({
          change: mark(eventId, saved),
          write: (ownerId) => setEventSaved(eventId, saved, ownerId),
          answerFrom: ({ savedIds }) => (savedIds.has(eventId) === saved ? { saved } : undefined),
        }),
    };
  },
});

export function selectIsEventSaved({ savedIds }: SavedEvents, eventId: string): boolean {
  return savedIds.has(eventId);
}
