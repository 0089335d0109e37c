import { t } from '@i18n/i18n';

import { sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isResolvableEntityDisplayName } from '@/domain/events/sources/entityNames';

import { eventMatchesArtistSearch } from './eventSearch';
import type { ArtistSearchHit, NamedEntitySearchHit, PlaceSearchHit } from './searchHits';
import type { GlobalSearchResult } from './searchResult';
import { normalizeSearchText, slugKey } from './searchText';

type ResultOf<Type extends GlobalSearchResult['type']> = Extract<GlobalSearchResult, { type: Type }>;

export type MapProviderPlace = {
  mapboxId: string;
  name: string;
  address?: string | null;
  fullAddress?: string | null;
  lat: number;
  lng: number;
};

export type UniversalSearchSources = {
  query: string;
  events?: readonly DiscoveryEvent[];
  coreResults: readonly GlobalSearchResult[];
  organizers?: readonly NamedEntitySearchHit[];
  artists?: readonly ArtistSearchHit[];
  scenes?: readonly NamedEntitySearchHit[];
  candidatePlaces?: readonly PlaceSearchHit[];
  mapboxPlaces?: readonly MapProviderPlace[];
  /** Whether the list may end with an invitation to request a missing place. */
  includeRequestCta?: boolean;
};

const idOf = ({ id }: { id: string }) => id;

export const UNIVERSAL_SEARCH_SECTION_ORDER = [
  'artist',
  'event',
  'venue',
  'organizer',
  'scene',
  'city',
  'vibe',
  'curated_list',
  'candidate_place',
  'mapbox_place',
] as const satisfies readonly GlobalSearchResult['type'][];
export type SearchSectionType = (typeof UNIVERSAL_SEARCH_SECTION_ORDER)[number];

/** Compares the name only with events and places, because an organizer and an artist may have the same name. */
export function isNameAlreadyInResults(name: string, results: readonly GlobalSearchResult[]): boolean {
  const wanted = normalizeSearchText(name);
  return (
    wanted !== '' &&
    results.some((result) => {
      if (result.type === 'event') return normalizeSearchText(result.title) === wanted;
      const isPlace =
        result.type === 'venue' || result.type === 'candidate_place' || result.type === 'mapbox_place';
      return isPlace && normalizeSearchText(result.name) === wanted;
    })
  );
}

function buildArtists({ artists = [], coreResults, events = [] }: UniversalSearchSources) {
  const published = artists.filter(({ name }) => isResolvableEntityDisplayName(name));
  const unlike = uniqueBy(
    uniqueBy(published, ({ id }) => id),
    ({ name }) => normalizeSearchText(name),
  );
  return unlike.map(({ id, name, slug, avatarUrl }): ResultOf<'artist'> => {
    const named = coreResults.find(
      (result) => result.type === 'artist' && normalizeSearchText(result.name) === normalizeSearchText(name),
    );
    const credited = events.filter(({ creditedArtistIds }) => creditedArtistIds?.includes(id));
    // If an artist has `relatedEventIds`, a tap on the artist filters the home screen by the artist's name. So these
    // events must contain the name.
    const billed = events.filter((event) => eventMatchesArtistSearch(event, name));
    return {
      type: 'artist',
      id,
      slug: slug ?? slugKey(name),
      name,
      genres: named?.type === 'artist' ? named.genres : [],
      imageUrl: avatarUrl,
      upcomingEventCount: unique([...billed, ...credited].map(idOf)).length,
      relatedEventIds: billed.map(idOf),
    };
  });
}

export function mergeUniversalSearchResults(sources: UniversalSearchSources): GlobalSearchResult[] {
  const { organizers = [], scenes = [], candidatePlaces = [], mapboxPlaces = [] } = sources;
  const query = sources.query.trim();
  const newTo = <Row extends { name: string }>(
    rows: readonly Row[],
    keyOf: (row: Row) => string,
    results: readonly GlobalSearchResult[],
  ) => uniqueBy(rows, keyOf).filter(({ name }) => !isNameAlreadyInResults(name, results));

  const published = buildArtists(sources);
  const publishedNames = new Set(published.map(({ name }) => normalizeSearchText(name)));
  // A published artist replaces an artist with the same name that was found in events.
  const core = sources.coreResults.filter(
    (result) =>
      result.type !== 'artist' ||
      (isResolvableEntityDisplayName(result.name) && !publishedNames.has(normalizeSearchText(result.name))),
  );

  const merged: GlobalSearchResult[] = [
    ...newTo(organizers, idOf, core)
      .filter(({ name }) => isResolvableEntityDisplayName(name))
      .map(({ id, name, cityName, avatarUrl }) => ({
        type: 'organizer' as const,
        organizerId: id,
        name,
        city: cityName,
        imageUrl: avatarUrl,
      })),
    ...published,
    ...newTo(scenes, idOf, core).map(({ id, name, cityName, avatarUrl }) => ({
      type: 'scene' as const,
      sceneId: id,
      name,
      city: cityName,
      imageUrl: avatarUrl,
    })),
    ...core,
  ];
  merged.push(
    ...newTo(candidatePlaces, idOf, merged).map((place) => ({
      type: 'candidate_place' as const,
      candidateId: place.id,
      name: place.name,
      city: place.cityName ?? '',
      address: place.address ?? null,
      lat: place.lat,
      lng: place.lng,
      pendingReview: true as const,
    })),
  );
  merged.push(
    ...newTo(mapboxPlaces, ({ mapboxId }) => mapboxId, merged).map((place) => ({
      type: 'mapbox_place' as const,
      mapboxId: place.mapboxId,
      name: place.name,
      address: place.address || place.fullAddress || null,
      lat: place.lat,
      lng: place.lng,
    })),
  );
  if (sources.includeRequestCta && query && !isNameAlreadyInResults(query, merged))
    merged.push({ type: 'request_place', query, label: t('home.searchOverlay.requestPlace') });
  return merged;
}

export function sortArtistsByUpcoming(artists: readonly ResultOf<'artist'>[]): ResultOf<'artist'>[] {
  return sortByDescending(artists, ({ upcomingEventCount }) => upcomingEventCount);
}

/** Artists come before events only if the query names one with upcoming events. */
export function orderUniversalSearchSections(
  present: ReadonlySet<GlobalSearchResult['type']>,
  artists: readonly ResultOf<'artist'>[],
  query: string,
): SearchSectionType[] {
  const order = UNIVERSAL_SEARCH_SECTION_ORDER.filter((type) => present.has(type));
  const wanted = normalizeSearchText(query);
  const isNamed = artists.some(
    ({ name, upcomingEventCount }) =>
      upcomingEventCount > 0 && wanted !== '' && `${normalizeSearchText(name)} `.startsWith(`${wanted} `),
  );
  if (isNamed || !present.has('artist') || !present.has('event')) return order;
  return order.flatMap((type) => {
    if (type === 'artist') return [];
    return type === 'event' ? ['event', 'artist'] : [type];
  });
}
