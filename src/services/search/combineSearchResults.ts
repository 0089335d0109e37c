import type { Translate } from '@i18n/translationKey';

import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { runGlobalSearch } from '@/domain/search/globalSearch';
import { isAnsweredByPlaces } from '@/domain/search/intents/placeQueries';
import { asksForTeam } from '@/domain/search/intents/teamQueries';
import { resolveRegistryDestinationFallback } from '@/domain/search/results/categoryResults';
import { composeSearchResults, selectShownGroups } from '@/domain/search/results/composeResults';
import { namesTime } from '@/domain/search/scene/parsedQuery';
import { mentionsRareSubjects, placeHaystack } from '@/domain/search/scene/sceneIntentMatching';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { SceneSearchPersonalContext } from '@/domain/search/scene/sceneScoring';
import type { SceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { matchesFuzzyText } from '@/domain/search/searchText';
import type { MapProviderPlace } from '@/domain/search/universalMerge';

import type { GlobalSearchNetworkBundle } from './networkBundle';
import { runSceneSearch } from './runSceneSearch';

export interface SearchParts {
  intent: SceneSearchIntent;
  category: SearchCategory | null;
  location: SceneSearchLocation;
  /** The events that are already loaded. */
  events: readonly DiscoveryEvent[];
  bundle?: GlobalSearchNetworkBundle | null;
  /** Whether all sources have responded. */
  isComplete?: boolean;
  personal?: SceneSearchPersonalContext;
  /**
   * Places from the map provider, or null if the query names no place. With a list, even an empty one, the results can
   * also include places under review and a row that requests a missing place.
   */
  otherPlaces?: readonly MapProviderPlace[] | null;
  t?: Translate;
}

export function combineSearchResults({
  intent,
  category,
  location,
  bundle,
  personal,
  otherPlaces,
  isComplete = true,
  t,
  ...loaded
}: SearchParts) {
  const query = intent.rawQuery;
  const found = bundle?.events ?? [];
  // Keep the order of the loaded events, but use the newer copy of each where the search has just read one.
  const fresh = new Map(found.map((event) => [event.id, event]));
  const events = uniqueBy(
    [...loaded.events.map((event) => fresh.get(event.id) ?? event), ...found],
    ({ id }) => id,
  );
  const { parsed } = intent;
  // The backend matches parts of words. For example, a search for the team "Heat" also finds theaters, so filter those
  // out.
  const isForTeamOnly = asksForTeam(parsed) && parsed.placeKinds.length === 0;
  const places = (bundle?.watchPlaces ?? []).filter(
    (place) =>
      mentionsRareSubjects(place, parsed) &&
      (!isForTeamOnly || matchesFuzzyText(placeHaystack(place), parsed.residualText)),
  );
  const run = runSceneSearch({ intent, location, events, places, personal, t });
  const local = runGlobalSearch({
    events,
    query,
    category,
    places,
    suppressFallback: run.suppressFallback,
  });
  const ofKind = (kind: SearchCategory | null) => {
    const composed = composeSearchResults({
      query,
      category: kind,
      run,
      events,
      localResults: local.results,
      places,
      organizers: bundle?.organizers,
      artists: bundle?.artists,
      scenes: bundle?.scenes,
      curatedLists: bundle?.curatedLists ?? [],
      candidatePlaces: otherPlaces ? bundle?.candidatePlaces : [],
      mapboxPlaces: otherPlaces ?? [],
      includeRequestCta: Boolean(otherPlaces) && isNamedPlaceRequestQuery(query),
    });
    const blocked = parsed.policyBlocked !== undefined;
    return [
      ...resolveRegistryDestinationFallback({ query, category: kind, blocked, existing: composed }),
      ...composed,
    ];
  };
  const hasSome = (some: readonly GlobalSearchResult[]) => some.some(({ type }) => type !== 'request_place');

  const chosen = ofKind(category);
  // If the chosen category has no results but others do, show those instead of "nothing found".
  const others = category && category !== 'live' && isComplete && !hasSome(chosen) ? ofKind(null) : [];
  const results = hasSome(others) ? others : chosen;
  const has = (kind: GlobalSearchResult['type']) => results.some(({ type }) => type === kind);
  // Most searches for a certain day or time are looking for events. Venues alone don't answer these, because most of
  // them are open every week.
  const lacksEvents =
    !category &&
    isComplete &&
    !bundle?.lacksMainSource &&
    namesTime(parsed) &&
    !isAnsweredByPlaces(parsed) &&
    parsed.timeFilter !== 'now' &&
    has('venue') &&
    !has('event');
  return {
    events,
    run,
    local,
    results,
    /** The kind that the member asked for, if the results are all of other kinds. */
    missingKind: results === others ? category : lacksEvents ? ('events' as const) : null,
    groups: selectShownGroups(run, results, query),
  };
}
