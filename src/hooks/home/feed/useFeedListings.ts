import { useMemo } from 'react';

import { applyHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import { filterItemsByTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useHospitalityEvents } from '@/hooks/hospitality/useHospitalityEvents';

/** The city's hospitality listings as events, under the same filters and trip dates as the feed's own. */
export function useFeedListings({ anchor, filterOptions }: EventsFeedResult, ignoreTripDates: boolean) {
  const cityKey = anchor.backendCityKey;
  const { events: listings, ...load } = useHospitalityEvents(cityKey);
  const { timezone } = anchor.location;
  const tripDates = ignoreTripDates ? null : anchor.dateWindow;

  const events = useMemo(() => {
    const all = listings.map((listing) => mapHospitalityEventToDiscoveryEvent(listing, { cityKey }));
    return applyHomeEventFilters(filterItemsByTravelDateWindow(all, tripDates, timezone), filterOptions);
  }, [listings, cityKey, timezone, tripDates, filterOptions]);

  return { ...load, events };
}
