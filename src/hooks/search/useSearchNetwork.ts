import { useMemo, useState } from 'react';

import { resolveBackendEventSearchTerm } from '@/domain/search/eventSearchTerm';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { SceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  buildGlobalSearchQueryCacheKey,
  type GlobalSearchNetworkBundle,
  type GlobalSearchNetworkRequest,
  invalidateGlobalSearchQueryCache,
  type LateSearchAnswers,
  resolveGlobalSearchNetworkBundle,
  resolveVisibleGlobalSearchNetworkSnapshot,
} from '@/services/search/networkBundle';
import { resolveSearchRequestAuth } from '@/services/search/requestAuth';
import { buildGlobalSearchProviders } from '@/services/search/searchProviders';

import { useResultUpdates } from './useResultUpdates';

interface SearchNetworkOptions {
  enabled: boolean;
  typedQuery: string;
  settled: SceneSearchIntent;
  location: SceneSearchLocation;
  category: SearchCategory | null;
  localHitCount: number;
}

const SUPERSEDED = { ok: false, error: 'superseded' } as const;

export function useSearchNetwork(options: SearchNetworkOptions) {
  const { enabled, typedQuery, settled, location, category, localHitCount } = options;
  const { parsed, rawQuery: query } = settled;
  const viewerId = useSessionOwnerId();
  const updates = useResultUpdates();
  const policyBlocked = parsed.policyBlocked !== undefined;
  const request: GlobalSearchNetworkRequest = {
    query,
    cityKey: location.backendCityKey,
    cityName: location.cityName,
    category,
    lat: location.coordinates?.latitude,
    lng: location.coordinates?.longitude,
    localHitCount,
    eventQuery: resolveBackendEventSearchTerm({ parsed, query, category, localHitCount }),
    eventTimeFilter: parsed.timeFilter,
    viewerId,
    intent: parsed.intent,
    policyBlocked,
  };
  const requestKey = buildGlobalSearchQueryCacheKey(request);

  const [late, setLate] = useState<{ requestKey: string; rest: LateSearchAnswers } | null>(null);
  const {
    data: answer,
    error,
    isLoading,
    reload,
  } = useScopedRead<GlobalSearchNetworkBundle, string>(
    enabled && query ? requestKey : null,
    async ({ isReload, isWanted }) => {
      if (isReload) invalidateGlobalSearchQueryCache(requestKey);
      const requestAuth = await resolveSearchRequestAuth(viewerId);
      const isCancelled = () => !isWanted();
      if (isCancelled()) return SUPERSEDED;
      const bundle = await resolveGlobalSearchNetworkBundle(
        { ...request, requestAuth },
        buildGlobalSearchProviders({ isCancelled, parsed, category }),
        (answers) => setLate({ requestKey, rest: answers }),
      ).catch(() => null);
      return bundle ? { ok: true, data: bundle } : { ok: false, error: 'search_failed' };
    },
    updates,
  );

  const rest = late?.requestKey === requestKey ? late.rest : undefined;
  const data = useMemo(() => (answer?.isIncomplete ? { ...answer, ...rest } : answer), [answer, rest]);
  const isAnswered = data !== undefined || error !== undefined;
  // A source that is only slow hasn't failed.
  const failed = !data || (data.isIncomplete ? data.lacksMainSource === true : data.failedSources.length > 0);
  const snapshot = resolveVisibleGlobalSearchNetworkSnapshot(
    isAnswered ? { requestKey, bundle: data ?? null, failed } : null,
    { enabled, debouncedQuery: query, typedQuery, activeKey: requestKey },
  );
  return { snapshot, isLoading: isLoading || data?.isIncomplete === true, reload };
}
