import type { TranslationKey } from '@i18n/translationKey';

import { createFailures } from '@/core/backend/failures';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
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

/** A cover that is online already, or one that waits to be confirmed once its event names it. */
export type EventCover = { mediaUrl?: string; preparedUpload?: PreparedCreatorMediaUpload };

const fail = createFailures({ feature: 'create', action: 'publish' });

/** An address that everyone can open, or the stand-in for a file that only the event's audience may see. */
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
  if (isStoredCoverUrl(uri)) return createBackendSuccess({ mediaUrl: uri });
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

/** An event that is edited keeps its picture until the new one has been processed. */
async function readStoredCover(
  { client, fail }: MemberOperation,
  eventId: string | undefined,
): Promise<BackendResult<EventCover>> {
  if (!isUuid(eventId)) return createBackendSuccess({});
  const event = client.from('watch_events').select('image_url').eq('id', eventId);
  const { data, error } = await event.maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess({ mediaUrl: data?.image_url ?? undefined });
}

export async function resolvePublishMediaUrl(
  write: MemberOperation,
  draft: CreateDraft,
  clientUploadId: string,
): Promise<BackendResult<EventCover>> {
  if (!draft.mediaUrl.trim()) return createBackendSuccess({});
  const [cover, stored] = await Promise.all([
    uploadCreateEventMedia(draft.mediaUrl, clientUploadId, draft),
    readStoredCover(write, isLocalMediaUri(draft.mediaUrl) ? draft.backendEventId : undefined),
  ]);
  if (!stored.ok) return stored;
  return cover.ok ? createBackendSuccess({ ...stored.data, ...cover.data }) : cover;
}

/** Hands an uploaded cover over to be processed. The server then puts it on the event that names it. */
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
