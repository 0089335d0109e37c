import { useMemo } from 'react';

import { applyHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import { filterItemsByTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useHospitalityEvents } from '@/hooks/hospitality/useHospitalityEvents';

export function useFeedListings(feed: EventsFeedResult, ignoreTripDates: boolean) {
  const { anchor, filterOptions } = feed;
  const cityKey = anchor.backendCityKey;
  const { events: listings, ...load } = useHospitalityEvents(cityKey);
  const { timezone } = anchor.location;
  const tripDates = ignoreTripDates ? null : anchor.dateWindow;
  // Wait for the feed. Listings shown earlier would move when the events arrive, or hide that the events failed to
  // load.
  const hasAnswer =
    feed.hasLoadedInitialData && !feed.isLoading && !feed.loadError && feed.settledPresentation !== 'error';
  const isFeedReady = feed.events.length > 0 || hasAnswer;

  const events = useMemo(() => {
    if (!isFeedReady) return [];
    const all = listings.map((listing) => mapHospitalityEventToDiscoveryEvent(listing, { cityKey }));
    return applyHomeEventFilters(filterItemsByTravelDateWindow(all, tripDates, timezone), filterOptions);
  }, [isFeedReady, listings, cityKey, timezone, tripDates, filterOptions]);

  return { ...load, events };
}
