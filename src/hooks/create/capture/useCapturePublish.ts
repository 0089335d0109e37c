import { useRouter } from 'expo-router';
import { useEffect, useMemo, useRef, useState } from 'react';

import { t } from '@i18n/i18n';

import { raceTimeout } from '@/core/async/timeout';
import { createClientMutationId } from '@/core/backend/mutationId';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { buildDraftForPublish } from '@/domain/create/composer/captureDraft';
import {
  CAMERA_COMPOSER_PUBLISH_TIMEOUT_MS,
  resolveDefaultPublishDestination,
} from '@/domain/create/composer/composerFeatures';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
  type CameraComposerRouteParams,
} from '@/domain/create/composer/composerRoute';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isSameDraft } from '@/domain/create/createFlow';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import {
  directCapture,
  mapDraftToPublishCapturedMediaInput,
  type PublishCapturedMediaInput,
  type PublishDestination,
  resolvePublishModeFromDraft,
} from '@/domain/create/publish/capturedMediaInput';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { shouldOpenCreateSuccessScreen } from '@/domain/create/publish/successDestination';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { isAppPath } from '@/domain/shell/routeHref';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { mayHaveOtherTabs } from '@/platform/app/otherTabs';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import {
  cancelCreatorMediaUploadWarmup,
  startCreatorMediaUploadWarmup,
} from '@/services/media/creator/uploadWarmup';
import { publishCapture } from '@/stores/create/publishing/captures';
import { publishDraft } from '@/stores/create/publishing/sendDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';
import { describeCaptureUpload } from '@/stores/media/publishCapturedMedia';
import { showToast } from '@/stores/shell/useAppToastStore';

import type { CameraComposerControllers } from './useCameraComposerControllers';
import { useIsForGuestsOnly } from './useIsForGuestsOnly';

/** Wait before uploading, in case the member discards the capture immediately. */
const WARMUP_DELAY_MS = 800;

type CapturePublishOptions = {
  media: CapturedMedia;
  mode: CameraComposerMode;
  route: CameraComposerRouteParams;
  city: CreateCityContext;
  controllers: CameraComposerControllers;
  unsent?: CreateDraft;
  initialVisibility?: EventVisibility;
  isForLive: boolean;
  onPublished: () => void;
  /** Returns to the camera. */
  onDone: () => void;
};

/** Uploads the file while the member is still editing. */
function useUploadWarmup(
  upload: Parameters<typeof describeCaptureUpload>[0],
  id: string,
  isOver: boolean,
): void {
  const { localUri, mediaType, mode, visibility } = upload;
  useEffect(() => {
    if (isOver) return undefined;
    const request = describeCaptureUpload({ localUri, mediaType, mode, visibility }, id);
    const timer = setTimeout(() => startCreatorMediaUploadWarmup(request), WARMUP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [id, isOver, localUri, mediaType, mode, visibility]);
  useEffect(() => () => cancelCreatorMediaUploadWarmup(id), [id]);
}

export function useCapturePublish(options: CapturePublishOptions) {
  const { media, mode, route, city, controllers, unsent, onPublished, onDone, isForLive } = options;
  const { patchFeature } = controllers;
  const { isPublishing, error } = controllers.featureStates[mode];
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { attempt: attemptOnce } = useSingleAttempt<'publish'>();
  const isInSight = useInSight();
  const { isForGuestsOnly, wasOpened } = useIsForGuestsOnly(route.eventId);
  const [clientPublishId] = useState(() => unsent?.clientPublishId ?? createClientMutationId());
  const cancellation = useRef<AbortController>(undefined);
  const [hasTried, setHasTried] = useState(false);

  const [caption, setCaption] = useState(unsent?.description ?? '');
  const [overlayText, setOverlayText] = useState('');
  const [visibility, setVisibility] = useState(unsent?.visibility ?? options.initialVisibility ?? 'public');
  const [destination, setDestination] = useState<PublishDestination>(
    () =>
      unsent?.publishDestination ??
      resolveDefaultPublishDestination({ sourceSurface: route.sourceSurface, composerMode: mode }),
  );

  // Use the city's backend key, because feeds read posts by that key.
  const cityKey = city.backendCityKey || city.cityKey;
  const draft = useMemo(
    () => ({
      ...buildDraftForPublish({
        route,
        city: { cityKey, cityName: city.cityName },
        media,
        caption,
        overlayText,
        visibility,
      }),
      clientPublishId,
      publishDestination: destination,
    }),
    [caption, city.cityName, cityKey, clientPublishId, destination, media, overlayText, route, visibility],
  );

  const mediaType = media.mediaType === 'image' ? ('photo' as const) : ('video' as const);
  const publishOptions = { composerMode: mode, highlightFormat: mediaType };
  const upload = directCapture(
    { localUri: media.uri, mediaType, mode: resolvePublishModeFromDraft(draft, publishOptions), visibility },
    destination,
  );
  useUploadWarmup(upload, clientPublishId, hasTried);

  // Keep the capture on the device, because a phone can end the app while the member uses another one. In a browser, a
  // camera in another tab would take the capture over. So it's kept there only after a failed attempt.
  const isUnsent = !isPublishing && (hasTried || unsent !== undefined || !mayHaveOtherTabs());
  useEffect(() => {
    if (!isUnsent) return undefined;
    const { keepDraft, takeUnsent } = useCreateFlowStore.getState();
    keepDraft(draft);
    return () => void takeUnsent((kept) => isSameDraft(kept, draft));
  }, [draft, isUnsent]);

  function leave(outcome: CreatePublishOutcome) {
    if (isForLive) {
      showToast(outcome.title);
      return onDone();
    }
    onPublished();
    const { returnTo } = route;
    if (isAppPath(returnTo) && !shouldOpenCreateSuccessScreen(returnTo)) return router.dismissTo(returnTo);
    useCreatePublishOutcomeStore.getState().setOutcome(outcome);
    router.replace('/create/success');
  }

  async function publishInput(input: PublishCapturedMediaInput) {
    // The member may have discarded the capture while the session was being refreshed.
    if (!isInSight()) return;
    patchFeature(mode, { error: null, isPublishing: true });
    if (await wasOpened())
      return patchFeature(mode, { error: t('create.publishing.eventOpened'), isPublishing: false });
    const controller = new AbortController();
    cancellation.current = controller;
    setHasTried(true);
    patchFeature(mode, { error: null, isPublishing: true });
    const result = await publishDraft({
      draft,
      cancellation: controller.signal,
      send: (attempt, signal) =>
        raceTimeout(
          publishCapture({ input, destination, mode, source: route.sourceSurface }, attempt, signal),
          CAMERA_COMPOSER_PUBLISH_TIMEOUT_MS,
          uploadAborted,
        ),
      isInSight,
      reopen: () =>
        router.push({
          pathname: CAMERA_COMPOSER_ROUTE,
          params: buildCameraComposerRouteParams({ ...route, initialMode: mode }),
        }),
    });
    if (cancellation.current !== controller) return;
    if (!result) return onDone();
    if (result.ok) return leave(result.data);
    patchFeature(mode, { error: result.error.userMessage, isPublishing: false });
  }

  return {
    caption,
    setCaption,
    overlayText,
    setOverlayText,
    visibility,
    setVisibility,
    isForGuestsOnly,
    destination,
    setDestination,
    publishMode: upload.mode,
    isPublishing,
    error,
    /** Returns false if there is no city to post to. */
    publish(): boolean {
      const input = mapDraftToPublishCapturedMediaInput(draft, publishOptions);
      if (input)
        void attemptOnce('publish', async () => {
          await requireAuthAction(() => publishInput(input), {
            actionType: 'create_event',
            message: t('create.actions.story_clip.authMessage'),
          });
        });
      return input !== null;
    },
    cancel() {
      const { current: cancelled } = cancellation;
      cancellation.current = undefined;
      cancelled?.abort();
      patchFeature(mode, { isPublishing: false });
    },
  };
}
