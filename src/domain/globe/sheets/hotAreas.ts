/*
 * Groups a city's events and watch spots into neighbourhoods, scores each one and decides which
 * are worth showing. `resolveKeywordArea` derives the area from text, so events and spots need no
 * area id of their own. `buildHotAreasForCity` gives the ranked areas, and
 * `filterMeaningfulHotAreas` then removes those that merely stand for the whole city. An area's id
 * later leads back to its events, its spots and a map region.
 */
import { t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { eitherContains } from '@/core/text/words';
import { currentTime } from '@/core/time/clock';
import { groupBy, sortByDescending, sumBy, unique } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type CityCluster, type HotArea, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';
import { type MapRegion, zoomToRegionCenter } from '@/domain/map/mapGeometry';
import type { WatchPlace } from '@/domain/places/watchPlace';
import {
  calculateAreaPulseScore,
  formatPulseLabel,
  pulseScoreToLabel,
  readEventPulseValue,
  startsWithinPulseWindow,
} from '@/domain/pulse/pulseLabels';

import { meanPosition } from '../clusters/cityClusters';
import { filterDiscoveryEventsByCityKey, filterDiscoverySpotsByCityKey } from '../clusters/regionInventory';
import { isCatchAllArea, keywordAreaDisplayName, resolveKeywordArea } from './keywordAreas';

type Inventory = { events: DiscoveryEvent[]; spots: WatchPlace[]; nowMs?: number };

const DEFAULT_LIMIT = 5;
const AREA_ZOOM = 13;
const MEANINGFUL_SCORE = 20;
const WHOLE_METRO_NAMES = new Set(['metro area', 'other metro', 'other-metro', 'bay area']);

/**
 * A missing `nowMs` is filled in here, separately for each area, so pass it if the areas must be
 * scored at the same instant. `topVenueScores` gets one value per event, so two events at one
 * venue give two values.
 */
function scoreArea(id: string, { events, spots, nowMs = currentTime() }: Inventory): HotArea {
  const pulseScore = calculateAreaPulseScore({
    topVenueScores: events.map((event) => readEventPulseValue(event, nowMs)),
    checkinVelocity: sumBy(events, ({ hereNowCount = 0 }) => hereNowCount),
    rsvpVelocity: sumBy(events, ({ goingCount }) => goingCount),
    eventsStartingSoon: events.filter(({ startTime }) =>
      startsWithinPulseWindow(Date.parse(startTime), nowMs),
    ).length,
    supplySpotCount: spots.length,
    supplyEventCount: events.length,
  });
  return {
    id,
    name: keywordAreaDisplayName(id),
    pulseScore,
    pulseLabel: pulseScoreToLabel(pulseScore),
    eventCount: events.length,
    spotCount: spots.length,
  };
}

export function buildHotAreasForCity({
  cityKey,
  limit = DEFAULT_LIMIT,
  nowMs,
  ...inventory
}: Inventory & { cityKey: string; limit?: number }): HotArea[] {
  if (!cityKey.trim()) return [];
  const events = groupBy(
    filterDiscoveryEventsByCityKey(inventory.events, cityKey),
    ({ venue: { location } }) =>
      resolveKeywordArea(cityKey, { address: location.address, cityName: location.city }),
  );
  const spots = groupBy(
    filterDiscoverySpotsByCityKey(inventory.spots, cityKey),
    ({ addressDisplay, cityName }) => resolveKeywordArea(cityKey, { address: addressDisplay, cityName }),
  );
  // The ids come from the groups themselves, so each area has at least one event or spot. An area
  // with spots only gets an empty list of events, and the reverse.
  const areas = unique([...events.keys(), ...spots.keys()]).map((id) =>
    scoreArea(id, { events: events.get(id) ?? [], spots: spots.get(id) ?? [], nowMs }),
  );
  // Equal scores are ordered by event count. The limit applies before `filterMeaningfulHotAreas`
  // can remove anything, so a section may show fewer areas than the limit.
  return sortByDescending(
    areas,
    ({ pulseScore }) => pulseScore,
    ({ eventCount }) => eventCount,
  ).slice(0, limit);
}

export function attachHotAreasToClusters({
  clusters,
  ...inventory
}: Inventory & { clusters: readonly CityCluster[] }) {
  return clusters.map((cluster): CityCluster => {
    const hotAreas = buildHotAreasForCity({ ...inventory, cityKey: resolveClusterCityKey(cluster) });
    // Without any areas the same cluster object is returned, including any `hotAreas` it already
    // had.
    return hotAreas.length > 0 ? { ...cluster, hotAreas } : cluster;
  });
}

/** Unlike `buildHotAreasForCity`, this also looks for the area in the event's title and the venue's name. */
export function filterEventsForHotArea(events: readonly DiscoveryEvent[], areaId: string): DiscoveryEvent[] {
  return events.filter(({ cityKey, title, venue: { name, location } }) => {
    // `resolveKeywordArea` searches only the text it is given, so the title and the venue's name
    // are put in front of the address.
    const address = `${title} ${name} ${location.address}`;
    return resolveKeywordArea(cityKey, { address, cityName: location.city }) === areaId;
  });
}

/**
 * Searches the place's name too, whereas the counts in a `HotArea` come from addresses and city
 * names alone. The length of this list can therefore differ from `spotCount`.
 */
export function filterWatchPlacesForHotArea(places: readonly WatchPlace[], areaId: string): WatchPlace[] {
  return places.filter(
    ({ cityKey, name, addressDisplay, cityName }) =>
      resolveKeywordArea(cityKey, { address: `${name} ${addressDisplay ?? ''}`, cityName }) === areaId,
  );
}

/**
 * Centres the map on the mean position of the area's events and spots, found with the same two
 * filters as the lists. Returns null if there is no mean position.
 */
export function resolveHotAreaRegion(areaId: string, { events, spots }: Inventory): MapRegion | null {
  const middle = meanPosition(
    filterEventsForHotArea(events, areaId),
    filterWatchPlacesForHotArea(spots, areaId),
  );
  return middle ? zoomToRegionCenter(middle.lat, middle.lng, AREA_ZOOM) : null;
}

export function formatAreaPulseLine({ name, pulseLabel }: HotArea): string {
  return t('map.citySheet.areaPulse', { name, pulse: formatPulseLabel(pulseLabel) });
}

/**
 * Rejects names for a whole metro, the catch-all area and an area with the city's own name.
 * Without a city name, the last check excludes only blank names.
 */
function isPartOfCity({ id, name }: HotArea, cityName: string | undefined): boolean {
  return (
    !WHOLE_METRO_NAMES.has(trimToLowerCase(name)) &&
    !isCatchAllArea(id) &&
    trimToLowerCase(name) !== trimToLowerCase(cityName)
  );
}

function isMeaningful(area: HotArea, cityName: string | undefined): boolean {
  const [name, city] = [trimToLowerCase(area.name), trimToLowerCase(cityName)];
  if (!name || !isPartOfCity(area, cityName)) return false;
  const resemblesCity = eitherContains(name, city);
  // One event or spot is enough. An area without either needs a score of 20 and a name unlike the
  // city's: in Miami, an empty "Miami Beach" fails even with a score of 25, but passes with one
  // spot.
  return area.eventCount + area.spotCount > 0 || (!resemblesCity && area.pulseScore >= MEANINGFUL_SCORE);
}

export function shouldShowHotAreasSection(areas: readonly HotArea[], cityName?: string): boolean {
  return areas.some((area) => isMeaningful(area, cityName));
}

/**
 * One meaningful area opens the section. The list then uses the weaker test `isPartOfCity`, so
 * areas that wouldn't open it alone are shown as well.
 */
export function filterMeaningfulHotAreas(areas: readonly HotArea[], cityName?: string): HotArea[] {
  return shouldShowHotAreasSection(areas, cityName)
    ? areas.filter((area) => isPartOfCity(area, cityName))
    : [];
}
