import { getSupabaseSafe } from '@/core/backend/client';
import { isOneOf } from '@/core/values/read';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { isApprovedGeneralVenueCard } from '@/domain/places/generalVenues';
import { isNamedPlaceRow } from '@/domain/places/watchPlace';
import { mapPlaceSearchHit, type PlaceSearchHit, type PlaceSearchQuery } from '@/domain/search/searchHits';
import { applyCityKeys } from '@/services/discovery/events/eventCardQueries';
import { type PlaceQuery, selectPublicPlaces } from '@/services/discovery/places/placeQueries';

// These functions throw on errors, so that callers can distinguish an error from no results.

const COLUMNS =
  'id, name, city_name, city_key, address_display, lat, lng, venue_type, place_category, feature_tags, general_venue_review_status, is_active, submission_status, merged_into_place_id';

/** An empty list means everywhere. */
export function resolveSearchCityKeys(
  label: string,
  { cityKey, city }: PlaceSearchQuery,
  needsCity = false,
): string[] {
  if (!getSupabaseSafe()) throw new Error(`${label}:unavailable`);
  const keys = resolveDiscoveryLocationScope({ cityKey, cityName: city }).queryCityKeys;
  if (keys.length === 0 && (needsCity || cityKey?.trim() || city?.trim()))
    throw new Error(`${label}:unresolved_city`);
  return keys;
}

export async function readPlaceSearchHits(search: {
  label: string;
  source: 'public_place_cards' | 'public_verified_venue_cards';
  cityKeys: readonly string[];
  limit: number;
  narrow: (query: PlaceQuery) => PlaceQuery;
}): Promise<PlaceSearchHit[]> {
  const { label, source, cityKeys, limit, narrow } = search;
  const client = getSupabaseSafe();
  if (!client) throw new Error(`${label}:unavailable`);

  const query = applyCityKeys(narrow(selectPublicPlaces(client, source, COLUMNS)), cityKeys);
  const { data, error } = await query.order('name').limit(limit);
  if (error) throw new Error(`${label}:${error.message}`);
  if (!Array.isArray(data)) throw new Error(`${label}:invalid_response`);
  if (!data.every(isNamedPlaceRow)) throw new Error(`${label}:invalid_row`);
  if (cityKeys.length > 0 && !data.every((row) => isOneOf(row.city_key, cityKeys))) {
    throw new Error(`${label}:invalid_row_scope`);
  }

  const isGeneralVenue = source === 'public_verified_venue_cards';
  return (isGeneralVenue ? data.filter(isApprovedGeneralVenueCard) : data).map((row) =>
    mapPlaceSearchHit(row, isGeneralVenue),
  );
}
