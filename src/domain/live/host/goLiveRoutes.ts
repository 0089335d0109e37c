/*
 * Builds the navigation targets for the camera, the details and the end of a broadcast from the
 * same small description of a session.
 */
import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
} from '@/domain/create/composer/composerRoute';
import { getCreateRoute } from '@/domain/create/createRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';

type Live = { sessionId: string; variant?: string; cityName?: string };

/**
 * Only the exact value "world_cup" is kept. A missing or unknown variant becomes "general", and a
 * missing city name becomes an empty string.
 */
const describeLive = ({ sessionId, variant, cityName = '' }: Live) => ({
  sessionId,
  variant: variant === 'world_cup' ? ('world_cup' as const) : ('general' as const),
  cityName,
});

export function resolveGoLiveCameraRoute({ sessionId, variant }: Live): RouteHref {
  // The composer calls the ordinary case "normal", not "general", so the variant is translated
  // here instead of going through the shared description.
  const params = buildCameraComposerRouteParams({
    initialMode: 'live',
    sourceSurface: 'live_session',
    liveSessionId: sessionId,
    context: variant === 'world_cup' ? 'world_cup' : 'normal',
  });
  return { pathname: CAMERA_COMPOSER_ROUTE, params };
}

export function resolveGoLiveEndedRoute(live: Live): RouteHref {
  // The path uses the cleaned variant, so it agrees with the variant in the parameters.
  const params = describeLive(live);
  return { pathname: getCreateRoute('goLiveEnded', params.variant), params };
}

export function resolveGoLiveDetailsRoute(live: Live): RouteHref {
  const params = describeLive(live);
  return { pathname: getCreateRoute('goLiveDetails', params.variant), params };
}
