import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isOneOf, readOneOf } from '@/core/values/read';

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

const FINAL_STATUSES = ['published', 'rejected', 'failed', 'cancelled', 'delete_requested'];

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

export function isCreatorMediaPublished(status: MaybeText): boolean {
  return trimToEmpty(status) === 'published';
}

export function isCreatorMediaUnderWay(status: MaybeText): boolean {
  const known = parseCreatorMediaAssetStatus(status);
  return known !== null && !isOneOf(known, FINAL_STATUSES);
}

export function isCreatorMediaWithdrawn(status: CreatorMediaAssetStatus | null): boolean {
  return isOneOf(status, ['cancelled', 'delete_requested']);
}

/** Records contain this text in place of a file's URL, unless the file is published and public. */
export function creatorMediaPlaceholderUrl(assetId: string): string {
  return PLACEHOLDER_PREFIX + assetId.trim();
}

export function isCreatorMediaPlaceholderUrl(url: unknown): boolean {
  return trimToEmpty(url).startsWith(PLACEHOLDER_PREFIX);
}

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
