import { useMemo } from 'react';

import { groupBy, sortByDescending } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { ArtistSearchHit } from '@/domain/search/searchHits';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCachedGlobalCityMapPoints } from '@/services/map/mapCaches';
import { fetchCreditedArtists } from '@/services/search/creditedArtists';

const MAX_ARTISTS = 12;
const NO_ARTISTS: readonly ArtistSearchHit[] = [];

function listBusiestArtistIds(events: readonly DiscoveryEvent[]): string[] {
  const credits = groupBy(
    events.flatMap(({ creditedArtistIds = [] }) => creditedArtistIds),
    (id) => id,
  );
  return sortByDescending([...credits], ([, shows]) => shows.length)
    .slice(0, MAX_ARTISTS)
    .map(([id]) => id);
}

async function readCityCounts(): Promise<Map<string, number>> {
  const { data } = await fetchCachedGlobalCityMapPoints();
  return new Map(data.map(({ cityKey, eventsCount }) => [cityKey, eventsCount ?? 0]));
}

export function useSearchBrowse(
  browsed: SearchCategory | null,
  events: readonly DiscoveryEvent[],
  wantsCityCounts: boolean,
) {
  const artistIds = useMemo(
    () => (browsed === 'artists' ? listBusiestArtistIds(events) : []),
    [browsed, events],
  );
  const artists = useScopedValue(
    artistIds.length > 0 ? artistIds.join() : null,
    () => fetchCreditedArtists(artistIds),
    { isPublic: true },
  );
  const cityCounts = useScopedValue(wantsCityCounts ? 'cities' : null, readCityCounts, {
    isPublic: true,
  });
  return {
    artists: artists.value ?? NO_ARTISTS,
    /** Each city's number of events, from the backend. The app itself loads only some events of one city. */
    cityCounts: cityCounts.value,
    isLoading: artists.isLoading,
    hasFailed: artists.hasFailed,
    reload: artists.reload,
  };
}
