/*
 * Gathers the figures, events and scores for an organizer's overview of one entity. It loads in
 * two rounds: analytics, figures by event and this week's events come first, then displays and
 * pulse scores for the events in those figures. A failed part becomes null or empty, and the whole
 * call fails only if all three reads of the first round do.
 */
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { currentTime } from '@/core/time/clock';
import type { CreditedEvent, OrganizerEventDisplay } from '@/domain/professional/creditedEvent';
import type { EntityAnalytics, EntityEventAnalytics } from '@/domain/professional/entityAnalytics';
import { selectUpcomingPulseEvents } from '@/domain/professional/organizerDesk';

import { fetchHostingThisWeek, fetchOrganizerEventDisplays } from './creditedEvents';
import { fetchEntityAnalytics, fetchEntityEventAnalytics } from './entityAnalytics';
import { fetchEntityEventPulse } from './eventPulse';

/**
 * Both analytics reads use this window, so the totals and the figures by event cover the same
 * number of days.
 */
export const ORGANIZER_DESK_WINDOW_DAYS = 30;

/** Parts that couldn't be loaded are null or empty. Without `events`, `upcomingEventCount` counts only `thisWeek`. */
export type OrganizerDeskData = {
  analytics: EntityAnalytics | null;
  analyticsError: string | null;
  events: EntityEventAnalytics[] | null;
  displays: Map<string, OrganizerEventDisplay>;
  pulseByEventId: Map<string, number> | null;
  thisWeek: CreditedEvent[];
  upcomingEventCount: number;
};

export async function fetchOrganizerDesk(entityId: string): Promise<BackendResult<OrganizerDeskData>> {
  const [analytics, figures, week] = await Promise.all([
    fetchEntityAnalytics(entityId, ORGANIZER_DESK_WINDOW_DAYS),
    fetchEntityEventAnalytics(entityId, ORGANIZER_DESK_WINDOW_DAYS),
    fetchHostingThisWeek(entityId),
  ]);
  // One failure has to stand for all three, and the one from the analytics read is returned.
  if (!analytics.ok && !figures.ok && !week.ok) return analytics;

  // Null means that the figures failed to load, while an empty array means that there were none.
  // Either way the second round gets no event ids.
  const events = figures.ok ? figures.data : null;
  const eventIds = events?.map(({ eventId }) => eventId) ?? [];
  const [displays, pulse] = await Promise.all([
    fetchOrganizerEventDisplays(eventIds),
    fetchEntityEventPulse(eventIds),
  ]);
  const thisWeek = week.ok ? week.data : [];
  // `pulseByEventId` depends on `events` too: with no ids, the pulse read succeeds with an empty
  // map, which would pass for loaded scores even though the figures had failed.
  return createBackendSuccess({
    analytics: analytics.ok ? analytics.data : null,
    analyticsError: analytics.ok ? null : analytics.error.userMessage,
    events,
    displays: displays.ok ? displays.data : new Map(),
    pulseByEventId: events && pulse.ok ? pulse.data : null,
    thisWeek,
    upcomingEventCount: events
      ? selectUpcomingPulseEvents(events, currentTime(), events.length).length
      : thisWeek.length,
  });
}
