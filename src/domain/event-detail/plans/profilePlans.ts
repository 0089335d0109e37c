import { trimToNull } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isUpcomingDiscoveryEvent } from '@/domain/events/time/eventLifecycle';

type Summary = { id: string; isFestivalHub?: boolean } & Partial<
  Record<'date' | 'endDate' | 'endsAt' | 'endTime' | 'status', string | null>
>;
export function filterUpcomingEventSummaries<T extends Summary>(
  summaries: readonly T[],
  now = currentDate(),
): T[] {
  return summaries.filter(({ date, endDate, endsAt, endTime, ...event }) => {
    const startTime = trimToNull(date);
    return (
      startTime &&
      isUpcomingDiscoveryEvent({ ...event, startTime, endTime: endDate ?? endsAt ?? endTime }, now)
    );
  });
}
