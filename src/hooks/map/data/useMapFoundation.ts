/*
 * Loads the events and spots for the map's scope and prepares them for the pins. Both reads share
 * one request key, so a new member, city, area or date window applies to them together. The rows
 * stay unfiltered in the reads, and memos derive the shown lists from them by city and by the
 * member's weights. Recounts of RSVPs edit the held events, so the lists follow without a new
 * request.
 */
import { useCallback, useEffect, useMemo } from 'react';

import { hashDiscoveryBbox } from '@/core/cache/cacheKeys';
import { partitionPastEvents } from '@/domain/discovery/pipelineStats';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { discoveryInventoryCityKey } from '@/domain/geography/scope/inventoryCity';
import {
  filterDiscoveryEventsByCityKey,
  filterDiscoverySpotsByCityKey,
} from '@/domain/globe/clusters/regionInventory';
import type { EventsQueryStats } from '@/domain/map/data/coverageFunnel';
import { selectFoundationPlaces } from '@/domain/map/data/foundationPlaces';
import { buildMapFoundationRequestScopeKey } from '@/domain/map/data/foundationScope';
import { logPersonalizedDiscoverySync } from '@/domain/ranking/feed/rankingLog';
import { personalizeDiscoveryEvents } from '@/domain/ranking/scores/memberScore';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { isValidWorldCupFeedEvent } from '@/domain/worldCup/tournament/relevance';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { subscribeToRsvpRecounts } from '@/services/events/counts/rsvpRecounts';
import {
  fetchLocalMapEvents,
  fetchLocalMapSpots,
  type LocalMapScope,
  toMapSpotsQuery,
} from '@/services/map/localMapFoundation';
import { readLastKnownMapSpots } from '@/services/map/mapCaches';

type FoundationEvents = { events: DiscoveryEvent[]; stats: EventsQueryStats; hasFailed: boolean };

/**
 * Two scopes with the same key share one answer, so a field that changes the requested rows must
 * be part of it. `cityName` is left out. Without an area the hash is null or undefined, and
 * without a date window the spread adds nothing.
 */
function toRequestKey({ userId, backendCityKey, location, area, dateWindow }: LocalMapScope): string {
  const geoHash = area && hashDiscoveryBbox(area.bbox);
  return buildMapFoundationRequestScopeKey({
    viewerId: userId,
    backendCityKey,
    cityKey: location.cityKey,
    geoHash,
    ...dateWindow,
  });
}

async function readEvents(scope: LocalMapScope, isReload: boolean): Promise<FoundationEvents> {
  const { events, loadError, sync } = await fetchLocalMapEvents(scope, isReload);
  // An error throws only when no rows came with it. With 40 events and an error, the 40 are
  // returned and `hasFailed` is true. With 0 events and an error, the read itself fails.
  if (loadError && events.length === 0) throw new Error(loadError);
  // Null means that the sync gave no count. A real count of 0 is kept, because `??` replaces only
  // null and undefined.
  const stats: EventsQueryStats = {
    returned: sync?.rawDbRows ?? null,
    withCoordinates: sync?.mappedWithCoordinates ?? null,
    queryMode: scope.area ? 'geo' : 'city',
  };
  return { events, stats, hasFailed: Boolean(loadError) };
}

async function readDeviceSpots(scope: LocalMapScope) {
  const spots = await readLastKnownMapSpots(toMapSpotsQuery(scope));
  // An empty device copy becomes null, which keeps "nothing stored" apart from a list of spots.
  return spots.length > 0 ? spots : null;
}

export function useMapFoundation(
  scope: LocalMapScope,
  { isEnabled, weights }: { isEnabled: boolean; weights: UserDiscoveryWeights },
) {
  const { backendCityKey, area } = scope;
  const key = toRequestKey(scope);
  // While a new city loads, never show the previous city's rows.
  const options = { isInView: isEnabled, keepWithin: discoveryInventoryCityKey(backendCityKey) };
  const eventsRead = useScopedValue(key, ({ isReload }) => readEvents(scope, isReload), options);
  const spotsRead = useScopedValue(key, () => fetchLocalMapSpots(scope), {
    ...options,
    // Only the spots get a device copy to start from. The events have none.
    readCopy: () => readDeviceSpots(scope),
  });

  const { change } = eventsRead;
  // The recount is applied to the unfiltered held rows, so it also survives a later change of
  // weights or filters. The effect depends on `change` alone, so that other updates of the read
  // don't renew the subscription.
  useEffect(
    () => subscribeToRsvpRecounts((recount) => change((held) => ({ ...held, events: recount(held.events) }))),
    [change],
  );

  const { reload: reloadEvents } = eventsRead;
  const { reload: reloadSpots } = spotsRead;
  // This is the flag inside a partial answer, not `eventsRead.hasFailed`, which tells that the
  // read itself failed. It keeps asking for the missing rows while the partial ones are shown.
  useRetryWhileFailed(eventsRead.value?.hasFailed === true, reloadEvents);
  const refresh = useCallback(() => {
    void reloadEvents();
    void reloadSpots();
  }, [reloadEvents, reloadSpots]);

  // The limit to World Cup events applies on a matchday without a chosen city or trip dates.
  // Choosing either one lifts it.
  const isWorldCupOnly = useMatchday().matchdayActive && !backendCityKey && !scope.dateWindow;
  // An area is requested by its bounding box, so its rows may belong to any city. Don't filter them by city.
  const inventoryKey = area ? '' : discoveryInventoryCityKey(backendCityKey);

  const heldEvents = eventsRead.value;
  const events = useMemo(() => {
    // Rows are dropped by city, then by time, then by the World Cup limit, and ranked last, so the
    // ranking sees just the rows that remain. The log below still counts the rows before these
    // filters.
    const rows = heldEvents?.events ?? [];
    const { kept } = partitionPastEvents(
      inventoryKey ? filterDiscoveryEventsByCityKey(rows, inventoryKey) : rows,
    );
    const current = kept.filter((event) => !isWorldCupOnly || isValidWorldCupFeedEvent(event));
    const ranking = personalizeDiscoveryEvents(current, weights);
    if (rows.length > 0)
      logPersonalizedDiscoverySync('map_events', rows.length, weights, ranking, 'watch_events');
    return ranking.items;
  }, [heldEvents, inventoryKey, isWorldCupOnly, weights]);

  const heldSpots = spotsRead.value;
  const spots = useMemo(() => {
    const rows = heldSpots ?? [];
    const { places, ranking } = selectFoundationPlaces(
      inventoryKey ? filterDiscoverySpotsByCityKey(rows, inventoryKey) : rows,
      weights,
    );
    if (rows.length > 0)
      logPersonalizedDiscoverySync('map', rows.length, weights, ranking, 'launch_ranked_watch_places');
    return places;
  }, [heldSpots, inventoryKey, weights]);

  // Failures are held back until both reads have finished. If the events fail while the spots are
  // still loading, `foundationEventsFailed` stays false until the spots are done.
  const foundationSettled = !eventsRead.isLoading && !spotsRead.isLoading;
  const progress = {
    foundationSettled,
    foundationEventsFailed: foundationSettled && (eventsRead.hasFailed || heldEvents?.hasFailed === true),
    foundationSpotsFailed: foundationSettled && spotsRead.hasFailed,
  };
  return { events, spots, progress, eventsQueryStats: heldEvents?.stats ?? null, refresh };
}
