import { useCallback, useMemo, useState } from 'react';

import { withTimeout } from '@/core/async/timeout';
import {
  CAMERA_COMPOSER_CAPTURE_TIMEOUT_MS,
  CAMERA_COMPOSER_LIVE_START_TIMEOUT_MS,
  type CameraComposerFeatureId,
  type CameraComposerFeatureState,
  createInitialCameraComposerFeatureStates,
  isCameraComposerFeatureBusy,
} from '@/domain/create/composer/composerFeatures';

export type CameraComposerControllers = ReturnType<typeof useCameraComposerControllers>;

export function useCameraComposerControllers() {
  const [featureStates, setFeatureStates] = useState(createInitialCameraComposerFeatureStates);

  const patchFeature = useCallback(
    (id: CameraComposerFeatureId, patch: Partial<CameraComposerFeatureState>) =>
      setFeatureStates((states) => ({ ...states, [id]: { ...states[id], ...patch } })),
    [],
  );
  const resetAllFeatures = useCallback(() => setFeatureStates(createInitialCameraComposerFeatureStates), []);

  const runGuarded = useCallback(
    <Answer>(feature: CameraComposerFeatureId, stage: string, step: () => Promise<Answer>) =>
      withTimeout(
        step(),
        feature === 'live' ? CAMERA_COMPOSER_LIVE_START_TIMEOUT_MS : CAMERA_COMPOSER_CAPTURE_TIMEOUT_MS,
        `${stage}_timeout`,
      ),
    [],
  );

  return useMemo(
    () => ({
      featureStates,
      isAnyFeatureBusy: Object.values(featureStates).some(isCameraComposerFeatureBusy),
      patchFeature,
      resetAllFeatures,
      runGuarded,
    }),
    [featureStates, patchFeature, resetAllFeatures, runGuarded],
  );
}
