import { router, useFocusEffect } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

function openMap() {
  useHomeNavigationStore.getState().requestHomeView('map');
  router.replace(AUTH_ROUTES.tabs);
}

/** A tab stays mounted, so this acts at every focus and not only the first. */
export function ExploreTabRedirect() {
  useFocusEffect(openMap);
  return null;
}
