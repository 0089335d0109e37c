import { getSupabaseSafe } from '@/core/backend/client';
import type { Json } from '@/core/backend/database.generated';
import { captureMessage } from '@/core/telemetry/captureError';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import {
  allowsImmediatePublishSurface,
  evaluateMediaUploadPolicy,
  type MediaReviewPriority,
  type MediaUploadSurface,
  normalizeMediaContentType,
} from '@/domain/media/uploadPolicy';

type StoredUpload = {
  uploaderUserId: string;
  surface: MediaUploadSurface;
  bucket: string;
  objectPath: string;
  mediaUrl?: string | null;
  contentType?: string | null;
  byteLength?: number | null;
  priority?: MediaReviewPriority;
  targetType?: string | null;
  targetId?: string | null;
  metadata?: Record<string, Json>;
};

/** If this returns false, the file may never be reviewed, so the caller must report a failure. */
export async function recordMediaUploadModeration(upload: StoredUpload): Promise<boolean> {
  const { surface, contentType, byteLength } = upload;
  const client = getSupabaseSafe();
  const bucket = upload.bucket.trim();
  const objectPath = upload.objectPath.trim();
  if (!client || !isUuid(upload.uploaderUserId) || !bucket || !objectPath) return false;

  const policy = evaluateMediaUploadPolicy({
    surface,
    contentType,
    byteLength,
    allowImmediatePublish: allowsImmediatePublishSurface(surface),
  });
  const { error } = await client.from('media_upload_moderation_events').insert({
    uploader_user_id: upload.uploaderUserId,
    surface,
    bucket,
    object_path: objectPath,
    media_url: trimToNull(upload.mediaUrl),
    content_type: normalizeMediaContentType(contentType) || null,
    byte_length: byteLength ?? null,
    priority: upload.priority ?? policy.priority,
    decision: policy.decision,
    decision_reason: policy.reason,
    review_status: 'pending',
    target_type: trimToNull(upload.targetType),
    target_id: trimToNull(upload.targetId),
    metadata: upload.metadata ?? {},
  });

  if (error) {
    captureMessage('media_upload_moderation_insert_failed', 'SUPABASE_ERROR', {
      feature: 'media_moderation',
      action: 'enqueue',
      surface,
      bucket,
    });
  }
  return !error;
}
