import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { COMING_SOON_ALERT } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { trackCreateStarted } from '@/core/analytics/events';
import { startCreateCameraEntryTrace } from '@/core/telemetry/cameraEntryTrace';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
  type CameraComposerRouteParams,
} from '@/domain/create/composer/composerRoute';
import { generalCreateActions, resolveCaptureAction } from '@/domain/create/createActions';
import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { isPulseMediaUploadAvailable } from '@/domain/media/uploadAvailability';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { showAppAlert } from '@/platform/feedback/alerts';

function findRefusal(mode: CameraComposerMode): string | undefined {
  if (mode === 'live') return isGoLiveAvailable() ? undefined : COMING_SOON_ALERT.goLiveScenes;
  return isPulseMediaUploadAvailable() ? undefined : COMING_SOON_ALERT.storyClipUpload;
}

export function useLaunchGeneralCreateAction() {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();

  const launchCameraComposer = useCallback(
    (request: CameraComposerRouteParams) => {
      const refusal = findRefusal(request.initialMode);
      if (refusal) return showAppAlert(COMING_SOON_ALERT.title, refusal);

      const actionId = resolveCaptureAction(request.initialMode);
      const params = buildCameraComposerRouteParams(request);
      const openCamera = () => {
        trackCreateStarted(generalCreateActions[actionId].analyticsEntry);
        startCreateCameraEntryTrace(request.initialMode);
        router.push({ pathname: CAMERA_COMPOSER_ROUTE, params });
      };
      void requireAuthAction(openCamera, {
        actionType: 'create_event',
        opens: `${CAMERA_COMPOSER_ROUTE}?${new URLSearchParams(params).toString()}`,
        message: t(`create.actions.${actionId}.authMessage`),
      });
    },
    [requireAuthAction, router],
  );

  return { launchCameraComposer };
}
