import type { Translate } from '@i18n/translationKey';

import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { runGlobalSearch } from '@/domain/search/globalSearch';
import { asksForTeam } from '@/domain/search/intents/teamQueries';
import { resolveRegistryDestinationFallback } from '@/domain/search/results/categoryResults';
import { composeSearchResults, selectShownGroups } from '@/domain/search/results/composeResults';
import { namesTime } from '@/domain/search/scene/parsedQuery';
import { hasAskedRarities, placeHaystack } from '@/domain/search/scene/sceneIntentMatching';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { SceneSearchPersonalContext } from '@/domain/search/scene/sceneScoring';
import type { SceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { matchesFuzzyText } from '@/domain/search/searchText';
import type { MapProviderPlace } from '@/domain/search/universalMerge';

import type { GlobalSearchNetworkBundle } from './networkBundle';
import { runSceneSearch } from './runSceneSearch';

export interface SearchToAnswer {
  intent: SceneSearchIntent;
  category: SearchCategory | null;
  location: SceneSearchLocation;
  /** Those that are loaded. */
  events: readonly DiscoveryEvent[];
  /** What the backend found, once it has answered. */
  bundle?: GlobalSearchNetworkBundle | null;
  /** Whether everything that was asked has answered. */
  isComplete?: boolean;
  personal?: SceneSearchPersonalContext;
  /** Given when the query may name a place, so that one under review, on the map or missing can be offered. */
  otherPlaces?: readonly MapProviderPlace[] | null;
  t?: Translate;
}

/** Everything that is known so far in answer to a query, in the order in which it is shown. */
export function answerSearch({
  intent,
  category,
  location,
  bundle,
  personal,
  otherPlaces,
  isComplete = true,
  t,
  ...loaded
}: SearchToAnswer) {
  const query = intent.rawQuery;
  const found = bundle?.events ?? [];
  // What was just read is newer than what was loaded, which keeps its place.
  const fresh = new Map(found.map((event) => [event.id, event]));
  const events = uniqueBy(
    [...loaded.events.map((event) => fresh.get(event.id) ?? event), ...found],
    ({ id }) => id,
  );
  const { parsed } = intent;
  // The backend finds letters, and so the Heat in each theater.
  const isForTeamOnly = asksForTeam(parsed) && parsed.placeKinds.length === 0;
  const places = (bundle?.watchPlaces ?? []).filter(
    (place) =>
      hasAskedRarities(place, parsed) &&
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
  // "Nothing" would be untrue while only the chosen kind hides what there is.
  const others = category && category !== 'live' && isComplete && !hasSome(chosen) ? ofKind(null) : [];
  const results = hasSome(others) ? others : chosen;
  const has = (kind: GlobalSearchResult['type']) => results.some(({ type }) => type === kind);
  // Whoever names a day asks what is on then, and a gallery is there every weekend.
  const lacksEvents =
    !category &&
    isComplete &&
    !bundle?.lacksMainSource &&
    namesTime(parsed) &&
    parsed.timeFilter !== 'now' &&
    has('venue') &&
    !has('event');
  return {
    events,
    run,
    local,
    results,
    /** What was asked for and is not there, so that these are of other kinds. */
    missingKind: results === others ? category : lacksEvents ? ('events' as const) : null,
    groups: selectShownGroups(run, results, query),
  };
}
