import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { collapseWhitespace } from '@/core/text/trim';

import { isJunkWatchPlaceName } from '../placeVisibility';
import { resolveCanonicalVenueType } from '../venueTypes';
import { resolveMapPlaceCategoryDisplayLabel } from './placeCategoryLabel';
import { isGenericPlaceName, isSuspiciousGeneratedName } from './placeNameSafety';

interface PlaceKind {
  venueType?: MaybeText;
  eventCategory?: MaybeText;
}

interface NamedPlace extends PlaceKind {
  name: MaybeText;
  itemId?: MaybeText;
}

/** Less strict than the rule for junk names: a concert at "MSG" keeps its venue's name. */
export function isTrustedPlaceDisplayName(value: MaybeText): boolean {
  const name = collapseWhitespace(value ?? '');
  return (
    name.length >= 2 &&
    /[\p{L}\p{N}]/u.test(name) &&
    !isGenericPlaceName(name) &&
    !isSuspiciousGeneratedName(name)
  );
}

export function resolveGenericPlaceTitleByCategory({ venueType, eventCategory }: PlaceKind): string {
  return (
    resolveMapPlaceCategoryDisplayLabel(resolveCanonicalVenueType(venueType), eventCategory) ??
    t('entityProfile.venueType.venue')
  );
}

export function resolveSafePlaceDisplayName(place: NamedPlace): { title: string } {
  const name = collapseWhitespace(place.name ?? '');
  const isSafe = name !== place.itemId && isTrustedPlaceDisplayName(name);
  return { title: isSafe ? name : resolveGenericPlaceTitleByCategory(place) };
}

/** A place's pin shows only its name, so the map usually leaves out a place without a real name. */
export function shouldSuppressPlaceFromProductionMap({ name, itemId }: NamedPlace): boolean {
  return name === itemId || isJunkWatchPlaceName(name) || !isTrustedPlaceDisplayName(name);
}
