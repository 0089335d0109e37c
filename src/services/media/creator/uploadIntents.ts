import { getSupabaseSafe } from '@/core/backend/client';
import { createFailures, type OperationLabel } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';
import type {
  CreatorMediaAsset,
  CreatorMediaSurface,
  CreatorMediaUploadIntent,
  CreatorMediaVisibility,
} from '@/domain/media/creatorMedia';
import {
  type CreatorMediaAssetStatus,
  parseCreatorMediaAssetStatus,
} from '@/domain/media/creatorMediaStatus';
import { UGC_QUARANTINE_BUCKET } from '@/domain/media/mediaBuckets';

export type CreatorMediaConfirmation = Pick<
  CreatorMediaAsset,
  'id' | 'visibility' | 'published_bucket' | 'published_path'
> & { status: CreatorMediaAssetStatus };

const FALLBACK = { sourceStatus: 'fallback' } as const;
const FINAL = { ...FALLBACK, recoverable: false } as const;
const SOURCE_FILE = /^source\.(jpg|png|webp|heic|mp4|bin)$/;
const UNDER_WAY = [
  'queued',
  'scanning',
  'human_review',
  'approved_pending_publish',
  'publishing',
  'published',
];
const VISIBILITIES = ['public', 'unlisted', 'private'];

const labelOf = (action: string): OperationLabel => ({ feature: 'creator_media', action });

export function mapRpcError(action: string, error: { message: string }): BackendErrorResult {
  const fail = createFailures(labelOf(action));
  const text = error.message.toLowerCase();
  const options = { ...FALLBACK, cause: error };

  if (text.includes('not_authenticated')) {
    return fail.withCode('AUTH_REQUIRED', error.message, {
      ...options,
      userMessage: 'create.mediaErrors.signIn',
    });
  }
  if (text.includes('byte_size_too_large')) {
    return fail.invalid(error.message, {
      ...options,
      recoverable: false,
      userMessage: 'create.mediaErrors.fileTooLarge',
    });
  }
  if (text.includes('mime_not_allowed')) {
    return fail.invalid(error.message, {
      ...options,
      recoverable: false,
      userMessage: 'create.mediaErrors.wrongType',
    });
  }
  if (text.includes('too_many_waiting_uploads')) {
    return fail.invalid(error.message, {
      ...options,
      recoverable: false,
      userMessage: 'create.mediaErrors.tooManyWaiting',
    });
  }
  const code = text.includes('quarantine_object_missing') ? 'VALIDATION_ERROR' : 'SUPABASE_ERROR';
  return fail.withCode(code, error.message, {
    ...options,
    recoverable: true,
    userMessage: 'create.mediaErrors.uploadIncomplete',
  });
}

function isSourcePath(path: string, userId: string): boolean {
  const [owner, id, file = '', ...rest] = path.split('/');
  return owner === userId && isUuid(id) && SOURCE_FILE.test(file) && rest.length === 0;
}

/** A repeated call with the same `clientUploadId` returns the same registration if it can still be used. */
export async function createCreatorMediaUploadIntent(upload: {
  clientUploadId: string;
  mediaKind: 'image' | 'video';
  mimeType?: string;
  visibility: CreatorMediaVisibility;
  publishedBucket: string;
  surface: CreatorMediaSurface;
}): Promise<BackendResult<CreatorMediaUploadIntent>> {
  const write = await beginWrite(labelOf('intent'));
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  if (!isUuid(upload.clientUploadId)) return fail.invalid('client_upload_id_required', FINAL);
  const { data, error } = await withTransientRetry(() =>
    client.rpc('create_creator_media_upload_intent', {
      p_client_upload_id: upload.clientUploadId,
      p_media_kind: upload.mediaKind,
      p_mime_type: upload.mimeType ?? null,
      p_visibility: upload.visibility,
      p_published_bucket: upload.publishedBucket,
      p_surface: upload.surface,
    }),
  );
  if (error) return mapRpcError('intent', error);

  const [intent] = data;
  const status = parseCreatorMediaAssetStatus(intent?.status);
  const isValid =
    data.length === 1 &&
    isUuid(intent?.asset_id) &&
    intent.quarantine_bucket === UGC_QUARANTINE_BUCKET &&
    isSourcePath(intent.quarantine_path, userId);
  if (!intent || !status || !isValid) {
    return fail.withCode('SUPABASE_ERROR', 'creator_media_intent_invalid', FALLBACK);
  }
  return createBackendSuccess({
    assetId: intent.asset_id,
    quarantineBucket: intent.quarantine_bucket,
    quarantinePath: intent.quarantine_path,
    status,
  });
}

/** After this, the file can't be replaced, and the server will process it. */
export async function confirmCreatorMediaUpload(
  assetId: string,
  byteSize: number,
  scanFramePaths: readonly string[] = [],
): Promise<BackendResult<CreatorMediaConfirmation>> {
  const write = await beginWrite(labelOf('confirm'));
  if (!write.ok) return write;

  const { client, fail } = write.data;
  const { data, error } = await withTransientRetry(() =>
    client.rpc('confirm_creator_media_upload', {
      p_asset_id: assetId,
      p_byte_size: byteSize,
      p_scan_frame_paths: [...scanFramePaths],
    }),
  );
  if (error) return mapRpcError('confirm', error);

  const { id, visibility, published_bucket, published_path } = data;
  const status = parseCreatorMediaAssetStatus(data.status);
  if (id !== assetId || !status || !isOneOf(status, UNDER_WAY) || !isOneOf(visibility, VISIBILITIES)) {
    return fail.withCode('SUPABASE_ERROR', 'confirm_creator_media_invalid', FALLBACK);
  }
  return createBackendSuccess({ id, status, visibility, published_bucket, published_path });
}

/** Asks the server to process the asset now. Otherwise, it would do so later. */
export function invokeProcessCreatorMediaAssets(assetId: string | null | undefined): void {
  const client = getSupabaseSafe();
  if (!client) return;

  const warn = (event: string, data?: { kind: string }) =>
    logFeatureEvent({ feature: 'creator_media', event, level: 'warn', data });
  const id = assetId?.trim();
  if (!isUuid(id)) return warn('processor_kick_missing_asset');

  client.functions
    .invoke<{ ok?: boolean }>('process-creator-media-assets', { body: { limit: 1, assetId: id } })
    .then(
      ({ data, error }) => {
        if (error instanceof Error || data?.ok === false) {
          warn('processor_kick_failed', { kind: error instanceof Error ? error.name : 'processor_rejected' });
        }
      },
      () => warn('processor_kick_network_failed'),
    );
}

/** `cancelled` is false if it is too late, for example because the file is already being published. */
export async function cancelCreatorMediaUploadIntent(
  assetId: string,
): Promise<BackendResult<{ cancelled: boolean }>> {
  const write = await beginWrite(labelOf('cancel'));
  if (!write.ok) return write;

  const { client, fail } = write.data;
  const { data, error } = await withTransientRetry(() =>
    client.rpc('cancel_creator_media_upload_intent', { p_asset_id: assetId }),
  );
  if (error && /not_cancellable/i.test(error.message)) return createBackendSuccess({ cancelled: false });
  if (error) return mapRpcError('cancel', error);
  return data.id === assetId && data.status === 'cancelled'
    ? createBackendSuccess({ cancelled: true })
    : fail.withCode('SUPABASE_ERROR', 'cancel_creator_media_invalid', FALLBACK);
}

/**
 * Removes the clip. Its file is deleted too, unless other content still shows it. A reported file is kept until staff
 * have decided.
 */
export async function releasePulseClipMedia(
  clipId: string,
): Promise<BackendResult<{ assetRetained: boolean }>> {
  const write = await beginWrite(labelOf('release'));
  if (!write.ok) return write;
  if (!isUuid(clipId)) return write.data.fail.invalid('clip_id_required', FINAL);

  const { data, error } = await write.data.client
    .rpc('release_pulse_clip_media', { p_clip_id: clipId })
    .single();
  if (error) return write.data.fail.fromDatabase(error, FALLBACK);
  return createBackendSuccess({ assetRetained: data.asset_retained });
}
