import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { parseCameraComposerMode } from '@/domain/create/composer/composerModes';
import {
  buildCameraComposerRouteParams,
  type CameraComposerRouteParams,
  isWorldCupCameraComposerContext,
  parseCameraComposerSourceSurface,
  resolveCameraComposerDefaultMode,
} from '@/domain/create/composer/composerRoute';
import { getRouteParamString } from '@/domain/shell/routeParams';

export function useCameraComposerRoute(): CameraComposerRouteParams {
  const params = useLocalSearchParams();
  const [route] = useState(() => {
    const read = (name: string) => getRouteParamString(params[name]);
    const sourceSurface = parseCameraComposerSourceSurface(read('sourceSurface'));
    return buildCameraComposerRouteParams({
      initialMode: parseCameraComposerMode(
        read('initialMode') ?? resolveCameraComposerDefaultMode(sourceSurface),
      ),
      sourceSurface,
      context: isWorldCupCameraComposerContext(read('context')) ? 'world_cup' : 'normal',
      liveSessionId: read('liveSessionId'),
      cityKey: read('cityKey'),
      placeId: read('placeId'),
      eventId: read('eventId'),
      teamId: read('teamId'),
      matchId: read('matchId'),
      returnTo: read('returnTo'),
    });
  });
  return route;
}
