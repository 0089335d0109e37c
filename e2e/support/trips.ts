import { addDaysToDayKey, getCalendarDayKey } from '@/core/time/calendarDays';

import type { MemberTraits } from './members';

/** The date in New York and Miami, some days from today. */
export const inDays = (days: number) =>
  addDaysToDayKey(getCalendarDayKey(Date.now(), 'America/New_York'), days);

export const tripToMiami = (from: number, until: number): MemberTraits => ({
  passport: {
    travel_mode_enabled: true,
    travel_city: 'Miami',
    travel_city_key: 'miami',
    travel_start_date: inDays(from),
    travel_until: inDays(until),
  },
});
