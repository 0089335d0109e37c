import type { TranslationKey } from '@i18n/translationKey';

import { containsAny } from '@/core/text/words';

import { isHighlightPublishMode } from './mediaBuckets';
import type { CapturedMediaPublishMode } from './mediaBuckets';

const IMAGES = ['image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif'];
const VIDEOS = ['video/mp4', 'video/quicktime', 'video/x-m4v'];
const GIF = 'image/gif';

export const MESSAGE_MEDIA_AUDIO_MIME = ['audio/mp4', 'audio/m4a', 'audio/aac', 'audio/wav', 'audio/x-caf'];

export type MediaReviewPriority = 'high' | 'normal';

type SurfaceRules = {
  types: string[];
  route: 'quarantine' | 'publish_at_once' | 'own_review';
  priority: MediaReviewPriority;
};

const SURFACES = {
  pulse_clip: { types: [...IMAGES, ...VIDEOS], route: 'quarantine', priority: 'normal' },
  scene: { types: [...IMAGES, ...VIDEOS], route: 'quarantine', priority: 'normal' },
  highlight: { types: [...IMAGES, ...VIDEOS], route: 'quarantine', priority: 'normal' },
  live_clip: { types: [...IMAGES, ...VIDEOS], route: 'publish_at_once', priority: 'high' },
  event_cover: { types: [...IMAGES, ...VIDEOS, GIF], route: 'quarantine', priority: 'normal' },
  comment: { types: [...IMAGES, GIF], route: 'quarantine', priority: 'normal' },
  dm_image: { types: [...IMAGES, GIF], route: 'publish_at_once', priority: 'normal' },
  dm_video: { types: VIDEOS, route: 'publish_at_once', priority: 'normal' },
  dm_voice: { types: MESSAGE_MEDIA_AUDIO_MIME, route: 'publish_at_once', priority: 'normal' },
  avatar: { types: IMAGES, route: 'own_review', priority: 'high' },
} satisfies Record<string, SurfaceRules>;

export type MediaUploadSurface = keyof typeof SURFACES;

export type MediaUploadPolicyDecision = {
  decision: 'reject_mime' | 'reject_size' | 'allow_active' | 'allow_pending_review';
  priority: MediaReviewPriority;
  reason: string;
};

export function normalizeMediaContentType(mimeType: string | null | undefined): string {
  return mimeType?.split(';')[0]?.trim().toLowerCase() ?? '';
}

export function isAllowedMediaMimeForSurface(
  surface: MediaUploadSurface,
  mimeType: string | null | undefined,
): boolean {
  return SURFACES[surface].types.includes(normalizeMediaContentType(mimeType));
}

export function resolveModerationPriority(surface: MediaUploadSurface): MediaReviewPriority {
  return SURFACES[surface].priority;
}

export function allowsImmediatePublishSurface(surface: MediaUploadSurface): boolean {
  return SURFACES[surface].route === 'publish_at_once';
}

export function resolveModerationSurfaceForPublishMode(
  mode: CapturedMediaPublishMode,
): 'scene' | 'live_clip' | 'highlight' | 'pulse_clip' {
  if (mode === 'scene' || mode === 'live_clip') return mode;
  return isHighlightPublishMode(mode) ? 'highlight' : 'pulse_clip';
}

export function evaluateMediaUploadPolicy(upload: {
  surface: MediaUploadSurface;
  contentType: string | null | undefined;
  byteLength?: number | null;
  maxBytes?: number | null;
  allowImmediatePublish?: boolean;
}): MediaUploadPolicyDecision {
  const priority = resolveModerationPriority(upload.surface);
  const maxBytes = upload.maxBytes ?? 0;
  if (!isAllowedMediaMimeForSurface(upload.surface, upload.contentType)) {
    return { decision: 'reject_mime', priority, reason: 'mime_not_allowed' };
  }
  if (maxBytes > 0 && (upload.byteLength ?? 0) > maxBytes) {
    return { decision: 'reject_size', priority, reason: 'file_too_large' };
  }
  return upload.allowImmediatePublish
    ? { decision: 'allow_active', priority, reason: 'immediate_publish_with_audit' }
    : { decision: 'allow_pending_review', priority, reason: 'public_ugc_requires_review' };
}

const UPLOAD_FAILURE_MESSAGES = {
  RLS_DENIED: 'outcomes.uploadDenied',
  SCHEMA_UNAVAILABLE: 'outcomes.uploadUnavailable',
  SUPABASE_ERROR: 'outcomes.uploadFailed',
} as const;

type StorageUploadErrorCode = keyof typeof UPLOAD_FAILURE_MESSAGES;

export function classifyStorageUploadError(message: string): StorageUploadErrorCode {
  const text = message.toLowerCase();
  if (text.includes('bucket') && containsAny(text, ['not found', 'not exist'])) return 'SCHEMA_UNAVAILABLE';
  return containsAny(text, ['policy', 'permission', 'row-level security', 'rls'])
    ? 'RLS_DENIED'
    : 'SUPABASE_ERROR';
}

export function storageUploadFailureMessage(code: StorageUploadErrorCode): TranslationKey {
  return UPLOAD_FAILURE_MESSAGES[code];
}
