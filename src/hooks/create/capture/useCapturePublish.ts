import { useRouter } from 'expo-router';
import { useEffect, useMemo, useRef, useState } from 'react';

import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { trackCreateCompleted } from '@/core/analytics/events';
import { captureAccount } from '@/core/session/account';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { buildDraftForPublish } from '@/domain/create/composer/captureDraft';
import { resolveDefaultPublishDestination } from '@/domain/create/composer/composerFeatures';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import type { CameraComposerRouteParams } from '@/domain/create/composer/composerRoute';
import { resolvePulsePublishUserMessage } from '@/domain/create/composer/publishFailure';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import {
  directCapture,
  mapDraftToPublishCapturedMediaInput,
  type PublishCapturedMediaInput,
  type PublishDestination,
  resolvePublishModeFromDraft,
} from '@/domain/create/publish/capturedMediaInput';
import { buildCapturedMediaSuccessOutcome } from '@/domain/create/publish/publishOutcome';
import { shouldOpenCreateSuccessScreen } from '@/domain/create/publish/successDestination';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { resolveCapturedMediaSuccessTitle } from '@/domain/media/publishModes';
import { isAppPath } from '@/domain/shell/routeHref';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import {
  cancelCreatorMediaUploadWarmup,
  startCreatorMediaUploadWarmup,
} from '@/services/media/creator/uploadWarmup';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';
import {
  describeCaptureUpload,
  type PublishedCapture,
  publishCapturedMediaToDestination,
} from '@/stores/media/publishCapturedMedia';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import type { CameraComposerControllers } from './useCameraComposerControllers';

/** A capture that is thrown away at once is not uploaded. */
const WARMUP_DELAY_MS = 800;

type CapturePublishOptions = {
  media: CapturedMedia;
  mode: CameraComposerMode;
  route: CameraComposerRouteParams;
  city: CreateCityContext;
  controllers: CameraComposerControllers;
  initialVisibility?: EventVisibility;
  /** Called before the app leaves the screen. */
  onPublished: () => void;
  /** Called in place of leaving it, where something else goes on there. */
  goOn?: () => void;
};

/** Uploads while the member edits. Whatever was not published is taken back when they leave. */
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

/** What the member says of a capture, and its publishing. */
export function useCapturePublish(options: CapturePublishOptions) {
  const { media, mode, route, city, controllers, initialVisibility = 'public', onPublished, goOn } = options;
  const { patchFeature, runPublishGuarded, cancelPublish } = controllers;
  const { isPublishing, error } = controllers.featureStates[mode];
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const attempt = useCreatePublishAttemptId();
  const isCancelled = useRef(false);
  /** Ends with the latest attempt. One that was cancelled still has to take back what it stored. */
  const lastAttempt = useRef<Promise<unknown>>(undefined);
  const [hasTried, setHasTried] = useState(false);
  const isOpen = useRef(true);
  useEffect(() => () => void (isOpen.current = false), []);

  const [caption, setCaption] = useState('');
  const [overlayText, setOverlayText] = useState('');
  const [visibility, setVisibility] = useState<EventVisibility>(initialVisibility);
  const [destination, setDestination] = useState<PublishDestination>(() =>
    resolveDefaultPublishDestination({ sourceSurface: route.sourceSurface, composerMode: mode }),
  );

  // A capture is posted to a city by the key that feeds read.
  const cityKey = city.backendCityKey || city.cityKey;
  const draft = useMemo(
    () =>
      buildDraftForPublish({
        route,
        city: { cityKey, cityName: city.cityName },
        media,
        caption,
        overlayText,
        visibility,
      }),
    [caption, city.cityName, cityKey, media, overlayText, route, visibility],
  );

  const mediaType = media.mediaType === 'image' ? ('photo' as const) : ('video' as const);
  const publishOptions = {
    composerMode: mode,
    highlightFormat: mediaType,
    clientPublishId: attempt.peekOrCreate(media.uri),
  };
  const upload = directCapture(
    {
      localUri: media.uri,
      mediaType,
      mode: resolvePublishModeFromDraft(draft, publishOptions),
      visibility,
    },
    destination,
  );
  useUploadWarmup(upload, publishOptions.clientPublishId, hasTried);

  function leave({ clipId, assetId, surfaces, stillUri }: PublishedCapture) {
    const { returnTo, sourceSurface, eventId } = route;
    const ownerId = captureAccount().userId;
    if (ownerId) {
      const item = {
        assetId,
        clipId,
        ownerId,
        source: sourceSurface,
        eventId,
        mediaType: media.mediaType,
        previewUri: stillUri,
      };
      usePendingSceneMediaStore.getState().add(item);
    }
    if (!isOpen.current) return;
    if (goOn) {
      showToast(translateKnownCopy(resolveCapturedMediaSuccessTitle(upload.mode), t));
      return goOn();
    }
    onPublished();
    if (isAppPath(returnTo) && !shouldOpenCreateSuccessScreen(returnTo)) return router.dismissTo(returnTo);

    const outcome = buildCapturedMediaSuccessOutcome({
      mode: upload.mode,
      mediaType,
      clipId,
      surfaces,
      mediaUrl: media.uri,
      caption: draft.description,
      creatorName: useProfileStore.getState().profile?.fanPassport.displayName,
      creatorId: ownerId ?? undefined,
      placeId: draft.watchPlaceId,
      liveSessionId: draft.liveSessionId,
      creatorMediaAssetId: assetId,
      originSurface: sourceSurface,
    });
    useCreatePublishOutcomeStore.getState().setOutcome(outcome);
    router.replace('/create/success');
  }

  async function publishInput(input: PublishCapturedMediaInput) {
    const account = captureAccount();
    isCancelled.current = false;
    setHasTried(true);
    patchFeature(mode, { error: null, isPublishing: true });
    const earlier = lastAttempt.current;
    const publishing = runPublishGuarded(async (signal) => {
      await earlier;
      return publishCapturedMediaToDestination(input, destination, signal);
    });
    lastAttempt.current = publishing;
    const result = await publishing;
    if (!account.isCurrent()) return;
    if (!result.ok) {
      const isLatest = lastAttempt.current === publishing && !isCancelled.current;
      if (isLatest)
        patchFeature(mode, {
          error: resolvePulsePublishUserMessage(result.error, mode),
          isPublishing: false,
        });
      return;
    }

    attempt.clear();
    trackCreateCompleted(true);
    leave(result.data);
  }

  return {
    caption,
    setCaption,
    overlayText,
    setOverlayText,
    visibility,
    setVisibility,
    destination,
    setDestination,
    publishMode: upload.mode,
    isPublishing,
    error,
    /** Answers false when there is no city to post to. */
    publish(): boolean {
      const input = mapDraftToPublishCapturedMediaInput(draft, publishOptions);
      if (input)
        void requireAuthAction(() => publishInput(input), {
          actionType: 'create_event',
          message: t('create.actions.story_clip.authMessage'),
        });
      return input !== null;
    },
    cancel() {
      isCancelled.current = true;
      cancelPublish();
      patchFeature(mode, { isPublishing: false });
    },
  };
}
