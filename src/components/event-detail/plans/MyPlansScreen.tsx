/*
 * Connects the plans list to its data, the travel mode and navigation. The plans come from
 * `useMyPlans`, whose `reload` serves both the refresh button in the header and the retry inside
 * the list. The travel mode is turned into a travel context on each render and passed down, while
 * the route decides which choice the list starts with. Both ways to the home screen first leave a
 * request in the home navigation store and then go home.
 */
import { useRouter } from 'expo-router';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveTravelPlansContext } from '@/domain/event-detail/plans/travelPlans';
import { useMyPlans } from '@/hooks/event-detail/useMyPlans';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { MyPlansCandidateView } from './MyPlansCandidateView';

export function MyPlansScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { state, reload } = useMyPlans();
  const { travelMode } = useTravelMode();
  // Only the exact text '1' opens the list on the trip. A missing parameter or another value
  // starts it on all plans.
  const startInTravelContext = useRouteParam('trip') === '1';
  // `getState` reads the store once without subscribing, so changes in the store don't render this
  // screen again. That is enough here, because only the two request functions are used.
  const { requestHomeView, requestHomeMapScope } = useHomeNavigationStore.getState();

  return (
    <Screen
      title={t('myPlansV31.title')}
      onBack={() => goBackOrHome(router)}
      actions={
        state.phase === 'ready' && (
          <IconButton icon="refresh" accessibilityLabel={t('common.refresh')} onPress={reload} />
        )
      }
      scroll={false}
      testID="my-plans"
    >
      <MyPlansCandidateView
        state={state}
        travelContext={resolveTravelPlansContext(travelMode)}
        startInTravelContext={startInTravelContext}
        onRetry={reload}
        onOpenEvent={({ id, imageUrl }) => pushEventDetailOnce(router, { id, heroImageUrl: imageUrl })}
        onOpenRoom={({ id, title }, tab) =>
          router.navigate({ pathname: '/event/[id]/comments', params: { id, title, tab } })
        }
        onDiscoverEvents={() => {
          // Make the request before leaving, so that it is already in the store when the home
          // screen comes up.
          requestHomeView('events');
          goHome(router);
        }}
        onExploreGlobe={() => {
          requestHomeMapScope('global');
          goHome(router);
        }}
      />
    </Screen>
  );
}
