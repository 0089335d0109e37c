/*
 * Sends old or alternative live routes on to the camera composer in live mode, translating their
 * route parameters into the composer's own.
 */
import { Redirect, usePathname } from 'expo-router';

import { firstNonBlank } from '@/core/text/trim';
import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
} from '@/domain/create/composer/composerRoute';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export function RedirectToLiveCameraComposer() {
  const isWorldCupPath = usePathname().includes('/world-cup/');
  // Keep the hook call to the left of `||`. On the right it would be skipped for World Cup paths,
  // which would change the order of hooks.
  const isWorldCup = useRouteParam('variant') === 'world_cup' || isWorldCupPath;
  // When both parameters are filled, `liveSessionId` wins over `sessionId`.
  const liveSessionId = firstNonBlank(useRouteParam('liveSessionId'), useRouteParam('sessionId'));
  const cityKey = firstNonBlank(useRouteParam('cityKey'), useRouteParam('cityName'));
  const params = buildCameraComposerRouteParams({
    initialMode: 'live',
    sourceSurface: liveSessionId ? 'live_session' : 'create_tab',
    context: isWorldCup ? 'world_cup' : 'normal',
    liveSessionId: liveSessionId ?? undefined,
    cityKey: cityKey ?? undefined,
  });
  return <Redirect href={{ pathname: CAMERA_COMPOSER_ROUTE, params }} />;
}
