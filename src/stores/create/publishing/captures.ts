import type { BackendResult } from '@/core/backend/result';
import { createBackendSuccess } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import type { CameraComposerSourceSurface } from '@/domain/create/composer/composerRoute';
import { resolvePulsePublishUserMessage } from '@/domain/create/composer/publishFailure';
import type {
  PublishCapturedMediaInput,
  PublishDestination,
} from '@/domain/create/publish/capturedMediaInput';
import {
  buildCapturedMediaSuccessOutcome,
  type CreatePublishOutcome,
} from '@/domain/create/publish/publishOutcome';
import type { PublicationAttempt } from '@/services/pulse/content/publications';
import { publishCapturedMediaToDestination } from '@/stores/media/publishCapturedMedia';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

type Capture = {
  input: PublishCapturedMediaInput;
  destination: PublishDestination;
  mode: CameraComposerMode;
  source: CameraComposerSourceSurface;
};

export async function publishCapture(
  { input, destination, mode, source }: Capture,
  attempt: PublicationAttempt,
  abortSignal: AbortSignal,
): Promise<BackendResult<CreatePublishOutcome>> {
  const account = captureAccount();
  const result = await publishCapturedMediaToDestination(input, destination, attempt, abortSignal);
  if (!result.ok) {
    const userMessage = resolvePulsePublishUserMessage(result.error, mode);
    return { ...result, error: { ...result.error, userMessage } };
  }

  const { clipId, assetId, surfaces, stillUri, mode: publishedMode } = result.data;
  const { eventId, mediaType } = input;
  if (account.isCurrent() && account.userId) {
    usePendingSceneMediaStore.getState().add({
      assetId,
      clipId,
      ownerId: account.userId,
      source,
      eventId,
      mediaType: mediaType === 'photo' ? 'image' : 'video',
      previewUri: stillUri,
    });
  }
  return createBackendSuccess(
    buildCapturedMediaSuccessOutcome({
      mode: publishedMode,
      mediaType,
      clipId,
      surfaces,
      mediaUrl: input.localUri,
      caption: input.caption,
      creatorName: useProfileStore.getState().profile?.fanPassport.displayName,
      creatorId: account.userId ?? undefined,
      placeId: input.placeId,
      liveSessionId: input.liveSessionId,
      creatorMediaAssetId: assetId,
      originSurface: source,
    }),
  );
}
