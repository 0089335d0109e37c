import { eitherContains } from '@/core/text/words';
import { groupBy, uniqueBy } from '@/core/values/lists';
import { toSceneStyleTaxonomyId } from '@/domain/events/categories/taxonomy';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';
import { normalizeCityKey } from '@/domain/geography/cityKeyText';
import {
  listFeaturedDiscoveryCities,
  listGlobalDiscoveryCities,
  listMatchdayDiscoveryCities,
} from '@/domain/geography/discoveryCities';
import { OTHER_VIBE_ID, PRESET_ONBOARDING_VIBES } from '@/domain/onboarding/vibeCatalog';

import type { PlaceSearchRow } from './eventSearch';
import {
  buildArtistResultsFromEvents,
  eventDiscoveryTags,
  eventVenueResult,
  hasListedVenue,
} from './resultsFromEvents';
import type { SearchCategory } from './searchCategories';
import type { GlobalSearchResult } from './searchResult';
import { buildEventSearchResult, buildPlaceSearchResult } from './searchResults';

export type BrowseInput = {
  events: readonly DiscoveryEvent[];
  category?: SearchCategory | null;
  places?: readonly PlaceSearchRow[];
};

const MAX_BROWSED = 12;
const MAX_VIBES = 10;

const BASE_VIBES = [
  { tag: 'nightlife', label: 'Nightlife' },
  { tag: 'music', label: 'Music' },
  { tag: 'food', label: 'Food' },
];

export function listLaunchBrowseCities(): { name: string; cityKey: string }[] {
  const cities = [
    ...listFeaturedDiscoveryCities(),
    ...listMatchdayDiscoveryCities(),
    ...listGlobalDiscoveryCities(),
  ];
  return uniqueBy(cities, ({ backendCityKey }) => backendCityKey).map(({ backendCityKey, displayName }) => ({
    cityKey: backendCityKey,
    name: resolveCityDisplayName({ cityKey: backendCityKey, fallbackName: displayName }),
  }));
}

export function listLaunchBrowseVibes(): { tag: string; label: string }[] {
  const presets = PRESET_ONBOARDING_VIBES.filter(({ id }) => id !== OTHER_VIBE_ID)
    .slice(0, 8)
    .map(({ id, label }) => ({ tag: toSceneStyleTaxonomyId(id), label }));
  const base = BASE_VIBES.filter(({ tag }) => !presets.some((preset) => preset.tag === tag));
  return [...base, ...presets].slice(0, MAX_VIBES);
}

function isEventInCity({ cityKey, venue }: DiscoveryEvent, city: { cityKey: string; name: string }): boolean {
  return (
    normalizeCityKey(cityKey) === normalizeCityKey(city.cityKey) ||
    eitherContains(venue.location.city.toLowerCase(), city.name.toLowerCase())
  );
}

export function runCategoryBrowse({ events, category, places = [] }: BrowseInput): GlobalSearchResult[] {
  switch (category) {
    case 'cities':
      return listLaunchBrowseCities().map((city) => ({
        type: 'city',
        ...city,
        eventCount: events.filter((event) => isEventInCity(event, city)).length,
      }));
    case 'venues':
      return places.length > 0
        ? places.slice(0, MAX_BROWSED).map((place) => buildPlaceSearchResult(place))
        : uniqueBy(events.filter(hasListedVenue), ({ venue }) => venue.id)
            .slice(0, MAX_BROWSED)
            .map((event) => eventVenueResult(event));
    case 'events':
      return events.slice(0, MAX_BROWSED).map((event) => buildEventSearchResult(event));
    case 'artists':
      return buildArtistResultsFromEvents(events).slice(0, MAX_BROWSED);
    case 'vibes': {
      const tags = groupBy(events.flatMap(eventDiscoveryTags), (tag) => tag);
      return listLaunchBrowseVibes().map((vibe) => ({
        type: 'vibe',
        ...vibe,
        eventCount: tags.get(vibe.tag)?.length ?? 0,
      }));
    }
    default:
      return [];
  }
}
