import { useCallback, useDeferredValue, useEffect, useMemo, useReducer } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';
import { isHospitalityEventRouteId } from '@/domain/hospitality/listingRoutes';
import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { buildRecommendationEvents, runGlobalSearch } from '@/domain/search/globalSearch';
import { getCulinarySearchIntent } from '@/domain/search/intents/culinaryIntent';
import {
  asksForKindOfPlace,
  isCategoryPlaceSearchQuery,
  queryLooksVenueLike,
} from '@/domain/search/intents/placeQueries';
import { withKnownCount } from '@/domain/search/results/knownCount';
import { classifySearchReadHealth } from '@/domain/search/results/readHealth';
import {
  formatSceneSearchInterpretedLabel,
  getSceneSearchEmptyCopy,
  getSceneSearchPolicyRedirectCopy,
  getSceneSearchSafeAlternatives,
  resolveSceneSearchEmptyActions,
} from '@/domain/search/scene/sceneCopy';
import { resolveSceneSearchLocation } from '@/domain/search/scene/sceneLocation';
import { parseSceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { type MapProviderPlace, mergeUniversalSearchResults } from '@/domain/search/universalMerge';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { combineSearchResults } from '@/services/search/combineSearchResults';
import { subscribeSceneSearchEmbeddingUpdates } from '@/services/search/sceneSimilarity';

import { useDebouncedValue } from './useDebouncedValue';
import { useProviderPlaces } from './useProviderPlaces';
import { useSceneSearchCommitEffects } from './useSceneSearchCommitEffects';
import { useSearchBrowse } from './useSearchBrowse';
import { useSearchInventory } from './useSearchInventory';
import { useSearchNetwork } from './useSearchNetwork';
import { useSearchPersonalContext } from './useSearchPersonalContext';
import { useSearchWarmUp } from './useSearchWarmUp';
import { useStableResults } from './useStableResults';

const NETWORK_DELAY_MS = 300;
const NO_EVENTS: readonly DiscoveryEvent[] = [];
/** A search is counted only after this time without typing. */
const COMMIT_DELAY_MS = 1200;

interface GlobalSearchOptions {
  query: string;
  category: SearchCategory | null;
  enabled: boolean;
  anchor: DiscoveryAnchor;
}

export type GlobalSearch = ReturnType<typeof useGlobalSearch>;

function mayNamePlace(query: string, category: SearchCategory | null, intent: string): boolean {
  if (category === 'venues') return true;
  return (
    !category &&
    (['venue_search', 'watch_party', 'nightlife'].includes(intent) ||
      getCulinarySearchIntent(query) !== null ||
      queryLooksVenueLike(query) ||
      isNamedPlaceRequestQuery(query))
  );
}

/** Searches the loaded events, the backend and the map provider together. */
export function useGlobalSearch({ query: typed, category, enabled, anchor }: GlobalSearchOptions) {
  const { t } = useAppTranslation();
  const query = useDeferredValue(typed.trim());
  const settledQuery = useDeferredValue(useDebouncedValue(query, NETWORK_DELAY_MS));
  const countedQuery = useDebouncedValue(query, COMMIT_DELAY_MS);
  const [newScores, onNewScores] = useReducer((count: number) => count + 1, 0);
  useEffect(() => subscribeSceneSearchEmbeddingUpdates(onNewScores), []);

  const intent = useMemo(() => parseSceneSearchIntent(query), [query]);
  const settled = useMemo(() => parseSceneSearchIntent(settledQuery), [settledQuery]);
  const location = useMemo(() => resolveSceneSearchLocation(intent.parsed, anchor), [intent, anchor]);
  const settledLocation = useMemo(
    () => resolveSceneSearchLocation(settled.parsed, anchor),
    [settled, anchor],
  );
  const isBlocked = intent.parsed.policyBlocked !== undefined;

  const inventory = useSearchInventory(anchor, settledLocation, enabled);
  useSearchWarmUp(inventory.events, location, enabled);
  const localHitCount = useMemo(
    () => runGlobalSearch({ events: inventory.events, query: settledQuery, category }).results.length,
    [inventory.events, settledQuery, category],
  );
  const network = useSearchNetwork({
    enabled: enabled && anchor.hydrated,
    typedQuery: query,
    settled,
    location: settledLocation,
    category,
    localHitCount,
  });
  const answered = network.snapshot?.bundle;
  const foundEvents = useListedEvents(answered?.events ?? NO_EVENTS, enabled);
  const bundle = useMemo(() => answered && { ...answered, events: foundEvents }, [answered, foundEvents]);

  const isForPlaces = query !== '' && !isBlocked && mayNamePlace(query, category, intent.parsed.intent);
  const wantsPlaces = enabled && isForPlaces && !isCategoryPlaceSearchQuery(query);
  const isSettled = query === settledQuery;
  const provider = useProviderPlaces(wantsPlaces && isSettled ? query : '', settledLocation);

  const namesCity = intent.parsed.explicitCityKey !== undefined || category === 'cities';
  const browse = useSearchBrowse(enabled && !query ? category : null, inventory.events, enabled && namesCity);
  const personal = useSearchPersonalContext();
  const isLoading = query
    ? !isSettled || network.isLoading || inventory.isLoading || provider.isLoading
    : category !== null && (inventory.isLoading || browse.isLoading);
  const answer = useMemo(
    () =>
      combineSearchResults({
        intent,
        category,
        location,
        events: inventory.events,
        bundle,
        personal,
        isComplete: !isLoading,
        otherPlaces: wantsPlaces ? provider.places.flatMap(toMapProviderPlace) : null,
        t,
      }),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- `newScores` changes when scores outside React change
    [
      intent,
      category,
      location,
      inventory.events,
      bundle,
      personal,
      isLoading,
      wantsPlaces,
      provider.places,
      t,
      newScores,
    ],
  );
  const { events, run, local } = answer;

  const found = useMemo(() => {
    if (!query)
      return mergeUniversalSearchResults({
        query,
        events,
        coreResults: local.results,
        artists: browse.artists,
      }).map((result) => withKnownCount(result, browse.cityCounts));
    return answer.results.map((result) => withKnownCount(result, browse.cityCounts));
  }, [query, events, local, answer.results, browse.artists, browse.cityCounts]);
  // Places arrive later than events. Wait for them before keeping the order, so that a rooftop bar can still move above
  // the rooftop parties.
  const awaitsPlaces = isForPlaces && !bundle && isLoading;
  const isSteady = query !== '' && query === countedQuery && !awaitsPlaces;
  const { groups, results } = useStableResults(
    { groups: answer.groups, results: found },
    isSteady ? JSON.stringify([query, category, location.backendCityKey]) : null,
  );

  const recommendations = useMemo(() => {
    if (!query && !category) return buildRecommendationEvents(events);
    return run.active ? run.closest : local.recommendations;
  }, [query, category, run, local.recommendations, events]);
  useSceneSearchCommitEffects(
    enabled && query === countedQuery && !isLoading ? run.commit : null,
    onNewScores,
  );

  const health = classifySearchReadHealth({
    networkFailed: network.snapshot?.failed ?? false,
    foundationFailed: inventory.hasFailed || browse.hasFailed,
    primarySucceeded: bundle?.primarySucceeded ?? false,
  });
  const hasResults = results.some(({ type }) => type !== 'request_place');
  // A single failed source matters only if the others found nothing.
  const hasFailed =
    health.fatal ||
    (!hasResults && (inventory.hasFailed || provider.hasFailed || bundle?.lacksMainSource === true));
  const { reload: reloadNetwork } = network;
  const { reload: reloadInventory } = inventory;
  const { reload: reloadBrowse } = browse;
  const { reload: reloadProvider } = provider;
  const retry = useCallback(() => {
    void reloadInventory();
    void reloadNetwork();
    void reloadBrowse();
    void reloadProvider();
  }, [reloadInventory, reloadNetwork, reloadBrowse, reloadProvider]);

  // Failed reads are retried automatically. For `network`, partial results count as a success, so retry it here.
  useRetryWhileFailed(hasFailed && network.snapshot?.failed === true, reloadNetwork);

  function describeEmpty() {
    if (hasResults) return null;
    if (hasFailed)
      return { title: t('sceneSearch.empty.failedTitle'), body: t('sceneSearch.empty.failedBody') };
    const isAboutAll = !category || isBlocked;
    return query && isAboutAll && run.active
      ? getSceneSearchEmptyCopy(
          { parsed: run.parsed, location, query, hasClosest: run.closest.length > 0 },
          t,
        )
      : null;
  }

  function describeReading() {
    // A label such as "Sports coming up" would be wrong above an empty list.
    if (!run.active || (!hasResults && !isBlocked && !location.needsLocationSetup)) return null;
    if (isBlocked) return getSceneSearchPolicyRedirectCopy(t).body;
    // If there are only places, leave out the time. It isn't known whether they are open, and "Salsa coming up" would
    // be wrong above a dance school.
    const isOnlyPlaces = results.every(({ type }) => type !== 'event');
    const read = isOnlyPlaces
      ? { ...run.parsed, timeFilter: 'none' as const, intent: 'venue_search' as const }
      : run.parsed;
    return formatSceneSearchInterpretedLabel(read, location, t);
  }

  return {
    query,
    category,
    results,
    groups,
    missingKind: answer.missingKind,
    recommendations,
    mapEvents: uniqueBy(
      [...(run.active ? run.mapEvents : []), ...events.filter(({ id }) => isAmong(results, id))],
      ({ id }) => id,
    ).filter(({ id }) => !isHospitalityEventRouteId(id)),
    run,
    location,
    discoveryLocation: anchor.location,
    diagnostics: {
      label: describeReading(),
      areaNotice: run.areaFallbackNotice,
      nearMeNotice: run.nearMeNotice,
      lacksOpeningHours:
        asksForKindOfPlace(run.parsed) &&
        run.parsed.timeFilter !== 'none' &&
        results.some(({ type }) => type === 'venue'),
      policyBlocked: isBlocked,
      safeAlternatives: isBlocked ? getSceneSearchSafeAlternatives(t) : [],
      interestRising: run.active && !hasResults && !isLoading && !hasFailed ? run.interestRising : null,
      emptyCopy: describeEmpty(),
      emptyActions:
        run.active && !hasResults && !isBlocked ? resolveSceneSearchEmptyActions(run.parsed, query, t) : null,
      isLoading,
      hasFailed,
      isPartial: health.partial,
    },
    retry,
  };
}

function toMapProviderPlace({ mapboxId, placeName: name, ...place }: GeocodedPlace): MapProviderPlace[] {
  return mapboxId ? [{ ...place, mapboxId, name }] : [];
}

function isAmong(results: readonly { type: string; eventId?: string }[], eventId: string): boolean {
  return results.some((result) => result.eventId === eventId);
}
