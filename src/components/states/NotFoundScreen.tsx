import { Redirect, router, useLocalSearchParams, usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isAuthenticatedSession } from '@/core/session/authSession';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { captureMessage } from '@/core/telemetry/captureError';
import {
  formatRouteNotFoundDiagnostics,
  isTransientRootNotFound,
  resolveRouteNotFoundRecovery,
} from '@/domain/shell/routeNotFound';
import { getRouteParamString } from '@/domain/shell/routeParams';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { ResourceNotFoundState } from './ResourceNotFoundState';

function openMatchday() {
  useHomeNavigationStore.getState().requestHomeView('world_cup');
  goHome(router);
}

export function NotFoundScreen() {
  const { t } = useAppTranslation();
  const path = usePathname();
  const params = useLocalSearchParams();
  const authenticated = useAuthSessionStore((state) => isAuthenticatedSession(state.session));

  const isTransient = isTransientRootNotFound(path);
  // If the path contains a route group, it is already the target of a redirect from here. Redirecting again would never
  // end.
  const namesGroup = getRouteParamString(params['not-found'])?.startsWith('(');
  const recovery = namesGroup ? null : resolveRouteNotFoundRecovery(path, { authenticated });
  const summary = [path, recovery && `recovery=${recovery}`, formatRouteNotFoundDiagnostics(params)];
  const report = `route_not_found ${summary.filter(Boolean).join(' ')}`;

  const isReported = useRef(false);
  useEffect(() => {
    if (isTransient || isReported.current) return;
    isReported.current = true;
    captureMessage(report, 'ROUTE_TARGET_MISSING', { feature: 'app', source: 'NotFoundScreen', route: path });
  }, [isTransient, path, report]);

  if (isTransient) return null;
  if (recovery) return <Redirect href={recovery} />;
  return (
    <ResourceNotFoundState
      eyebrow={t('errors.pageNotFoundEyebrow')}
      title={t('errors.pageNotFoundTitle')}
      message={t('errors.pageNotFoundMessage')}
      secondaryLabel={t('home.matchday')}
      onSecondary={openMatchday}
      showBackWhenPossible
      testID="route-not-found-screen"
    />
  );
}
