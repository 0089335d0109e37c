import { groupBy, sortByDescending, unique } from '@/core/values/lists';
import { toSceneStyleTaxonomyId } from '@/domain/events/categories/taxonomy';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPlaceholderVenueName } from '@/domain/events/labels/venueNames';

import { extractArtistNamesFromEvent, searchableTags } from './eventSearch';
import type { GlobalSearchResult, SearchMatchField } from './searchResult';
import { matchesFuzzyText, slugKey } from './searchText';

export type ResultOf<Type extends GlobalSearchResult['type']> = Extract<GlobalSearchResult, { type: Type }>;

const MAX_GENRES = 4;

export const tagToWords = (tag: string) => tag.replaceAll('_', ' ');

export function eventDiscoveryTags(event: DiscoveryEvent): string[] {
  return unique(
    [...searchableTags(event), ...(event.vibeTags ?? []), event.category].map(toSceneStyleTaxonomyId),
  ).filter(Boolean);
}

/** False for an unlisted venue, and for one without a real name, such as a private home. */
export const hasListedVenue = ({ venue }: DiscoveryEvent) =>
  !venue.isUnlisted && !isPlaceholderVenueName(venue.name);

export function eventVenueResult(
  { venue, image }: DiscoveryEvent,
  matchedField?: SearchMatchField,
): ResultOf<'venue'> {
  return {
    type: 'venue',
    venueId: venue.id,
    name: venue.name,
    city: venue.location.city,
    // Leave out the venue's picture if the event already shows it.
    imageUrl: venue.image && venue.image !== image ? venue.image : null,
    ...(matchedField && { matchedField }),
  };
}

export function buildArtistResultsFromEvents(
  events: readonly DiscoveryEvent[],
  query = '',
): ResultOf<'artist'>[] {
  const appearances = events.flatMap((event) =>
    extractArtistNamesFromEvent(event)
      .filter((name) => slugKey(name) && matchesFuzzyText(name, query))
      .map((name) => ({ name, event })),
  );
  const artists = Array.from(
    groupBy(appearances, ({ name }) => slugKey(name)),
    ([slug, shows]): ResultOf<'artist'> => {
      const relatedEventIds = unique(shows.map(({ event }) => event.id));
      const genres = shows.flatMap(({ event }) =>
        event.tags.filter((tag) => !tag.includes(':')).map(tagToWords),
      );
      return {
        type: 'artist',
        id: `artist:${slug}`,
        slug,
        name: shows[0]?.name ?? slug,
        genres: unique(genres).slice(0, MAX_GENRES),
        imageUrl: null,
        upcomingEventCount: relatedEventIds.length,
        relatedEventIds,
      };
    },
  );
  return sortByDescending(artists, ({ upcomingEventCount }) => upcomingEventCount);
}
