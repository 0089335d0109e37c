import { getSupabaseSafe } from '@/core/backend/client';
import { requireResponse } from '@/core/backend/transientRetry';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import type { CreatorMediaPlayback } from '@/domain/media/creatorMedia';
import {
  type CreatorMediaAssetStatus,
  isCreatorMediaPublished,
  parseCreatorMediaAssetStatus,
} from '@/domain/media/creatorMediaStatus';

import { signStorageUrl } from '../signedUrls';

const PREVIEW_LINK_MS = 10 * MINUTE_MS;

const unplayable = (status: string): CreatorMediaPlayback => ({ status, displayUrl: null, posterUrl: null });

export async function fetchCreatorMediaAssetStatus(assetId: string): Promise<CreatorMediaAssetStatus | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(assetId)) return null;
  const { data } = await client.from('creator_media_assets').select('status').eq('id', assetId).maybeSingle();
  return parseCreatorMediaAssetStatus(data?.status);
}

export async function resolveCreatorMediaPlayback(assetId: string): Promise<CreatorMediaPlayback> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(assetId)) return unplayable('failed');
  const { data: asset } = requireResponse(
    await client.rpc('resolve_creator_media_asset', { p_asset_id: assetId }).maybeSingle(),
  );

  const status = trimToNull(asset?.status) ?? 'failed';
  if (!asset || !isCreatorMediaPublished(status)) return unplayable(status);
  const displayUrl = trimToNull(asset.display_url);
  if (displayUrl) return { status, displayUrl, posterUrl: trimToNull(asset.poster_url) };

  const bucket = trimToNull(asset.published_bucket);
  const sign = async (path: unknown) => {
    const objectPath = trimToNull(path);
    return bucket && objectPath ? signStorageUrl({ bucket, objectPath }) : null;
  };
  const [signedMedia, signedPoster] = await Promise.all([
    sign(asset.published_path),
    sign(asset.poster_path),
  ]);
  return { status, displayUrl: signedMedia, posterUrl: signedPoster };
}

async function readPreview(assetId: string): Promise<CreatorMediaPlayback> {
  const playback = await resolveCreatorMediaPlayback(assetId);
  const client = getSupabaseSafe();
  if (playback.displayUrl || !client || !isUuid(assetId)) return playback;

  const { data: asset } = requireResponse(
    await client
      .from('creator_media_assets')
      .select('status, quarantine_bucket, quarantine_path, scan_frame_paths, poster_path')
      .eq('id', assetId)
      .maybeSingle(),
  );
  if (!asset) return playback;
  // The media was published meanwhile, so its files have moved.
  if (isCreatorMediaPublished(asset.status)) return resolveCreatorMediaPlayback(assetId);

  const status = trimToEmpty(asset.status) || playback.status;
  // A photo has no separate poster.
  const still = asset.poster_path ?? asset.scan_frame_paths.find((path) => path !== asset.quarantine_path);
  const sign = (objectPath: string) =>
    signStorageUrl({ bucket: asset.quarantine_bucket, objectPath }, PREVIEW_LINK_MS);
  const [displayUrl, posterUrl] = await Promise.all([
    sign(asset.quarantine_path),
    still ? sign(still) : null,
  ]);
  return { status, displayUrl, posterUrl };
}

/** Without this cache, a picture that scrolls back into view would be blank until its address has loaded again. */
const previews = new Map<string, { playback: CreatorMediaPlayback; expiresAt: number }>();
subscribeToAccountChange(() => previews.clear());

export function peekCreatorMediaPreview(assetId: string | null): CreatorMediaPlayback | null {
  const kept = previews.get(assetId ?? '');
  return kept && kept.expiresAt > Date.now() ? kept.playback : null;
}

/** Also returns the member's own media before it is published. */
export async function resolveOwnedCreatorMediaPreview(assetId: string): Promise<CreatorMediaPlayback> {
  const account = captureAccount();
  const playback = await readPreview(assetId);
  if (playback.displayUrl && account.isCurrent())
    previews.set(assetId, { playback, expiresAt: Date.now() + PREVIEW_LINK_MS / 2 });
  return playback;
}
