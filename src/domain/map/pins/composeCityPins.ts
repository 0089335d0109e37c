import { trimToNull } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { discoveryInventoryCityKey } from '@/domain/geography/scope/inventoryCity';
import { normalizeVenueName } from '@/domain/places/eventPlaceMatch';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { filterEventsForMapCategory, filterWatchPlacesForMapCategory } from '../lenses/categoryFilters';
import { buildEventCityMapPins } from './eventPins';
import type { MapPin } from './mapPin';
import { logMapEventPinPipeline } from './pinLog';
import { filterLaunchQualityWatchPlaces, filterProductionMapEvents } from './productionPins';
import { buildWatchSpotCityMapPins } from './spotPins';
import { detectSyntheticVerticalLinePinIds, filterProductionMapPinCoordinates } from './syntheticLines';

export interface CityMapPins {
  eventPins: MapPin[];
  /** Includes the places that are already shown by an event pin. */
  spotPins: MapPin[];
  cityPins: MapPin[];
}

export interface CityMapPinInput {
  events: readonly DiscoveryEvent[];
  spots: readonly WatchPlace[];
  activeCategory: string;
  cityKey?: string | null;
  allowSyntheticEvents?: boolean;
  now?: Date;
}

interface CityMapPinDedupeIndex {
  placeIds: ReadonlySet<string>;
  coordinateNames: ReadonlySet<string>;
}

function toCoordinateName({ lat, lng, venueName }: MapPin): string {
  return `${lat.toFixed(4)},${lng.toFixed(4)}|${normalizeVenueName(venueName)}`;
}

export function buildCityMapPinDedupeIndex(pins: readonly MapPin[]): CityMapPinDedupeIndex {
  return {
    placeIds: new Set(pins.map(({ placeId }) => placeId)),
    coordinateNames: new Set(pins.map(toCoordinateName)),
  };
}

export function shouldSkipSpotPin(pin: MapPin, index: CityMapPinDedupeIndex): boolean {
  return index.placeIds.has(pin.placeId) || index.coordinateNames.has(toCoordinateName(pin));
}

export function mergeEventAndSpotCityPins(
  eventPins: readonly MapPin[],
  spotPins: readonly MapPin[],
): MapPin[] {
  const index = buildCityMapPinDedupeIndex(eventPins);
  // An event at the main venue of an address represents all venues there.
  const groups = new Map(
    spotPins.filter((pin) => pin.isSameAddressGroupPin).map((pin) => [pin.placeId, pin.sameAddressMembers]),
  );
  const drawnEventPins = eventPins.map((pin) => {
    const sameAddressMembers = groups.get(pin.placeId);
    return sameAddressMembers ? { ...pin, sameAddressMembers } : pin;
  });
  return [...drawnEventPins, ...spotPins.filter((pin) => !shouldSkipSpotPin(pin, index))];
}

function joinPins(eventPins: MapPin[], spotPins: MapPin[]): CityMapPins {
  return { eventPins, spotPins, cityPins: mergeEventAndSpotCityPins(eventPins, spotPins) };
}

export function finalizeCityMapPins(eventPins: MapPin[], spotPins: MapPin[]): CityMapPins {
  const pins = joinPins(
    filterProductionMapPinCoordinates(eventPins),
    filterProductionMapPinCoordinates(spotPins),
  );

  // Pins on a vertical line are faulty data. Check for them again, because a line may appear only when both kinds of
  // pins are combined.
  const onLine = detectSyntheticVerticalLinePinIds(pins.cityPins);
  if (onLine.size === 0) return pins;
  const isOffLine = ({ id }: MapPin) => !onLine.has(id);
  return joinPins(pins.eventPins.filter(isOffLine), pins.spotPins.filter(isOffLine));
}

export function composeCityMapPins(input: CityMapPinInput): CityMapPins {
  const { activeCategory, now = currentDate() } = input;
  const realEvents = filterProductionMapEvents(input.events, { allowSynthetic: input.allowSyntheticEvents });
  const events = filterEventsForMapCategory(realEvents, activeCategory, now);
  const spots = filterWatchPlacesForMapCategory(input.spots, activeCategory);
  const cityKey = discoveryInventoryCityKey(
    trimToNull(input.cityKey) ?? spots.find((spot) => spot.cityKey)?.cityKey,
  );

  const eventPins = buildEventCityMapPins(events, cityKey, now);
  const spotPins = buildWatchSpotCityMapPins(filterLaunchQualityWatchPlaces(spots), cityKey);
  logMapEventPinPipeline({
    rawEvents: input.events.length,
    events,
    finalEventPins: eventPins.length,
    activeCategory,
    now,
  });
  return finalizeCityMapPins(eventPins, spotPins);
}
