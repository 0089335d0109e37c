import { trimToNull } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { isUpcomingDiscoveryEvent } from '@/domain/events/time/eventLifecycle';

type Summary = { id: string; isFestivalHub?: boolean } & Partial<
  Record<'date' | 'endDate' | 'endsAt' | 'endTime' | 'status', string | null>
>;
type PlanStatus = 'going' | 'maybe' | 'saved' | 'attended';

export function filterUpcomingEventSummaries<T extends Summary>(
  summaries: readonly T[],
  now = new Date(),
): T[] {
  return summaries.filter(({ date, endDate, endsAt, endTime, ...event }) => {
    const startTime = trimToNull(date);
    return (
      startTime &&
      isUpcomingDiscoveryEvent({ ...event, startTime, endTime: endDate ?? endsAt ?? endTime }, now)
    );
  });
}

/** A profile's own event lists as plans. Going wins over maybe for the same event. */
export function groupMyPlans<T extends Summary>(
  lists: Record<'goingEvents' | 'maybeEvents' | 'savedEvents' | 'historyEvents', readonly T[]>,
  now = new Date(),
) {
  const mark = (events: readonly T[], planStatus: PlanStatus) =>
    events.map((event) => ({ ...event, planStatus }));
  const answered = filterUpcomingEventSummaries(
    [...mark(lists.goingEvents, 'going'), ...mark(lists.maybeEvents, 'maybe')],
    now,
  );
  return {
    upcoming: uniqueBy(answered, ({ id }) => id).sort(
      (a, b) => (parseInstant(a.date) ?? 0) - (parseInstant(b.date) ?? 0),
    ),
    saved: mark(lists.savedEvents, 'saved'),
    past: mark(lists.historyEvents, 'attended'),
  };
}
