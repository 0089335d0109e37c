import { useRouter } from 'expo-router';
import { useEffect } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import { goHome } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

/** Replaces the World Cup's pages after the tournament. Opens home, in the Matchday view if the member has it. */
export function ArchivedWorldCupRedirect() {
  const router = useRouter();
  useEffect(() => {
    useHomeNavigationStore.getState().requestHomeView('world_cup');
    goHome(router);
  }, [router]);
  return (
    <Screen scroll={false} testID="archived-world-cup-redirect">
      <LoadingState variant="skeleton-feed" />
    </Screen>
  );
}
