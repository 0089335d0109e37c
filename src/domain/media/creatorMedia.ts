import type { Tables } from '@/core/backend/database.generated';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber } from '@/core/values/read';

import type { CreatorMediaAssetStatus } from './creatorMediaStatus';

/** Only the server changes an asset. */
export type CreatorMediaAsset = Tables<'creator_media_assets'>;

export type CreatorMediaSurface =
  | 'pulse_clip'
  | 'pulse_post'
  | 'scene'
  | 'highlight'
  | 'live_clip'
  | 'event_cover';

export type CreatorMediaVisibility = 'public' | 'unlisted' | 'private';

export type CreatorMediaUploadRequest = {
  localUri: string;
  mediaType: 'photo' | 'video';
  /** The same for all attempts to publish one file. */
  clientUploadId: string;
  /** The content that uses the file decides who can really see it. */
  visibility: CreatorMediaVisibility;
  publishedBucket: string;
  surface: CreatorMediaSurface;
  abortSignal?: AbortSignal;
};

export type CreatorMediaUploadIntent = {
  assetId: string;
  quarantineBucket: string;
  quarantinePath: string;
  status: CreatorMediaAssetStatus;
};

/** A file that is stored in quarantine. The server processes it only after it is confirmed. */
export type PreparedCreatorMediaUpload = {
  assetId: string;
  quarantineBucket: string;
  quarantinePath: string;
  contentType: string;
  byteSize: number;
  /** The pictures that moderation checks: the still frames of a video, or the photo itself. */
  scanFramePaths: string[];
  /** A local picture of the file, shown until the server's version is available. */
  stillUri?: string;
};

export type CreatorMediaPlayback = {
  /** A `CreatorMediaAssetStatus`. Also "failed" if the status is unknown. */
  status: string;
  displayUrl: string | null;
  posterUrl: string | null;
};

export const CREATOR_MEDIA_SCAN_FRAME_MAX_WIDTH = 720;

const UNKNOWN_DURATION_TIMES = [0.25, 1.5, 3];
const CLOSEST_FRAMES_SECONDS = 0.05;

export function scanFrameObjectPath(quarantinePath: string, index: number): string {
  return `${quarantinePath.trim()}.frame-${index}.jpg`;
}

export function resolveVideoScanTimesSeconds(durationSeconds: number | null | undefined): number[] {
  if (!isFiniteNumber(durationSeconds) || durationSeconds <= 0) return UNKNOWN_DURATION_TIMES;

  const last = Math.max(0, durationSeconds - CLOSEST_FRAMES_SECONDS);
  const times = [Math.min(0.25, durationSeconds * 0.08), durationSeconds / 2, durationSeconds - 0.35].map(
    (time) => clamp(time, 0, last),
  );
  return times.filter((time, index) =>
    times.slice(0, index).every((earlier) => Math.abs(time - earlier) >= CLOSEST_FRAMES_SECONDS),
  );
}
