import { useEffect } from 'react';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import {
  isCreatorMediaPlaceholderUrl,
  isCreatorMediaUnderWay,
  readCreatorMediaPlaceholder,
} from '@/domain/media/creatorMediaStatus';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { peekCreatorMediaPreview, resolveOwnedCreatorMediaPreview } from '@/services/media/creator/playback';
import { subscribeToCreatorMediaStatus } from '@/services/media/creator/statusUpdates';

import { useScopedValue } from '../reads/useScopedValue';

export type ShownMedia = {
  /** Undefined while the address is being looked up, and if the viewer may not see the media. */
  url?: string;
  /** The poster of a private or unprocessed video. For all other media, the same as `url`. */
  stillUrl?: string;
  isLoading: boolean;
};

/** Private and unprocessed media have a placeholder address, which only their audience can resolve. */
export function useCreatorMedia(address: MaybeText, mediaType?: string): ShownMedia {
  const isSignedIn = useSessionOwnerId() !== null;
  const assetId = isSignedIn ? readCreatorMediaPlaceholder(address) : null;
  const { value, isLoading, reload } = useScopedValue(
    assetId,
    () => resolveOwnedCreatorMediaPreview(assetId ?? ''),
    { peek: () => peekCreatorMediaPreview(assetId) },
  );

  // The file's address changes when it is published, so look it up again.
  const isUnderWay = isCreatorMediaUnderWay(value?.status);
  useEffect(() => {
    if (!assetId || !isUnderWay) return undefined;
    const update = () => void reload();
    return subscribeToCreatorMediaStatus(assetId, update, update);
  }, [assetId, isUnderWay, reload]);

  const isBehindPlaceholder = isCreatorMediaPlaceholderUrl(address);
  const url = (isBehindPlaceholder ? value?.displayUrl : trimToNull(address)) ?? undefined;
  const poster = isBehindPlaceholder ? value?.posterUrl : null;
  const stillUrl = poster ?? (isBehindPlaceholder && mediaType === 'video' ? undefined : url);
  return { url, stillUrl, isLoading: isLoading && !value };
}
