/*
 * Builds plain summaries of what the map holds: a funnel of counts with the limits that cut them,
 * and a snapshot of the pins with the selected one. The functions only count and compare the
 * values passed in; they load nothing and leave their input unchanged.
 */
import { readNumeric } from '@/core/values/read';
import {
  DISCOVERY_MAP_GLOBAL_EVENTS_LIMIT,
  DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
  GET_EVENTS_FOR_CITY_SERVER_MAX_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import type { WatchPlace } from '@/domain/places/watchPlace';

import type { MapLayer } from '../mapLayers';
import { isEventMapPin, isWatchSpotMapPin, type MapPin } from '../pins/mapPin';

export type ViewportSummary = {
  source: 'entities_rpc' | 'verified_rpc' | 'none';
  pages: number;
  truncated: { places: boolean; events: boolean };
  totals: { places: number | null; events: number | null };
};

/**
 * Null marks a count that isn't known, which is not the same as 0.
 */
export type EventsQueryStats = {
  queryMode: 'city' | 'geo';
  returned: number | null;
  withCoordinates: number | null;
};

type FunnelInput = {
  cityKey: string | null;
  layer: MapLayer;
  eventsQuery: EventsQueryStats | null;
  eventsKept: number;
  rankedSpots: number;
  viewport: { summary: ViewportSummary; places: readonly unknown[]; events: readonly unknown[] };
  spotPool: readonly Pick<WatchPlace, 'lat' | 'lng'>[];
  eventPins: number;
  spotPins: number;
  render: { candidatePins: number; inViewport: number; rendered: number };
};

/**
 * For logs: counts the events and places at each step from the backend to the screen, to show where some were dropped.
 */
export function buildMapCoverageFunnel({
  cityKey,
  layer,
  eventsQuery,
  viewport,
  spotPool,
  render,
  ...counts
}: FunnelInput) {
  // Without a query the mode is reported as 'city' and the counts stay null, so no server cap can
  // be reported.
  const { queryMode = 'city', returned = null, withCoordinates = null } = eventsQuery ?? {};
  const { source, pages, totals, truncated } = viewport.summary;
  const requested = DISCOVERY_MAP_GLOBAL_EVENTS_LIMIT;
  // A city query is also bound by the server's own maximum, so the smaller limit applies. If the
  // limits were 500 and 200, a city query would be full at 200 rows and a geo query at 500.
  const effectiveCap =
    queryMode === 'city' ? Math.min(requested, GET_EVENTS_FOR_CITY_SERVER_MAX_LIMIT) : requested;

  // The keys end up as text in `truncated`, so renaming one changes the logged value. Reaching a
  // cap counts as truncated even when there were exactly that many rows, because the number alone
  // can't tell the two apart. A truncated list of places gets one of two reasons, depending on its
  // source.
  const reasons = {
    events_server_cap: returned !== null && returned >= effectiveCap,
    ranked_spots_display_cap: counts.rankedSpots >= DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
    viewport_places_limit: truncated.places && source === 'entities_rpc',
    viewport_verified_page_budget: truncated.places && source !== 'entities_rpc',
    viewport_events_limit: truncated.events,
    render_cap: render.rendered < render.inViewport,
  };

  // In `truncated`, flatMap turns each empty array into nothing, so just the reasons that apply
  // remain, in the order written above.
  return {
    cityKey,
    layer,
    truncated: Object.entries(reasons).flatMap(([reason, applies]) => (applies ? reason : [])),
    events: {
      queryMode,
      requested,
      effectiveCap,
      returned,
      withCoordinates,
      kept: counts.eventsKept,
      viewport: viewport.events.length,
      viewportTotal: totals.events,
      pins: counts.eventPins,
    },
    spots: {
      ranked: counts.rankedSpots,
      rankedDisplayCap: DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
      viewportVerified: viewport.places.length,
      viewportPages: pages,
      viewportSource: source,
      viewportTotal: totals.places,
      pool: spotPool.length,
      withCoordinates: spotPool.filter(
        ({ lat, lng }) => readNumeric(lat) !== null && readNumeric(lng) !== null,
      ).length,
      pins: counts.spotPins,
    },
    render,
  };
}

export function resolveMapPinSelectionState(selected: MapPin | undefined) {
  if (!selected) return { type: null, id: null };
  // Used only when the selected pin is a place, so the group flag has no effect on an event pin.
  const placeType = selected.isSameAddressGroupPin ? 'same_address_group' : 'watch_place';
  return { type: isWatchSpotMapPin(selected) ? placeType : 'event', id: selected.id };
}

export function buildMapPinCountsSnapshot(
  cityKey: string,
  cityPins: readonly MapPin[],
  renderedPins: number,
  selected?: MapPin,
) {
  // These are pins, not the places behind them: a same-address group counts once here and once
  // more under sameAddressGroups. The number of rendered pins can't be derived from this list and
  // comes from the caller.
  const spots = cityPins.filter(isWatchSpotMapPin);
  const selection = resolveMapPinSelectionState(selected);
  return {
    cityKey,
    rawWatchPlaces: spots.length,
    activeWatchPlaces: spots.length,
    eventPins: cityPins.filter(isEventMapPin).length,
    sameAddressGroups: spots.filter((pin) => pin.isSameAddressGroupPin).length,
    renderedPins,
    selectedPinType: selection.type,
    selectedPinId: selection.id,
  };
}
