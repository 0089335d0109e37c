import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

/** An event that a professional profile is named on. */
export type CreditedEvent = {
  eventId: string;
  title: string | null;
  startsAt: string;
  timeZone: string;
  venueName: string | null;
  imageUrl: string | null;
  /** As the event records it. */
  category: string | null;
};

/** The roles in which a profile puts an event on, unlike an artist or a curator. */
export const HOSTING_CREDIT_ROLES = ['promoter', 'host', 'organizer'] as const;

/** What a desk shows of an event beside its figures. */
export type OrganizerEventDisplay = {
  status: string | null;
  location: string | null;
  imageUrl: string | null;
  timeZone?: string;
};

/** What begins within the next seven days, the soonest first. */
export function selectHostingThisWeek(
  events: readonly CreditedEvent[],
  now: number = currentTime(),
): CreditedEvent[] {
  const startOf = (event: CreditedEvent) => parseInstant(event.startsAt) ?? -Infinity;
  return events
    .filter((event) => startOf(event) >= now && startOf(event) <= now + 7 * DAY_MS)
    .sort((first, second) => startOf(first) - startOf(second));
}
