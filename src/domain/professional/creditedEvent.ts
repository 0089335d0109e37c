import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

export type CreditedEvent = {
  eventId: string;
  title: string | null;
  startsAt: string;
  timeZone: string;
  venueName: string | null;
  imageUrl: string | null;
  category: string | null;
};

export const HOSTING_CREDIT_ROLES = ['promoter', 'host', 'organizer'] as const;

export type OrganizerEventDisplay = {
  status: string | null;
  location: string | null;
  imageUrl: string | null;
  timeZone?: string;
};

export function selectHostingThisWeek(
  events: readonly CreditedEvent[],
  now: number = currentTime(),
): CreditedEvent[] {
  const startOf = (event: CreditedEvent) => parseInstant(event.startsAt) ?? -Infinity;
  return events
    .filter((event) => startOf(event) >= now && startOf(event) <= now + 7 * DAY_MS)
    .sort((first, second) => startOf(first) - startOf(second));
}
