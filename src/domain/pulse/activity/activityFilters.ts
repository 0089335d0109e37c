/*
 * Defines the activity filters and applies one of them together with a text search; an activity
 * must pass both. The filter type comes from the list, so the compiler demands a test in `KEEPS`
 * for each id.
 */
import { foldText } from '@/core/text/fold';

import type { PulseRsvpActivityItem } from './activityTypes';

type Activity = PulseRsvpActivityItem;

export const RSVP_ACTIVITY_FILTERS = [
  { id: 'all', labelKey: 'pulse.rsvpActivity.filters.all' },
  { id: 'going', labelKey: 'pulse.rsvpActivity.filters.going' },
  { id: 'interested', labelKey: 'pulse.rsvpActivity.filters.interested' },
  { id: 'check_in', labelKey: 'pulse.rsvpActivity.filters.checkIn' },
] as const;

export type RsvpActivityFilter = (typeof RSVP_ACTIVITY_FILTERS)[number]['id'];

const KEEPS: Record<RsvpActivityFilter, (activity: Activity) => boolean> = {
  all: () => true,
  going: ({ rsvpStatus }) => rsvpStatus === 'going',
  // The status behind this filter is called `maybe`.
  interested: ({ rsvpStatus }) => rsvpStatus === 'maybe',
  // A check-in with status `going` also passes the `going` filter.
  check_in: ({ activityType }) => activityType === 'check_in',
};

export function filterRsvpActivities(
  activities: readonly Activity[],
  filter: RsvpActivityFilter,
  search: string,
) {
  const query = foldText(search.trim());
  return activities.filter(
    (activity) => KEEPS[filter](activity) && foldText(activity.activityText).includes(query),
  );
}
