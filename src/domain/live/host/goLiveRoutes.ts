import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
} from '@/domain/create/composer/composerRoute';
import type { RouteHref } from '@/domain/shell/routeHref';

type Live = { sessionId: string; variant?: string; cityName?: string };

const describeLive = ({ sessionId, variant, cityName = '' }: Live) => ({
  sessionId,
  variant: variant === 'world_cup' ? 'world_cup' : 'general',
  cityName,
});

/** Back to the camera of a live that is running. */
export function resolveGoLiveCameraRoute({ sessionId, variant }: Live): RouteHref {
  const params = buildCameraComposerRouteParams({
    initialMode: 'live',
    sourceSurface: 'live_session',
    liveSessionId: sessionId,
    context: variant === 'world_cup' ? 'world_cup' : 'normal',
  });
  return { pathname: CAMERA_COMPOSER_ROUTE, params };
}

export function resolveGoLiveEndedRoute(live: Live): RouteHref {
  const isWorldCup = live.variant === 'world_cup';
  return {
    pathname: isWorldCup ? '/create/world-cup/go-live/ended' : '/create/go-live/ended',
    params: describeLive(live),
  };
}

export function resolveGoLiveDetailsRoute(live: Live): RouteHref {
  const isWorldCup = live.variant === 'world_cup';
  return {
    pathname: isWorldCup ? '/create/world-cup/go-live/details' : '/create/go-live/details',
    params: describeLive(live),
  };
}
