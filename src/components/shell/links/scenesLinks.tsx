import { Redirect, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveSharedGlobeDestination } from '@/domain/globe/sharedGlobeLinks';
import { compactRouteParams } from '@/domain/shell/routeParams';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

const onlySingle = (value: string | string[] | undefined) => (typeof value === 'string' ? value : undefined);

function useGlobeQuery() {
  const { cities, cityKey, cityKeys, mode } = useLocalSearchParams();
  return {
    cities: onlySingle(cities),
    cityKey: onlySingle(cityKey),
    cityKeys: onlySingle(cityKeys),
    mode: mode === 'tonight' ? mode : undefined,
  };
}

/** The path names a member, but the query already contains their cities. So the member isn't needed. */
export function MemberScenesUniversalLink() {
  return <Redirect href={{ pathname: '/scenes', params: compactRouteParams(useGlobeQuery()) }} />;
}

/**
 * Only tells the home screen which places to show. For signed-in members, the start-up redirect
 * (`onboardingRedirect.ts`) then opens that screen.
 */
export function ScenesCollectionUniversalLink() {
  const { t } = useAppTranslation();
  const { cities, cityKey, cityKeys, mode } = useGlobeQuery();

  useEffect(() => {
    const { city, collection } = resolveSharedGlobeDestination({ cities, cityKey, cityKeys, mode });
    useHomeNavigationStore.getState().requestHomeMapScope('global', city, collection);
  }, [cities, cityKey, cityKeys, mode]);

  return (
    <Screen scroll={false}>
      <LoadingState variant="spinner" label={t('routeLoading.globe')} testID="scenes-share-loading" />
    </Screen>
  );
}
