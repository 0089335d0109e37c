import { groupBy, unique } from '@/core/values/lists';
import type { CuratedList } from '@/domain/curated/curatedList';

import type { PlaceSearchRow } from '../eventSearch';
import type { SceneSearchScoredItem } from '../scene/sceneGroups';
import type { SceneSearchRun } from '../scene/sceneRun';
import type { SearchCategory } from '../searchCategories';
import type { GlobalSearchResult } from '../searchResult';
import { buildPlaceSearchResult, dedupeGlobalSearchResults, searchResultKey } from '../searchResults';
import { createNameTest, normalizeSearchText } from '../searchText';
import {
  mergeUniversalSearchResults,
  orderUniversalSearchSections,
  type SearchSectionType,
  sortArtistsByUpcoming,
  type UniversalSearchSources,
} from '../universalMerge';
import { filterSearchResultsByCategory } from './categoryResults';
import { isDisplayableSearchResult } from './resultText';

export interface SearchResultSection {
  type: SearchSectionType;
  items: GlobalSearchResult[];
}

export type ShownSearchGroup = {
  id: SceneSearchRun['groups'][number]['id'];
  items: Pick<SceneSearchScoredItem, 'result' | 'reasons'>[];
};

interface SearchSources extends Omit<UniversalSearchSources, 'coreResults'> {
  category: SearchCategory | null;
  run: SceneSearchRun;
  localResults: readonly GlobalSearchResult[];
  places: readonly PlaceSearchRow[];
  curatedLists: readonly CuratedList[];
}

const nameOf = (result: GlobalSearchResult) =>
  'title' in result ? result.title : 'name' in result ? result.name : '';

export function findNamedResults(
  results: readonly GlobalSearchResult[],
  query: string,
): GlobalSearchResult[] {
  const isNamed = createNameTest(query);
  return results.filter((result) => isNamed(nameOf(result)));
}

function isCalled(result: GlobalSearchResult, query: string): boolean {
  return normalizeSearchText(nameOf(result)) === normalizeSearchText(query);
}

/**
 * Whether the query is the start of a venue's name, such as "Nightjar" for "Nightjar Parlor". Words with a known
 * meaning don't count: "comedy" asks for comedy, and not for the "Comedy Cellar".
 */
function isKnownAs(result: GlobalSearchResult, { residualText, normalizedQuery }: SceneSearchRun['parsed']) {
  return (
    result.type === 'venue' &&
    residualText === normalizedQuery &&
    normalizeSearchText(result.name).startsWith(`${normalizedQuery} `)
  );
}

/** A vibe without events would open an empty list. */
function leadsSomewhere(result: GlobalSearchResult): boolean {
  return result.type !== 'vibe' || result.eventCount > 0;
}

function toResult(list: CuratedList): GlobalSearchResult {
  const { id, title, description, cityKey, itemCount, coverImageUrl } = list;
  return { type: 'curated_list', listId: id, title, description, cityKey, itemCount, coverImageUrl };
}

export function composeSearchResults({
  category,
  run,
  localResults,
  places,
  curatedLists,
  ...sources
}: SearchSources): GlobalSearchResult[] {
  const { bestMatches, events, venues, vibes, cities, active, parsed } = run;
  const isBlocked = parsed.policyBlocked !== undefined;
  const named = findNamedResults(localResults, sources.query);
  // The backend's places may be anywhere in the city. Leave them out if the query asks for a district or for places
  // nearby.
  const isLocal = parsed.locationMode === 'near_me' || parsed.areaKey !== undefined;
  const otherPlaces = isBlocked || isLocal ? [] : places;
  const found = active
    ? [
        // A blocked search still finds an event if its whole name was typed, such as "Latinas in Tech Mixer".
        ...(isBlocked
          ? named.filter((result) => result.type === 'event' && isCalled(result, sources.query))
          : named),
        ...bestMatches,
        ...events,
        ...venues,
        ...otherPlaces.map((place) => buildPlaceSearchResult(place)),
        ...vibes,
        ...cities,
      ]
    : [...localResults, ...bestMatches, ...events, ...venues, ...cities];
  const coreResults = filterSearchResultsByCategory(dedupeGlobalSearchResults(found), category);
  const merged = filterSearchResultsByCategory(
    mergeUniversalSearchResults({ ...sources, coreResults }),
    category,
  );
  const lists = category || isBlocked ? [] : curatedLists.map(toResult);
  return dedupeGlobalSearchResults(active ? [...merged, ...lists] : [...lists, ...merged]).filter(
    (result) => isDisplayableSearchResult(result) && leadsSomewhere(result),
  );
}

export function selectShownGroups(
  run: SceneSearchRun,
  results: readonly GlobalSearchResult[],
  query: string,
): ShownSearchGroup[] {
  const called = findNamedResults(results, query).filter(
    (result) =>
      (result.type === 'event' || result.type === 'venue') && (run.active || isCalled(result, query)),
  );
  const named = unique([...called, ...results.filter((result) => isKnownAs(result, run.parsed))]);
  const namedKeys = new Set(named.map(searchResultKey));
  const shownKeys = new Set(results.map(searchResultKey));
  const reasonsOf = new Map(
    run.groups.flatMap(({ items }) => items.map(({ result, reasons }) => [searchResultKey(result), reasons])),
  );
  const groups: ShownSearchGroup[] = (run.active ? run.groups : []).map(({ id, items }) => ({
    id,
    items: items.filter(({ result }) => {
      const key = searchResultKey(result);
      return shownKeys.has(key) && !namedKeys.has(key);
    }),
  }));
  if (named.length > 0) {
    const best = groups.find(({ id }) => id === 'best_matches');
    const items = named.map((result) => ({ result, reasons: reasonsOf.get(searchResultKey(result)) ?? [] }));
    if (best) best.items = [...items, ...best.items];
    else groups.unshift({ id: 'best_matches', items });
  }
  return groups.filter(({ items }) => items.length > 0);
}

export function groupSearchResults(
  results: readonly GlobalSearchResult[],
  query = '',
): SearchResultSection[] {
  const byType = groupBy(results, ({ type }) => type);
  const artists = sortArtistsByUpcoming(results.filter((result) => result.type === 'artist'));
  return orderUniversalSearchSections(new Set(byType.keys()), artists, query).map((type) => ({
    type,
    items: type === 'artist' ? artists : (byType.get(type) ?? []),
  }));
}

export function listOtherSections(
  results: readonly GlobalSearchResult[],
  groups: readonly ShownSearchGroup[],
  query: string,
): SearchResultSection[] {
  const grouped = new Set(groups.flatMap(({ items }) => items.map(({ result }) => searchResultKey(result))));
  return groupSearchResults(
    results.filter((result) => !grouped.has(searchResultKey(result))),
    query,
  );
}
