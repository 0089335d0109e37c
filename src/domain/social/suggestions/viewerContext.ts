/*
 * Works out which city market and which teams count for a viewer when other members are suggested.
 * Cities are compared by market rather than by name, through resolveSuggestionMarketKey, so
 * different keys of one area match. The search terms go the other way and expand the viewer's city
 * key into names that can be looked up.
 */
import { trimToNull } from '@/core/text/trim';
import { capitalizeWords } from '@/core/text/words';
import { isPresent, unique } from '@/core/values/lists';
import {
  listAliasKeysForBackendCityKey,
  resolveDiscoveryQueryCityKeys,
} from '@/domain/geography/backendCityKeys';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { filterInternalProfileValue } from '@/domain/profile/display/profileLabels';
import { resolveSuggestionMarketKey } from '@/domain/sports/catalogs/localProTeams';

import type { SuggestedUserViewerContext } from './suggestion';

const MAX_MARKET_SEARCH_TERMS = 12;
const MEXICO_CITY_NAMES = ['Ciudad de México', 'CDMX', 'Mexico City', 'México D.F.'];

export function normalizeSuggestedTeamCode(code: string): string {
  return code.trim().toUpperCase();
}

export function buildViewerTeamCodeSet(teamCodes: readonly string[]): Set<string> {
  return new Set(teamCodes.filter(filterInternalProfileValue).map(normalizeSuggestedTeamCode));
}

/**
 * Gives equal strings for viewers whose listed fields are equal. The team codes are sorted because
 * a set keeps insertion order, which must not change the result. Followed and blocked ids are left
 * out by the parameter type, so a change to them doesn't alter the signature.
 */
export function suggestedUserEligibilitySignature(
  viewer: Omit<SuggestedUserViewerContext, 'followedUserIds' | 'blockedUserIds'>,
): string {
  return JSON.stringify([
    viewer.viewerBackendCityKey,
    viewer.viewerCityName,
    viewer.travelModeDiscoveryActive,
    viewer.viewerPersona,
    viewer.contactsOptedIn,
    [...viewer.viewerTeamCodes].sort(),
  ]);
}

export function isSuggestedUserInActiveMarket(
  { city }: { city: string | null },
  { viewerBackendCityKey }: SuggestedUserViewerContext,
): boolean {
  const { backendCityKey } = resolveDiscoveryQueryCityKeys({ cityName: city });
  // A missing city on either side means no match, so two unknown cities don't count as the same
  // market.
  if (!viewerBackendCityKey || !backendCityKey) return false;
  return (
    resolveSuggestionMarketKey(backendCityKey, city) === resolveSuggestionMarketKey(viewerBackendCityKey)
  );
}

function labelCityKey(key: string): string {
  return getSupportedCity(key)?.label ?? capitalizeWords(key, /[-_]/);
}

/** The city names that members in the viewer's market may have entered. */
export function buildSuggestedUserMarketSearchTerms({
  viewerBackendCityKey: cityKey,
  viewerCityName: cityName,
}: SuggestedUserViewerContext): string[] {
  if (!cityKey) return [];
  const { queryCityKeys } = resolveDiscoveryLocationScope({ cityKey, cityName });
  // The order decides what survives the cut to twelve terms: the viewer's own city name comes
  // first, the names derived from keys last. For "Chicago, IL", both the full text and "Chicago"
  // are included.
  const terms = [
    cityName,
    cityName?.split(',')[0],
    ...(cityKey === 'mexico-city' ? MEXICO_CITY_NAMES : []),
    ...[...queryCityKeys, ...listAliasKeysForBackendCityKey(cityKey)].map(labelCityKey),
  ];
  // Trimming comes before removing duplicates, so terms that differ only in outer spaces count
  // once.
  return unique(terms.map(trimToNull).filter(isPresent)).slice(0, MAX_MARKET_SEARCH_TERMS);
}
