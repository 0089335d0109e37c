import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { isFiniteNumber, isOneOf, readOneOf } from '@/core/values/read';

export const CREATOR_MEDIA_ASSET_STATUSES = [
  'upload_registered',
  'queued',
  'scanning',
  'human_review',
  'approved_pending_publish',
  'publishing',
  'published',
  'rejected',
  'failed',
  'cancelled',
  'delete_requested',
] as const;

export type CreatorMediaAssetStatus = (typeof CREATOR_MEDIA_ASSET_STATUSES)[number];

const NEXT_STATUSES: Record<CreatorMediaAssetStatus, CreatorMediaAssetStatus[]> = {
  upload_registered: ['queued', 'failed', 'cancelled'],
  queued: ['scanning', 'failed', 'cancelled', 'delete_requested'],
  scanning: ['approved_pending_publish', 'human_review', 'rejected', 'failed', 'cancelled', 'queued'],
  human_review: ['approved_pending_publish', 'rejected', 'failed', 'cancelled'],
  approved_pending_publish: ['publishing', 'failed', 'cancelled'],
  publishing: ['published', 'approved_pending_publish', 'failed'],
  published: ['delete_requested', 'failed'],
  rejected: ['delete_requested'],
  failed: ['queued', 'approved_pending_publish', 'delete_requested'],
  cancelled: ['delete_requested'],
  delete_requested: [],
};

const PROCESSING_STATUSES = [
  'upload_registered',
  'queued',
  'scanning',
  'approved_pending_publish',
  'publishing',
];
const PROCESSING_DELAY_MS = 5 * MINUTE_MS;
const PLACEHOLDER_PREFIX = 'asset:';

export type CreatorMediaUiState = {
  tone: 'published' | 'rejected' | 'review' | 'failed' | 'processing';
  title: string;
  subtitle: string;
};

const TONES: Partial<Record<CreatorMediaAssetStatus, CreatorMediaUiState['tone']>> = {
  published: 'published',
  rejected: 'rejected',
  human_review: 'review',
  failed: 'failed',
  cancelled: 'failed',
};

export function parseCreatorMediaAssetStatus(value: unknown): CreatorMediaAssetStatus | null {
  return readOneOf(trimToEmpty(value), CREATOR_MEDIA_ASSET_STATUSES);
}

export function canTransitionCreatorMediaAsset(from: string, to: string): boolean {
  return from === to || (isOneOf(from, CREATOR_MEDIA_ASSET_STATUSES) && isOneOf(to, NEXT_STATUSES[from]));
}

export function isCreatorMediaProcessingDelayed(
  status: MaybeText,
  startedAtMs: number | null | undefined,
  nowMs = Date.now(),
): boolean {
  if (!isFiniteNumber(startedAtMs) || startedAtMs <= 0) return false;
  return PROCESSING_STATUSES.includes(trimToEmpty(status)) && nowMs - startedAtMs >= PROCESSING_DELAY_MS;
}

export function isCreatorMediaPublished(status: MaybeText): boolean {
  return trimToEmpty(status) === 'published';
}

/** What a content record carries in place of its media address until the asset is published. */
export function creatorMediaPlaceholderUrl(assetId: string): string {
  return PLACEHOLDER_PREFIX + assetId.trim();
}

export function isCreatorMediaPlaceholderUrl(url: unknown): boolean {
  return trimToEmpty(url).startsWith(PLACEHOLDER_PREFIX);
}

/** The asset that a placeholder stands for. */
export function readCreatorMediaPlaceholder(url: unknown): string | null {
  return isCreatorMediaPlaceholderUrl(url) ? trimToEmpty(url).slice(PLACEHOLDER_PREFIX.length).trim() : null;
}

export function resolveCreatorMediaUiState(status: MaybeText): CreatorMediaUiState {
  const known = parseCreatorMediaAssetStatus(status);
  const tone = (known && TONES[known]) ?? 'processing';
  return {
    tone,
    title: t(`create.creatorState.media.${tone}.title`),
    subtitle: t(`create.creatorState.media.${tone}.subtitle`),
  };
}
