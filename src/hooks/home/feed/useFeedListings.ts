import { useMemo } from 'react';

import { getDayKey } from '@/core/time/calendarDays';
import { buildFeedList } from '@/domain/discovery/feed/feedView';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useHospitalityEvents } from '@/hooks/hospitality/useHospitalityEvents';

/** The city's hospitality listings as events, under the same filters and trip dates as the feed's own. */
export function useFeedListings({ anchor, filterOptions }: EventsFeedResult, ignoreTripDates: boolean) {
  const cityKey = anchor.backendCityKey;
  const { events: listings, ...load } = useHospitalityEvents(cityKey);
  const { timezone } = anchor.location;
  const { startDate, endDate } = (!ignoreTripDates && anchor.dateWindow) || {};

  const events = useMemo(() => {
    const duringTrip = listings.filter(({ startsAt }) => {
      const day = getDayKey(Date.parse(startsAt), timezone);
      return day >= (startDate ?? day) && day <= (endDate ?? day);
    });
    return buildFeedList(
      duringTrip.map((listing) => mapHospitalityEventToDiscoveryEvent(listing, { cityKey })),
      filterOptions,
    ).displayEvents;
  }, [listings, cityKey, timezone, startDate, endDate, filterOptions]);

  return { ...load, events };
}
