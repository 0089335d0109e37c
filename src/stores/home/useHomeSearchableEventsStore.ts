import { create } from 'zustand';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

type Events = readonly DiscoveryEvent[];

type HomeSearchableEventsStore = {
  searchableEvents: Events;
  setSearchableEvents: (next: Events | ((current: Events) => Events)) => void;
};

const NO_EVENTS: Events = [];

/** The events in home's feed. */
export const useHomeSearchableEventsStore = create<HomeSearchableEventsStore>((set, get) => ({
  searchableEvents: NO_EVENTS,
  setSearchableEvents: (next) =>
    set({ searchableEvents: typeof next === 'function' ? next(get().searchableEvents) : next }),
}));

/** With `enabled: false`, returns no events, so that changes to the list don't re-render the caller. */
export function useHomeSearchableEvents(enabled = true): Events {
  return useHomeSearchableEventsStore((state) => (enabled ? state.searchableEvents : NO_EVENTS));
}
