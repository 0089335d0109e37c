import { anyColumnContains, quoteFilterList, quoteFilterValue } from '@/core/backend/filters';
import { clamp } from '@/core/values/numbers';
import { GENERAL_VENUE_FILTER_TYPES } from '@/domain/places/generalVenueFilters';
import { mergeGeneralVenueRows } from '@/domain/places/generalVenues';
import {
  cuisineVenueSearchTerms,
  isVenueCategoryIntent,
  matchesCuisineVenueSearchIntent,
  parseCuisineVenueSearchIntent,
  parseCulinarySearchQuery,
  placeHasCuisineSpecialty,
  venueCategoryTypes,
} from '@/domain/search/intents/culinaryIntent';
import {
  matchesPlaceTypeSearchIntent,
  parsePlaceTypeSearchIntent,
  placeTypeSearchTerms,
} from '@/domain/search/intents/placeTypeIntent';
import {
  type PlaceSearchHit,
  type PlaceSearchQuery,
  sortPublishedPlacesByDiscoveryDistance,
} from '@/domain/search/searchHits';

import { readPlaceSearchHits, resolveSearchCityKeys } from './placeSearchRows';

/** `filter` is a broad filter for the backend. `matches` then selects the exact matches. */
type KindOfPlace = { filter: string; matches: (place: PlaceSearchHit) => boolean; isCuisine: boolean };

const NIGHTLIFE_VENUE_TYPES = [
  'nightlife',
  'bar',
  'club',
  'pub',
  'nightclub',
  'cocktail_bar',
  'wine_bar',
  'brewery',
  'beer_garden',
  'cantina',
  'mezcaleria',
  'pulqueria',
  'speakeasy',
  'dive_bar',
  'listening_bar',
  'karaoke_bar',
  'rooftop_bar',
  'jazz_club',
  'dance_hall',
];

function buildTypeFilter(venueTypes: readonly string[]): string {
  const types = quoteFilterList(venueTypes);
  return `venue_type.in.${types},place_category.in.${types}`;
}

export async function searchPublishedPlaceTypesByQuery(
  query: PlaceSearchQuery,
  venueTypes: readonly string[],
): Promise<PlaceSearchHit[]> {
  const label = 'published_place_type_search';
  const wanted = clamp(query.limit ?? 16, 1, 24);
  const hits = await readPlaceSearchHits({
    label,
    source: 'public_place_cards',
    cityKeys: resolveSearchCityKeys(label, query, true),
    limit: Math.max(wanted * 3, 40),
    narrow: (places) => (venueTypes.length > 0 ? places.or(buildTypeFilter(venueTypes)) : places),
  });
  return sortPublishedPlacesByDiscoveryDistance(hits, query.lat, query.lng).slice(0, wanted);
}

export function searchPublishedNightlifePlacesByQuery(query: PlaceSearchQuery): Promise<PlaceSearchHit[]> {
  return searchPublishedPlaceTypesByQuery(query, NIGHTLIFE_VENUE_TYPES);
}

export function searchPublishedFoodPlacesByQuery(query: PlaceSearchQuery): Promise<PlaceSearchHit[]> {
  return searchPublishedPlaceTypesByQuery(query, GENERAL_VENUE_FILTER_TYPES.food);
}

const isTagTerm = (term: string) => /^[a-z0-9_]+$/.test(term);

function buildTermFilter(terms: readonly string[], tags: readonly string[]): string {
  return [
    ...terms.map((term) => anyColumnContains(['name', 'venue_type', 'place_category'], term)),
    `feature_tags.ov.{${tags.map(quoteFilterValue).join(',')}}`,
  ].join(',');
}

function buildCuisineFilter(cuisine: string): string {
  if (isVenueCategoryIntent(cuisine)) return buildTypeFilter(venueCategoryTypes(cuisine));
  const terms = cuisineVenueSearchTerms(cuisine);
  return buildTermFilter(terms, [...terms.filter(isTagTerm), `cuisine:${cuisine}`]);
}

function readKindOfPlace(searchTerm: string): KindOfPlace | null {
  const intent = parsePlaceTypeSearchIntent(searchTerm);
  if (intent) {
    const terms = placeTypeSearchTerms(intent);
    return {
      filter: buildTermFilter(terms, [...terms, ...terms.filter(isTagTerm).map((term) => `cuisine:${term}`)]),
      matches: (place) => matchesPlaceTypeSearchIntent(place, intent),
      isCuisine: false,
    };
  }
  const cuisine = parseCuisineVenueSearchIntent(searchTerm);
  if (!cuisine) return null;
  return {
    filter: buildCuisineFilter(cuisine),
    matches: (place) => matchesCuisineVenueSearchIntent(place, cuisine),
    isCuisine: true,
  };
}

/** For a query such as "irish pub" or "tacos al pastor". */
export async function searchPlacesByTypeQuery(query: PlaceSearchQuery): Promise<PlaceSearchHit[]> {
  const kind = readKindOfPlace(query.searchTerm);
  if (!kind) return [];

  const wanted = clamp(query.limit ?? 16, 1, 30);
  const cityKeys = resolveSearchCityKeys('place_type_search', query, kind.isCuisine);
  const read = async (source: 'public_place_cards' | 'public_verified_venue_cards') => {
    const hits = await readPlaceSearchHits({
      label: `place_type_search:${source}`,
      source,
      cityKeys,
      limit: Math.max(wanted * 4, 24),
      narrow: (places) => places.or(kind.filter),
    });
    return hits.filter(kind.matches);
  };
  const [cards, general] = await Promise.all([
    read('public_place_cards'),
    read('public_verified_venue_cards'),
  ]);
  const hits = mergeGeneralVenueRows(cards, general, wanted);

  const specialty = kind.isCuisine ? parseCulinarySearchQuery(query.searchTerm)?.specialty : null;
  if (!specialty) return hits;
  const rankOf = (place: PlaceSearchHit) => (placeHasCuisineSpecialty(place, specialty) ? 0 : 1);
  return hits.sort((a, b) => rankOf(a) - rankOf(b));
}
