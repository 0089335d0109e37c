import { useMemo } from 'react';

import {
  filterGlobeClustersForLayer,
  getGlobeActivityNoticeKey,
  type GlobeLayerFilter,
  preferredGlobeCategoriesFromInterests,
  resolveGlobePresentationFilter,
  tagVerifiedHappeningNowClusters,
} from '@/domain/globe/globeLayers';
import { filterSharedGlobeCities } from '@/domain/globe/share/shareCities';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useGlobeCityActivity } from './useGlobeCityActivity';

type GlobeLayerInput = {
  displayClusters: CityCluster[];
  filter: GlobeLayerFilter;
  sharedCityNames: readonly string[];
  sharedCityKeys: readonly string[];
  enabled: boolean;
};

export type GlobeLayer = ReturnType<typeof useGlobeLayer>;

export function useGlobeLayer({
  displayClusters,
  filter,
  sharedCityNames,
  sharedCityKeys,
  enabled,
}: GlobeLayerInput) {
  const activity = useGlobeCityActivity(enabled);
  const { cityActivity, status, lastVerifiedAt } = activity;
  const interests = useProfileStore((state) => state.profile?.interestClusters);
  const shownFilter = resolveGlobePresentationFilter(filter, status, cityActivity !== null);
  const isSharedCollection = sharedCityNames.length + sharedCityKeys.length > 0;

  const clusters = useMemo(() => {
    const offered = isSharedCollection
      ? filterSharedGlobeCities(displayClusters, sharedCityNames, sharedCityKeys)
      : displayClusters;
    const tagged = cityActivity ? tagVerifiedHappeningNowClusters(offered, cityActivity) : offered;
    const preferredCategories = preferredGlobeCategoriesFromInterests(interests);
    return filterGlobeClustersForLayer(tagged, shownFilter, { preferredCategories, cityActivity });
  }, [
    displayClusters,
    isSharedCollection,
    sharedCityNames,
    sharedCityKeys,
    cityActivity,
    interests,
    shownFilter,
  ]);

  const noticeKey = getGlobeActivityNoticeKey(status, filter, clusters.length === 0, lastVerifiedAt !== null);
  return { ...activity, clusters, filter, isSharedCollection, noticeKey } as const;
}
