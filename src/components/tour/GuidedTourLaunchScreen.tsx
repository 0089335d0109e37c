import { router } from 'expo-router';
import { useEffect } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

export function GuidedTourLaunchScreen() {
  const userId = useSessionOwnerId();

  useEffect(() => {
    useHomeNavigationStore.getState().requestHomeView('events');
    if (userId) useGuidedTourStore.getState().start(userId);
    goHome(router);
  }, [userId]);

  return (
    <Screen scroll={false}>
      <LoadingState variant="spinner" label={APP_DISPLAY_NAME} />
    </Screen>
  );
}
