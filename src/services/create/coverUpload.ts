import type { TranslationKey } from '@i18n/translationKey';

import { createFailures } from '@/core/backend/failures';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CreateDraft } from '@/domain/create/createDraft';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { PULSE_CLIP_BUCKET } from '@/domain/media/mediaBuckets';
import { isLocalMediaUri, isRemoteMediaUri } from '@/domain/media/mediaUri';
import { prepareCreatorMediaUpload } from '@/services/media/creator/prepareUpload';
import {
  confirmCreatorMediaUpload,
  invokeProcessCreatorMediaAssets,
} from '@/services/media/creator/uploadIntents';

/**
 * `preparedUpload` is a new cover, which must be confirmed after its event refers to it. Undefined if there is no
 * cover, or if the cover is already online.
 */
type EventCover = { preparedUpload?: PreparedCreatorMediaUpload };

const fail = createFailures({ feature: 'create', action: 'publish' });

/**
 * Whether the cover is already stored. The address is then either a remote one, or a placeholder for a file that is
 * private or not yet processed.
 */
export const isStoredCoverUrl = (url: string) => isRemoteMediaUri(url) || isCreatorMediaPlaceholderUrl(url);

export async function uploadCreateEventMedia(
  mediaUri: string,
  clientUploadId: string,
  { mediaType, visibility = 'public' }: { mediaType?: string; visibility?: EventVisibility } = {},
): Promise<BackendResult<EventCover>> {
  const uri = mediaUri.trim();
  const refuse = (reason: string, userMessage?: TranslationKey) =>
    fail.invalid(reason, { sourceStatus: 'fallback', recoverable: false, userMessage });

  if (!uri) return refuse('create_event_media_missing');
  if (isStoredCoverUrl(uri)) return createBackendSuccess({});
  if (!isLocalMediaUri(uri)) {
    return refuse('create_event_media_uri_invalid', 'outcomes.eventCoverFromLibrary');
  }
  const upload = await prepareCreatorMediaUpload({
    localUri: uri,
    mediaType: mediaType === 'video' ? 'video' : 'photo',
    clientUploadId,
    visibility,
    publishedBucket: PULSE_CLIP_BUCKET,
    surface: 'event_cover',
  });
  return upload.ok ? createBackendSuccess({ preparedUpload: upload.data }, upload.sourceStatus) : upload;
}

export async function resolvePublishMediaUrl(
  draft: CreateDraft,
  clientUploadId: string,
): Promise<BackendResult<EventCover>> {
  return draft.mediaUrl.trim()
    ? uploadCreateEventMedia(draft.mediaUrl, clientUploadId, draft)
    : createBackendSuccess({});
}

export async function finalizePreparedCreatorMedia({
  assetId,
  byteSize,
  scanFramePaths,
}: PreparedCreatorMediaUpload): Promise<BackendErrorResult | null> {
  const confirmation = await confirmCreatorMediaUpload(assetId, byteSize, scanFramePaths);
  if (!confirmation.ok) return confirmation;
  invokeProcessCreatorMediaAssets(assetId);
  return null;
}
