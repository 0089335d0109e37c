import { useEffect } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { SECOND_MS } from '@/core/time/durations';
import {
  type CreatorMediaAssetStatus,
  isCreatorMediaUnderWay,
  parseCreatorMediaAssetStatus,
} from '@/domain/media/creatorMediaStatus';
import { fetchCreatorMediaAssetStatus } from '@/services/media/creator/playback';
import { subscribeToCreatorMediaStatus } from '@/services/media/creator/statusUpdates';
import { dropRefusedMedia } from '@/stores/media/publishedMediaFeeds';

import { useScopedValue } from '../reads/useScopedValue';

const POLL_MS = 20 * SECOND_MS;

async function readStatus(assetId: string): Promise<CreatorMediaAssetStatus> {
  const status = await fetchCreatorMediaAssetStatus(assetId);
  if (!status) throw new Error('creator_media_status_unknown');
  return status;
}

export function useCreatorMediaAssetStatus(
  assetId: MaybeText,
  knownStatus?: MaybeText,
): CreatorMediaAssetStatus | null {
  const id = trimToEmpty(assetId);
  const { value, reload } = useScopedValue(isUuid(id) ? id : null, () => readStatus(id), {
    reloadOn: [
      subscribeToForegroundReturn,
      (readAgain) => subscribeToCreatorMediaStatus(id, readAgain, readAgain),
    ],
  });
  const status = value ?? parseCreatorMediaAssetStatus(knownStatus);
  const isWatched = isUuid(id) && (status === null || isCreatorMediaUnderWay(status));

  const isRefused = status === 'rejected';
  useEffect(() => {
    if (isRefused) dropRefusedMedia(id);
  }, [id, isRefused]);

  // Also reload regularly, in case the live feed misses a change.
  useEffect(() => {
    if (!isWatched) return undefined;
    const timer = setInterval(() => void reload(), POLL_MS);
    return () => clearInterval(timer);
  }, [isWatched, reload]);

  return status;
}
