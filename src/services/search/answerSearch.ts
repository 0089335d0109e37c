import type { Translate } from '@i18n/translationKey';

import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { runGlobalSearch } from '@/domain/search/globalSearch';
import { composeSearchResults, selectShownGroups } from '@/domain/search/results/composeResults';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { SceneSearchPersonalContext } from '@/domain/search/scene/sceneScoring';
import type { SceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { SearchCategory } from '@/domain/search/searchCategories';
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
  t,
  ...loaded
}: SearchToAnswer) {
  const query = intent.rawQuery;
  const events = uniqueBy([...loaded.events, ...(bundle?.events ?? [])], ({ id }) => id);
  const places = bundle?.watchPlaces ?? [];
  const run = runSceneSearch({ intent, location, events, places, personal, t });
  const local = runGlobalSearch({
    events,
    query,
    category,
    places,
    suppressFallback: run.suppressFallback,
  });
  const results = composeSearchResults({
    query,
    category,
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
  return { events, run, local, results, groups: selectShownGroups(run, results, query) };
}
