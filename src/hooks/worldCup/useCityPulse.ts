import { useMemo } from 'react';

import { DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT } from '@/domain/discovery/discoveryLimits';
import {
  buildCityPulseSummary,
  findEventsForCityPulse,
  findPlacesForCityPulse,
} from '@/domain/worldCup/tournament/cityPulse';
import { getMatchdayMatches, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { watchPartyCandidateToBrowseRow } from '@/domain/worldCup/watchPartyCandidates';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';
import { eventsOrReject } from '@/services/sports/sportsEvents';
import { fetchWatchPartyCandidates } from '@/services/worldCup/worldCupHub';
import { fetchWorldCupMatches } from '@/services/worldCup/worldCupMatches';

const MAX_EVENTS = 40;
const MAX_PLACES = DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT;

async function fetchCityPulse(cityKey: string) {
  const [matches, result, places, candidates] = await Promise.all([
    fetchWorldCupMatches(),
    fetchPublicWatchEventsForDiscovery({ surface: 'world_cup_mode', cityKey, limit: MAX_EVENTS }),
    fetchActiveWatchPlaces({ cityKey, limit: MAX_PLACES }),
    fetchWatchPartyCandidates({ cityKey, cityName: null }),
  ]);
  // Events and places in one of the city's districts count as the city's own.
  const inCity = <Item extends object>(item: Item) => ({ ...item, cityKey });
  return {
    matches,
    events: eventsOrReject(result, 'city_pulse_unavailable').map(inCity),
    places: places.map(inCity),
    suggested: candidates.map(watchPartyCandidateToBrowseRow),
    // If only some were loaded, the total is unknown.
    knowsAllEvents: (result.sync?.rawDbRows ?? 0) < MAX_EVENTS,
    knowsAllPlaces: places.length < MAX_PLACES,
  };
}

const NOTHING: Awaited<ReturnType<typeof fetchCityPulse>> = {
  matches: worldCupMatches2026,
  events: [],
  places: [],
  suggested: [],
  knowsAllEvents: false,
  knowsAllPlaces: false,
};

/** Unknown totals are 0. */
export function useCityPulse(cityKey: string) {
  const { value, isLoading, hasFailed, reload } = useScopedValue(
    `city-pulse:${cityKey}`,
    () => fetchCityPulse(cityKey),
    { isPublic: true },
  );
  const { matches, places, suggested, events: found, knowsAllEvents, knowsAllPlaces } = value ?? NOTHING;
  const events = useListedEvents(found);
  const pulse = useMemo(() => {
    return {
      summary: buildCityPulseSummary(cityKey, events, places, undefined, matches),
      events: findEventsForCityPulse(cityKey, events),
      places: [...findPlacesForCityPulse(cityKey, places, events), ...suggested],
      matches: getMatchdayMatches(undefined, matches).filter(({ hostCityKey }) => hostCityKey === cityKey),
    };
  }, [cityKey, matches, events, places, suggested]);
  return {
    ...pulse,
    eventCount: knowsAllEvents ? pulse.events.length : 0,
    placeCount: knowsAllPlaces ? pulse.places.length : 0,
    isLoading,
    hasFailed,
    reload,
  };
}
