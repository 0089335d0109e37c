import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { withTimeout } from '@/core/async/timeout';
import {
  CAMERA_COMPOSER_CAPTURE_TIMEOUT_MS,
  CAMERA_COMPOSER_LIVE_START_TIMEOUT_MS,
  CAMERA_COMPOSER_PUBLISH_TIMEOUT_MS,
  type CameraComposerFeatureId,
  type CameraComposerFeatureState,
  createInitialCameraComposerFeatureStates,
} from '@/domain/create/composer/composerFeatures';

export type CameraComposerControllers = ReturnType<typeof useCameraComposerControllers>;

/** What each of the composer's lines of work is doing, and the limits on how long a step may take. */
export function useCameraComposerControllers() {
  const [featureStates, setFeatureStates] = useState(createInitialCameraComposerFeatureStates);
  const publish = useRef<AbortController>(undefined);

  const patchFeature = useCallback(
    (id: CameraComposerFeatureId, patch: Partial<CameraComposerFeatureState>) =>
      setFeatureStates((states) => ({ ...states, [id]: { ...states[id], ...patch } })),
    [],
  );
  const resetAllFeatures = useCallback(() => setFeatureStates(createInitialCameraComposerFeatureStates), []);
  const cancelPublish = useCallback(() => publish.current?.abort(), []);
  useEffect(() => cancelPublish, [cancelPublish]);

  /** Rejects when a step takes too long. What it comes to later is dropped. */
  const runGuarded = useCallback(
    <Answer>(feature: CameraComposerFeatureId, stage: string, step: () => Promise<Answer>) =>
      withTimeout(
        step(),
        feature === 'live' ? CAMERA_COMPOSER_LIVE_START_TIMEOUT_MS : CAMERA_COMPOSER_CAPTURE_TIMEOUT_MS,
        `${stage}_timeout`,
      ),
    [],
  );

  /** Ends the publish before it. The signal tells this one to end too, when its time is up or it is cancelled. */
  const runPublishGuarded = useCallback(
    async <Answer>(step: (signal: AbortSignal) => Promise<Answer>): Promise<Answer> => {
      publish.current?.abort();
      const controller = new AbortController();
      publish.current = controller;
      const timer = setTimeout(() => controller.abort(), CAMERA_COMPOSER_PUBLISH_TIMEOUT_MS);
      try {
        return await step(controller.signal);
      } finally {
        clearTimeout(timer);
        if (publish.current === controller) publish.current = undefined;
      }
    },
    [],
  );

  return useMemo(
    () => ({
      featureStates,
      patchFeature,
      resetAllFeatures,
      runGuarded,
      runPublishGuarded,
      cancelPublish,
    }),
    [featureStates, patchFeature, resetAllFeatures, runGuarded, runPublishGuarded, cancelPublish],
  );
}
