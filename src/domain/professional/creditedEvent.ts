import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

/** An event that credits a professional profile. */
export type CreditedEvent = {
  eventId: string;
  title: string | null;
  startsAt: string;
  timeZone: string;
  venueName: string | null;
  imageUrl: string | null;
  /** The category that is stored with the event. */
  category: string | null;
};

/** The roles of profiles that organize an event, unlike an artist or a curator. */
export const HOSTING_CREDIT_ROLES = ['promoter', 'host', 'organizer'] as const;

/** An event's details on an organizer's desk, besides its figures. */
export type OrganizerEventDisplay = {
  status: string | null;
  location: string | null;
  imageUrl: string | null;
  timeZone?: string;
};

/** The events that start within the next seven days, soonest first. */
export function selectHostingThisWeek(
  events: readonly CreditedEvent[],
  now: number = currentTime(),
): CreditedEvent[] {
  const startOf = (event: CreditedEvent) => parseInstant(event.startsAt) ?? -Infinity;
  return events
    .filter((event) => startOf(event) >= now && startOf(event) <= now + 7 * DAY_MS)
    .sort((first, second) => startOf(first) - startOf(second));
}
