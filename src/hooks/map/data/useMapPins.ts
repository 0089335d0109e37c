/*
 * Turns events and spots into the ranked pins of the map in two memoized stages. The first narrows
 * both lists by area, narrows the events by lens and composes pins from them. The second selects
 * pins by content mode, adds social signals, filters by lens and ranks. Thanks to the split, a new
 * friend count or live place reruns only the second stage.
 */
import { useMemo } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterEventsForAreaFilter, filterPlacesForAreaFilter } from '@/domain/map/areas/areaFilters';
import { applyLocalMapFootprintMinimums } from '@/domain/map/data/footprint';
import { enrichMapPins, type FriendsGoingCounts } from '@/domain/map/data/socialSignals';
import { filterEventsForMapCategory } from '@/domain/map/lenses/categoryFilters';
import { pinMatchesMapFilter, rankMapPinsForFilter } from '@/domain/map/lenses/lensFilters';
import type { TrendingPlaceSignal } from '@/domain/map/lenses/signalEvents';
import { composeCityMapPins } from '@/domain/map/pins/composeCityPins';
import { type MapFilters, selectPinsForMapContentMode } from '@/domain/map/view/mapFilters';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';

type PinSources = {
  events: DiscoveryEvent[];
  spots: WatchPlace[];
  filters: MapFilters;
  cityKey: string;
  friendsGoing: FriendsGoingCounts;
  livePlaceIds: ReadonlySet<string>;
  trending: readonly TrendingPlaceSignal[];
};

const MINIMUM_FOOTPRINT = { minEventPins: 1, minSpotPins: 1 };

export function useMapPins({
  events,
  spots,
  filters,
  cityKey,
  friendsGoing,
  livePlaceIds,
  trending,
}: PinSources) {
  const { canUseMockData: allowSyntheticEvents } = useAccountPersona();
  const { areaId, contentMode, lens } = filters;

  const composed = useMemo(() => {
    // A lens for a kind of event, such as music, must filter the events before the pins are built from them. Otherwise,
    // the pin of a venue would also count the venue's other events.
    const eventsInArea = filterEventsForAreaFilter(events, areaId);
    // The live lens is not a kind of event, so its events pass unfiltered here and the second
    // stage decides which pins match. The category is fixed to `all` because the lens has already
    // been applied to the events.
    const pool = {
      events: lens === 'live' ? eventsInArea : filterEventsForMapCategory(eventsInArea, lens),
      spots: filterPlacesForAreaFilter(spots, areaId),
      activeCategory: 'all' as const,
      cityKey,
    };
    const pins = composeCityMapPins({ ...pool, allowSyntheticEvents });
    // `events` comes after the spread so that the result carries the narrowed pool. The second
    // stage then enriches the pins from the same events that they were built from.
    return {
      ...applyLocalMapFootprintMinimums({ ...pool, ...pins, minimum: MINIMUM_FOOTPRINT }),
      events: pool.events,
    };
  }, [events, spots, areaId, lens, cityKey, allowSyntheticEvents]);

  const matchedPins = useMemo(() => {
    const pins = selectPinsForMapContentMode({
      mode: contentMode,
      venuePins: composed.spotPins,
      mixedPins: composed.cityPins,
    });
    // Enrichment must come before the filter, because `pinMatchesMapFilter` judges the enriched
    // pins. Filtering first would hide the friend, live and trending signals from it.
    const enriched = enrichMapPins(pins, { events: composed.events, friendsGoing, livePlaceIds, trending });
    return rankMapPinsForFilter(enriched.filter((pin) => pinMatchesMapFilter(pin, lens)));
  }, [composed, contentMode, lens, friendsGoing, livePlaceIds, trending]);

  return { composed, matchedPins };
}
