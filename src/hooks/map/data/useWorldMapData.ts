/*
 * Builds the city clusters and country rollups for the world view. City points and country rollups
 * come from two cached reads, and the points then lead to a request for extra city metrics. The
 * clusters come from the points, or from the loaded events and spots when the points give no
 * hierarchy. Raising the refresh token reloads both cached reads, while a retry after a failure
 * reloads just the read that failed.
 */
import { useEffect, useMemo, useReducer, useRef, useState } from 'react';

import { featureFlags } from '@config/featureFlags';

import type { CacheOptions, CacheResult } from '@/core/cache/appDataCache';
import type { GlobalCityMapPoint } from '@/domain/discovery/inventory/globalInventory';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  buildCityClustersFromDiscoveryData,
  buildGlobeHierarchyClusters,
} from '@/domain/globe/clusters/cityClusters';
import type { CityMetrics } from '@/domain/globe/clusters/clusterActivity';
import {
  attachLivePulseSignalsToClusters,
  withGlobePulseMetrics,
} from '@/domain/globe/clusters/clusterMetrics';
import { resolveEffectiveCountryRollups } from '@/domain/globe/clusters/countryRollups';
import { filterValidCityClusters } from '@/domain/map/clusters/mapClusters';
import { mockCityClusters } from '@/domain/map/demo/demoClusters';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useDiscoveryCities } from '@/hooks/globe/useDiscoveryCities';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { fetchHostCityGlobeMetrics } from '@/services/discovery/globalInventory';
import { fetchCachedGlobalCityMapPoints, fetchCachedGlobalCountryRollups } from '@/services/map/mapCaches';

type CachedRows<Row> = { rows: Row[]; hasLoaded: boolean; hasFailed: boolean };
type CachedRead<Row> = (options: CacheOptions<Row[]>) => Promise<CacheResult<Row[]>>;

const NO_METRICS: CityMetrics = new Map();

/** Each time `refreshToken` changes, the rows are read again without the cache. */
function useCachedRows<Row>(read: CachedRead<Row>, isEnabled: boolean, refreshToken: number) {
  const [state, setState] = useState<CachedRows<Row>>({ rows: [], hasLoaded: false, hasFailed: false });
  const [retries, retry] = useReducer((count: number) => count + 1, 0);
  // A new refresh token and a retry both change this sum, so the effect needs only one dependency
  // for them.
  const token = refreshToken + retries;
  const readToken = useRef(token);

  useEffect(() => {
    if (!isEnabled) return undefined;
    // On the first run the two are equal, so the cache may answer. The ref is not updated while
    // disabled. If the token goes from 0 to 1 during that time, the next enabled run still sees
    // the difference and forces a refresh.
    const forceRefresh = readToken.current !== token;
    readToken.current = token;
    let isOver = false;

    // A failure carries no rows, so the last ones stay. `hasLoaded` becomes true with the first
    // rows, even an empty list, and never goes back.
    function publish(changes: { rows?: Row[]; hasFailed: boolean }) {
      if (!isOver)
        setState((last) => ({ ...last, ...changes, hasLoaded: last.hasLoaded || 'rows' in changes }));
    }
    function onBackgroundRefresh(rows: Row[]) {
      publish({ rows, hasFailed: false });
      // Set after publishing, because `publish` ignores calls once the run is over. From here on,
      // the slower first answer can't overwrite these newer rows.
      isOver = true;
    }

    // When a forced refresh is answered from a source other than the network, its rows are shown
    // but it counts as failed, so the retry goes on. Without force, a cached answer is a success.
    read({ forceRefresh, onBackgroundRefresh }).then(
      ({ data, source }) => publish({ rows: data, hasFailed: forceRefresh && source !== 'network' }),
      () => publish({ hasFailed: true }),
    );
    return () => {
      isOver = true;
    };
  }, [read, isEnabled, token]);
  useRetryWhileFailed(isEnabled && state.hasFailed, retry);

  return state;
}

/**
 * The metrics of earlier points stay until new ones arrive. An empty list requests nothing and
 * doesn't clear them.
 */
function useCityMetrics(points: GlobalCityMapPoint[]): CityMetrics {
  const [metrics, setMetrics] = useState(NO_METRICS);
  useEffect(() => {
    if (points.length === 0) return undefined;
    let isCancelled = false;
    fetchHostCityGlobeMetrics(points).then(
      (answer) => isCancelled || setMetrics(answer),
      // Ignore errors, because `points` contains event counts too.
      () => undefined,
    );
    return () => {
      isCancelled = true;
    };
  }, [points]);
  return metrics;
}

export function useWorldMapData(
  { events, spots }: { events: DiscoveryEvent[]; spots: WatchPlace[] },
  { isEnabled, refreshToken }: { isEnabled: boolean; refreshToken: number },
) {
  const { canUseMockData } = useAccountPersona();
  const { cities: discoveryCities } = useDiscoveryCities();
  const points = useCachedRows(fetchCachedGlobalCityMapPoints, isEnabled, refreshToken);
  // With the feature flag off, this read never runs and its rows stay empty. The effective rollups
  // then rest on the city points.
  const network = useCachedRows(
    fetchCachedGlobalCountryRollups,
    isEnabled && featureFlags.enableGlobalMapRollups,
    refreshToken,
  );
  const hostCityGlobeMetrics = useCityMetrics(points.rows);

  const cityClusters = useMemo(() => {
    // Accounts that can use mock data get the demo clusters, whatever the reads return.
    if (canUseMockData) return withGlobePulseMetrics(mockCityClusters);

    const hierarchy = buildGlobeHierarchyClusters({
      globalCityMapPoints: points.rows,
      hostCityGlobeMetrics,
      discoveryCities,
    });
    // With a hierarchy, the events only add live signals to its clusters. The fallback builds
    // clusters from the loaded events and spots, so cities outside those lists don't come from it.
    const clusters =
      hierarchy.length > 0
        ? attachLivePulseSignalsToClusters(hierarchy, events)
        : buildCityClustersFromDiscoveryData({ events, spots, discoveryCities });
    return filterValidCityClusters(withGlobePulseMetrics(clusters));
  }, [canUseMockData, points.rows, hostCityGlobeMetrics, discoveryCities, events, spots]);

  const effectiveRollups = useMemo(
    () => resolveEffectiveCountryRollups({ cityMapPoints: points.rows, networkRollups: network.rows }),
    [points.rows, network.rows],
  );

  // `isEmpty` waits for the first rows, so a read that is loading or has failed from the start
  // doesn't look like an empty world. `hasFailed` covers the city points alone, so a failed rollup
  // read is not reported here.
  return {
    cityClusters,
    discoveryCities,
    networkRollups: network.rows,
    effectiveRollups,
    isEmpty: points.hasLoaded && cityClusters.length === 0,
    hasFailed: points.hasFailed,
  };
}
