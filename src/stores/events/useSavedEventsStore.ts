import { create } from 'zustand';

import { createInFlight } from '@/core/async/inFlight';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { fetchSavedEventIdsForUser } from '@/services/events/saves/savedEventIds';
import { setEventSaved, type EventSaveResult } from '@/services/events/saves/saveWrites';
import { onContentEventSaveChanged } from '@/services/social/contentEvents';

type SavedEventsData = {
  hydrated: boolean;
  loadedAt: number;
  loadedIds: ReadonlySet<string>;
  /** What the backend confirmed since, kept apart so that a slow load cannot undo it. */
  confirmed: Readonly<Record<string, boolean>>;
  /** The latest tap on each event that still waits for the backend. */
  pending: Readonly<Record<string, { saved: boolean } | undefined>>;
};

type SavedEventsState = SavedEventsData & {
  /** Loads once for each account. After a failure nothing reads as saved, and the next call tries again. */
  hydrate: () => Promise<void>;
  /** Reads again, unless the last read is younger than this. A failure leaves the marks as they are, and reads as null. */
  revalidate: (maxAgeMs: number, onRead?: (ids: ReadonlySet<string> | null) => void) => Promise<void>;
  /** Shows the new state at once, and takes it back when the write fails. */
  setSaved: (eventId: string, saved: boolean) => Promise<EventSaveResult>;
  clearOnLogout: () => void;
};

const EMPTY: SavedEventsData = {
  hydrated: false,
  loadedAt: 0,
  loadedIds: new Set(),
  confirmed: {},
  pending: {},
};

const reads = createInFlight<void>();

/** The signed-in member's saved events, shared by every bookmark on screen. */
export const useSavedEventsStore = create<SavedEventsState>((set, get) => ({
  ...EMPTY,

  hydrate: () => get().revalidate(Infinity),

  async revalidate(maxAgeMs, onRead) {
    const { userId, generation, isCurrent } = captureAccount();
    if (!userId || (get().hydrated && Date.now() - get().loadedAt < maxAgeMs)) return;

    await reads.run(`${userId}:${generation}`, async () => {
      const confirmedBefore = get().confirmed;
      const loadedIds = await fetchSavedEventIdsForUser(userId).catch(() => null);
      onRead?.(loadedIds);
      if (!loadedIds || !isCurrent()) return;
      // Without a save in the meantime, the read knows everything that was confirmed.
      set(({ confirmed }) => ({
        loadedIds,
        hydrated: true,
        loadedAt: Date.now(),
        confirmed: confirmed === confirmedBefore ? {} : confirmed,
      }));
    });
  },

  async setSaved(eventId, saved) {
    const account = captureAccount();
    const tap = { saved };
    set(({ pending }) => ({ pending: { ...pending, [eventId]: tap } }));

    const result = await setEventSaved(eventId, saved, account.userId ?? '');
    if (account.isCurrent()) {
      set(({ confirmed, pending }) => ({
        confirmed: result.ok ? { ...confirmed, [eventId]: saved } : confirmed,
        pending: pending[eventId] === tap ? { ...pending, [eventId]: undefined } : pending,
      }));
    }
    return result;
  },

  clearOnLogout: () => set(EMPTY),
}));

export function selectIsEventSaved(
  { pending, confirmed, loadedIds }: Pick<SavedEventsData, 'pending' | 'confirmed' | 'loadedIds'>,
  eventId: string,
): boolean {
  return pending[eventId]?.saved ?? confirmed[eventId] ?? loadedIds.has(eventId);
}

// Screens that call the save service themselves are heard through the bus.
onContentEventSaveChanged(({ eventId, saved }) =>
  useSavedEventsStore.setState(({ confirmed }) => ({ confirmed: { ...confirmed, [eventId]: saved } })),
);
// It lives only in memory, so it can empty itself the moment the account changes.
subscribeToAccountChange(() => useSavedEventsStore.getState().clearOnLogout());
