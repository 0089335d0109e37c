/*
 * Collects figures for checking a city's map data: places loaded, pins before and after the merge,
 * and labels or names that deserve a look. eventPins and spotPins hold the pins before the merge
 * and cityPins those after it, so the two stages can be compared.
 */
import { readNumeric } from '@/core/values/read';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { isEventMapPin, isWatchSpotMapPin, type MapPin } from '../pins/mapPin';

type QaInput = {
  cityKey: string;
  backendCityKey: string;
  watchPlacesFromDb: readonly WatchPlace[];
  localWatchPlaces: readonly WatchPlace[];
  eventPins: readonly MapPin[];
  spotPins: readonly MapPin[];
  cityPins: readonly MapPin[];
};

/**
 * Compared with trimmed names in lower case, so new entries must be written that way.
 */
const HIDDEN_VENUE_NAMES = ['h', 'miami harbor rooftop'];
const GENERAL_SOCCER = /general soccer/i;

/**
 * Either the flag or an id such as "same_address:12" or "same_address_12" makes a pin a group.
 */
const isGroupPin = ({ id, isSameAddressGroupPin }: MapPin) =>
  isSameAddressGroupPin || /^same_address[:_]/.test(id);
const hasPosition = ({ lat, lng }: WatchPlace) => readNumeric(lat) !== null && readNumeric(lng) !== null;

export function buildMapDataQaSnapshot({
  cityKey,
  backendCityKey,
  eventPins,
  spotPins,
  cityPins,
  ...places
}: QaInput) {
  // Repeats are kept, so a label on three pins counts three times. For the country bars, "Irish
  // Bar" counts but "Minibar" doesn't, because a space must come before "bar".
  const chips = spotPins.flatMap(({ watchPlaceLabelChips = [] }) => watchPlaceLabelChips);
  return {
    cityKey,
    backendCityKey,
    cityKeyMismatch: backendCityKey.trim() === 'nyc',
    watchPlacesFromDb: places.watchPlacesFromDb.length,
    localWatchPlaces: places.localWatchPlaces.length,
    activeWatchPlaces: places.localWatchPlaces.filter(hasPosition).length,
    eventPins: eventPins.length,
    spotPinsBeforeMerge: spotPins.length,
    groupedPins: spotPins.filter(isGroupPin).length,
    singleSpotPins: spotPins.filter((pin) => !isGroupPin(pin) && /^(place:|spot_)/.test(pin.id)).length,
    eventPinsRendered: cityPins.filter(isEventMapPin).length,
    watchSpotPinsRendered: cityPins.filter(isWatchSpotMapPin).length,
    finalRenderedPins: cityPins.length,
    generalSoccerLabelChipsOnMap: chips.filter((chip) => GENERAL_SOCCER.test(chip)).length,
    countryBarLabelChipsOnMap: chips.filter(
      (chip) => / bar$/i.test(chip.trim()) && !GENERAL_SOCCER.test(chip),
    ).length,
    hiddenVenueNamesOnMap: cityPins
      .map(({ venueName }) => venueName)
      .filter((name) => HIDDEN_VENUE_NAMES.includes(name.trim().toLowerCase())),
  };
}
