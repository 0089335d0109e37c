import { trimToNull } from '@/core/text/trim';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveMapPlaceCategoryDisplayLabel } from '@/domain/places/text/placeCategoryLabel';
import {
  isTrustedPlaceDisplayName,
  resolveGenericPlaceTitleByCategory,
  resolveSafePlaceDisplayName,
} from '@/domain/places/text/safePlaceNames';
import { renderMatchdayUserCopy } from '@/domain/sports/reviewSafe/gates';

import type { MapPin } from '../pins/mapPin';
import { isRealProductionMapEvent, resolveProductionEventTitle } from '../pins/productionPins';

type MapPlace = {
  addressDisplay?: string | null;
  cityName?: string | null;
  placeCategory?: string | null;
  venueType?: string | null;
};

const ZIP_OR_STATE_CODE = /\b\d{5}(-\d{4})?\b|^[A-Z]{2}$/;

function pickNeighborhoodPart(parts: string[]): string | undefined {
  if (parts.length > 2) return parts.at(-2);
  const [first = '', second] = parts;
  return second && !/^\d/.test(first) ? first : second;
}

export function resolveMapPlaceNeighborhood({ addressDisplay, cityName }: MapPlace): string | null {
  const address = trimToNull(addressDisplay);
  if (!address) return null;

  const candidate = pickNeighborhoodPart(address.split(',').flatMap((part) => part.trim() || []));
  return candidate && !ZIP_OR_STATE_CODE.test(candidate) ? candidate : trimToNull(cityName);
}

export function resolveMapPlaceCategoryLine(place: MapPlace | string): string | null {
  if (typeof place === 'string') return resolveMapPlaceCategoryDisplayLabel(place);
  return (
    resolveMapPlaceCategoryDisplayLabel(place.placeCategory) ??
    resolveMapPlaceCategoryDisplayLabel(place.venueType)
  );
}

export function resolveMapPlaceLocationLine(place: MapPlace): string | null {
  const neighborhood = resolveMapPlaceNeighborhood(place);
  const city = trimToNull(place.cityName);
  return neighborhood?.toLowerCase() === city?.toLowerCase() ? neighborhood : joinLine(neighborhood, city);
}

export function resolveMapPlaceCardTitle(pin: MapPin): string {
  const groupTitle = pin.isSameAddressGroupPin ? trimToNull(pin.groupDisplayTitle) : null;
  if (groupTitle && isTrustedPlaceDisplayName(groupTitle)) {
    return renderMatchdayUserCopy(groupTitle);
  }

  const itemId = pin.placeId || pin.id;
  const { title } = resolveSafePlaceDisplayName({ name: pin.venueName, itemId, venueType: pin.venueType });
  return renderMatchdayUserCopy(title);
}

export function resolveMapEventCardTitle(event: DiscoveryEvent, pin?: MapPin | null): string | null {
  if (!isRealProductionMapEvent(event)) return null;

  const title = resolveProductionEventTitle(event);
  if (title) return title;

  return pin && isTrustedPlaceDisplayName(pin.venueName)
    ? renderMatchdayUserCopy(pin.venueName)
    : resolveGenericPlaceTitleByCategory({ venueType: pin?.venueType, eventCategory: event.category });
}
