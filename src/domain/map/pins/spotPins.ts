/*
 * Turns watch places into the map's spot pins. Places are filtered by lifecycle and name, and each
 * one left is located and built into a pin. Places whose position is refused drop out, and the
 * remaining pins that share an address are collapsed last.
 */
import { trimToNull, trimToUndefined } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { formatDisplayTags } from '@/domain/events/labels/displayTags';
import { joinLine } from '@/domain/events/labels/displayText';
import { sanitizeDiscoveryGeoLabel } from '@/domain/geography/geographyLabels';
import { hasPublicPinLifecycle, toVisibilityRow } from '@/domain/places/placeVisibility';
import { readWatchPlaceBrowseSameAddressMeta } from '@/domain/places/sameAddressFields';
import { resolveMapPlaceCategoryDisplayLabel } from '@/domain/places/text/placeCategoryLabel';
import { buildWatchPlaceLabelChips } from '@/domain/places/text/placeLabels';
import {
  resolveSafePlaceDisplayName,
  shouldSuppressPlaceFromProductionMap,
} from '@/domain/places/text/safePlaceNames';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { collapseSameAddressWatchSpotPins } from './groupPins';
import { type MapPin, MAX_PIN_CHIPS } from './mapPin';
import { buildStablePlacePinId } from './pinIds';
import { locateVenuePin } from './pinValidation';
import { resolveWatchPlaceSourceQuality } from './sourceQuality';

export const WATCH_SPOT_PIN_COLOR = '#10B981';

function buildSpotPin(place: WatchPlace, fallbackCityKey?: string | null): MapPin | null {
  const id = buildStablePlacePinId(place.id);
  const cityKey = trimToUndefined(place.cityKey);
  // The fallback city is used only to check the position. The pin's own `cityKey` stays undefined
  // if the place has none, so the pin doesn't claim a city that its data doesn't name.
  const position = locateVenuePin({
    id,
    type: 'watch_spot',
    title: place.name,
    lat: place.lat,
    lng: place.lng,
    cityKey: cityKey ?? fallbackCityKey,
    city: place.cityName,
  });
  // The refusal has already been logged by `locateVenuePin`.
  if (!position) return null;

  // An empty category falls back to the venue type. The result feeds the display name, the match
  // label and the vibe tags.
  const kind = place.placeCategory || place.venueType;
  // The city key stands in when the city name gives no usable label.
  const cityName = sanitizeDiscoveryGeoLabel(place.cityName) || sanitizeDiscoveryGeoLabel(cityKey);
  const vibeTags = kind ? [kind, 'watch_place'] : ['watch_place'];
  // Label chips come before the vibe tags in `chipTags`, so they are the last to be lost when the
  // list is cut to `MAX_PIN_CHIPS`. `watchPlaceLabelChips` keeps the full list.
  const labelChips = buildWatchPlaceLabelChips(place.placeLabels, place.showsAllMatches);
  // Attendance and event counts start at zero because a place alone has no event. The address
  // fields are spread last, so they would replace any field of the same name set above.
  return {
    id,
    placeId: place.id,
    venueName: resolveSafePlaceDisplayName({ name: place.name, itemId: place.id, venueType: kind }).title,
    venueType: place.venueType,
    placeCategory: place.placeCategory,
    cityName,
    cityKey,
    ...position,
    matchLabel: joinLine(cityName, resolveMapPlaceCategoryDisplayLabel(kind)),
    addressDisplay: trimToNull(place.addressDisplay),
    spotDescription: trimToNull(place.spotDescription),
    sourcePlaceId: trimToNull(place.sourcePlaceId),
    verification: trimToNull(place.verification) ?? 'none',
    verificationLevel: place.verificationLevel ?? 0,
    sourceQuality: resolveWatchPlaceSourceQuality(place),
    pinAccentHex: WATCH_SPOT_PIN_COLOR,
    goingCount: 0,
    maybeCount: 0,
    venueEventCount: 0,
    startsAt: null,
    launchRank: place.city_rank,
    vibeTags,
    chipTags: [...labelChips, ...formatDisplayTags(vibeTags)].slice(0, MAX_PIN_CHIPS),
    watchPlaceLabelChips: labelChips,
    ...readWatchPlaceBrowseSameAddressMeta(place),
  };
}

/**
 * `ignoreNameSuppression` skips the name check alone. Places without a public lifecycle are still
 * left out.
 */
export function buildWatchSpotCityMapPins(
  places: readonly WatchPlace[],
  fallbackCityKey?: string | null,
  { ignoreNameSuppression = false } = {},
): MapPin[] {
  const pins = places
    .filter((place) => hasPublicPinLifecycle(toVisibilityRow(place)))
    .filter(
      ({ id, name }) => ignoreNameSuppression || !shouldSuppressPlaceFromProductionMap({ name, itemId: id }),
    )
    .map((place) => buildSpotPin(place, fallbackCityKey));
  // Collapsing has to follow the removal of nulls, so that a group is formed only from pins with
  // an accepted position.
  return collapseSameAddressWatchSpotPins(pins.filter(isPresent));
}
