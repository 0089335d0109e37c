import { useEffect, useMemo, useRef, useState } from 'react';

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
import {
  buildMapFoundationRequestScopeKey,
  isFoundationCityScopeOpen,
} from '@/domain/map/data/foundationScope';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { logPersonalizedDiscoverySync } from '@/domain/ranking/feed/rankingLog';
import { personalizeDiscoveryEvents } from '@/domain/ranking/scores/memberScore';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { isValidWorldCupFeedEvent } from '@/domain/sports/worldCup/relevance';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { subscribeToRsvpRecounts } from '@/services/events/counts/rsvpRecounts';
import {
  fetchLocalMapEvents,
  fetchLocalMapSpots,
  type LocalMapScope,
  toMapSpotsQuery,
} from '@/services/map/localMapFoundation';
import { readHeldMapSpots } from '@/services/map/mapCaches';

type HeldEvents = { cityKey: string; events: DiscoveryEvent[]; stats: EventsQueryStats };
type HeldSpots = { cityKey: string; rows: WatchPlace[] };
type Outcome = { key: string; foundationEventsFailed: boolean; foundationSpotsFailed: boolean };

const NO_FAILURE = { foundationEventsFailed: false, foundationSpotsFailed: false };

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

/** Reads a scope's events and places. A failed read keeps what was held. */
function useFoundationRows(scope: LocalMapScope, isEnabled: boolean, refreshToken: number) {
  const [heldEvents, setHeldEvents] = useState<HeldEvents | null>(null);
  const [heldSpots, setHeldSpots] = useState<HeldSpots | null>(null);
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const readToken = useRef(refreshToken);
  const key = `${toRequestKey(scope)}:${refreshToken}`;

  useEffect(() => {
    if (!isEnabled) return undefined;
    const cityKey = scope.backendCityKey;
    const isForced = readToken.current !== refreshToken;
    readToken.current = refreshToken;
    let isCancelled = false;
    let hasFreshSpots = false;

    async function loadEvents() {
      const { events, loadError, sync } = await fetchLocalMapEvents(scope, isForced);
      if (!isCancelled && (events.length > 0 || !loadError)) {
        const counts = {
          returned: sync?.rawDbRows ?? null,
          withCoordinates: sync?.mappedWithCoordinates ?? null,
        };
        setHeldEvents({ cityKey, events, stats: { ...counts, queryMode: scope.area ? 'geo' : 'city' } });
      }
      if (loadError) throw new Error(loadError);
    }

    async function loadSpots() {
      const rows = await fetchLocalMapSpots(scope);
      hasFreshSpots = true;
      if (!isCancelled) setHeldSpots({ cityKey, rows });
    }

    async function showHeldSpots() {
      const rows = await readHeldMapSpots(toMapSpotsQuery(scope));
      if (!isCancelled && !hasFreshSpots && rows.length > 0) setHeldSpots({ cityKey, rows });
    }

    void Promise.allSettled([loadEvents(), loadSpots(), showHeldSpots()]).then(([events, spots]) => {
      if (isCancelled) return;
      setOutcome({
        key,
        foundationEventsFailed: events.status === 'rejected',
        foundationSpotsFailed: spots.status === 'rejected',
      });
    });
    return () => {
      isCancelled = true;
    };
  }, [scope, key, isEnabled, refreshToken]);

  useEffect(
    () =>
      subscribeToRsvpRecounts((recount) =>
        setHeldEvents((held) => held && { ...held, events: recount(held.events) }),
      ),
    [],
  );

  // Another city's rows are dropped at once, and never drawn while the new ones load.
  const ofThisCity = <Held extends { cityKey: string }>(held: Held | null) =>
    held && isFoundationCityScopeOpen(held.cityKey, scope.backendCityKey) ? held : null;
  const foundationSettled = outcome?.key === key;

  return {
    heldEvents: ofThisCity(heldEvents),
    heldSpots: ofThisCity(heldSpots),
    progress: { ...(foundationSettled ? outcome : NO_FAILURE), foundationSettled },
  };
}

/** The events and places of the city on show, in the member's order. */
export function useMapFoundation(
  scope: LocalMapScope,
  {
    isEnabled,
    refreshToken,
    weights,
  }: { isEnabled: boolean; refreshToken: number; weights: UserDiscoveryWeights },
) {
  const { heldEvents, heldSpots, progress } = useFoundationRows(scope, isEnabled, refreshToken);
  const { backendCityKey, area } = scope;
  const isWorldCupOnly = useMatchday().matchdayActive && !backendCityKey && !scope.dateWindow;
  // An area is asked for by its box, and its rows may carry any city's key.
  const inventoryKey = area ? '' : discoveryInventoryCityKey(backendCityKey);

  const events = useMemo(() => {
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

  const spots = useMemo(() => {
    const rows = heldSpots?.rows ?? [];
    const { places, ranking } = selectFoundationPlaces(
      inventoryKey ? filterDiscoverySpotsByCityKey(rows, inventoryKey) : rows,
      weights,
    );
    if (rows.length > 0)
      logPersonalizedDiscoverySync('map', rows.length, weights, ranking, 'launch_ranked_watch_places');
    return places;
  }, [heldSpots, inventoryKey, weights]);

  return { events, spots, progress, eventsQueryStats: heldEvents?.stats ?? null };
}
