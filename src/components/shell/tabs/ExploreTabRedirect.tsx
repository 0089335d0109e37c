import { router, useFocusEffect } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

function openMap() {
  useHomeNavigationStore.getState().requestHomeView('map');
  router.replace(AUTH_ROUTES.tabs);
}

/** Opens the map each time this tab is focused. A normal redirect would run only once, because tabs stay mounted. */
export function ExploreTabRedirect() {
  useFocusEffect(openMap);
  return null;
}
