/*
 * Decides which keys to search for a city's curated lists, and whether an event belongs to a
 * chosen neighbourhood. Place names arrive in several spellings, so keys are compared in a reduced
 * form and looked up in the registry of market areas. Matching rejects contradictions between
 * borough, city and region, while some missing details are tolerated. An event id is selected only
 * if it is allowed, has reviewed evidence for its location and matches the neighbourhood.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { unique } from '@/core/values/lists';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import { LOCATION_ALIASES, type LocationAlias } from '@/domain/geography/markets/locationAliases';
import { getMarketAreaByKey, type MarketArea } from '@/domain/geography/markets/marketAreas';

import { cityKeysForCuratedListDiscovery } from './curatedCityKeys';

export type CuratedNeighborhoodScope = Partial<
  Record<'localityId' | 'boroughId' | 'neighborhoodId' | 'regionCode' | 'metroCityKey', MaybeText>
>;
export type CuratedEventLocality = Record<
  'boroughKey' | 'cityKey' | 'neighborhoodKey' | 'regionCode',
  MaybeText
>;
export type NeighborhoodEvidence = Record<
  'watchPlaceId' | 'neighborhoodKey' | 'locationSource',
  MaybeText
> & {
  locationConfidence: number | null;
};

/**
 * Two alias keys with the same identity are treated as spellings of one place.
 */
const identityOf = ({ metroKey, state, type, displayName }: LocationAlias) =>
  [metroKey, state, type, displayName.trim().toLowerCase()].join('|');

/** The keys under which a city's verified lists are stored. For an area within a metro, only the keys of that area. */
export function cityKeysForVerifiedCuratedDiscovery(cityKey: MaybeText): string[] {
  const key = cityKey?.trim().toLowerCase();
  if (!key) return [];
  const { localAreaKey, metroKey } = resolveLocalArea({ cityKey: key });
  // A whole metro, or a city outside any metro, uses the wider discovery keys.
  if (!metroKey || localAreaKey === metroKey) return cityKeysForCuratedListDiscovery(key);

  const own = LOCATION_ALIASES.get(localAreaKey);
  const spellings = [...LOCATION_ALIASES]
    .filter(([, alias]) => own && identityOf(alias) === identityOf(own))
    .map(([aliasKey]) => aliasKey);
  // The requested key is added only if the backend resolves it to this same area. Otherwise it
  // could bring in lists from a wider place.
  return unique([localAreaKey, ...spellings, ...(resolveBackendCityKey(key) === localAreaKey ? [key] : [])]);
}

export function normalizeCuratedGeographyKey(key: MaybeText): string {
  // "Staten_Island" and "staten-island" both become "statenisland". Null becomes an empty string,
  // so two missing keys compare as equal. Check that one side is present before you rely on a
  // match.
  return (key ?? '').toLowerCase().replace(/[^a-z0-9]/g, '');
}

const sameKey = (a: MaybeText, b: MaybeText) =>
  normalizeCuratedGeographyKey(a) === normalizeCuratedGeographyKey(b);
/**
 * "bedford-stuyvesant" and "bed-stuyvesant" both become "bedstuy".
 */
const aliasForm = (key: MaybeText) =>
  normalizeCuratedGeographyKey(key).replace(/^bed(?:ford)?stuyvesant$/, 'bedstuy');
const isNeighborhood = (area: MarketArea | null): area is MarketArea =>
  area !== null && area.areaKey !== area.cityKey;
/**
 * A region that is missing on either side counts as agreement. Only two different codes conflict.
 */
const regionsAgree = ({ regionCode }: MarketArea, ...others: MaybeText[]) =>
  others.every((other) => !regionCode || !other?.trim() || sameKey(other, regionCode));

export function curatedEventMatchesNeighborhood(
  event: CuratedEventLocality,
  scope: CuratedNeighborhoodScope,
): boolean {
  const locality = scope.localityId ?? scope.boroughId;
  if (!locality || !scope.neighborhoodId || !event.neighborhoodKey) return false;
  // A borough that is known and different settles the matter. A missing one leaves it to the later
  // checks.
  if (event.boroughKey && !sameKey(event.boroughKey, locality)) return false;

  const area =
    getMarketAreaByKey(scope.neighborhoodId) ?? getMarketAreaByKey(`${scope.neighborhoodId}-${locality}`);
  if (
    !isNeighborhood(area) ||
    !sameKey(area.cityKey, locality) ||
    !regionsAgree(area, scope.regionCode, event.regionCode)
  )
    return false;

  const eventArea = getMarketAreaByKey(event.neighborhoodKey);
  // When the event's key isn't a neighbourhood in the registry, its spelling is compared instead.
  // The borough or city must then match too, because other places can have a neighbourhood of the
  // same name.
  if (!isNeighborhood(eventArea)) {
    return (
      (sameKey(event.boroughKey, locality) || sameKey(event.cityKey, locality)) &&
      aliasForm(event.neighborhoodKey) === aliasForm(scope.neighborhoodId)
    );
  }
  if (eventArea.areaKey !== area.areaKey) return false;
  const city = getMarketAreaByKey(event.cityKey);
  // An event stored under a whole metro, or under a city the registry doesn't know, can still
  // match. A different city within the metro can't.
  return (
    !city ||
    ((city.areaKey === city.metroKey || sameKey(city.cityKey, locality)) &&
      regionsAgree(area, city.regionCode))
  );
}

/** Always false: no source of locations has been checked against neighbourhood boundaries yet. */
export function hasReviewedPhysicalNeighborhoodEvidence(_evidence: NeighborhoodEvidence): boolean {
  return false;
}

export function selectVerifiedNeighborhoodEventIds(
  events: readonly (CuratedEventLocality & NeighborhoodEvidence & { eventId: string })[],
  allowedIds: readonly string[],
  scope: CuratedNeighborhoodScope,
): string[] {
  const verified = events.filter(
    (event) =>
      allowedIds.includes(event.eventId) &&
      hasReviewedPhysicalNeighborhoodEvidence(event) &&
      curatedEventMatchesNeighborhood(event, scope),
  );
  return unique(verified.map(({ eventId }) => eventId));
}
