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
  /** An address that can be opened. Absent while it is looked up, and for those who may not see the media. */
  url?: string;
  /** The picture to draw: the same, but for a video behind a placeholder its poster. */
  stillUrl?: string;
  isLoading: boolean;
};

/**
 * What to draw for the address of a clip, a post or a cover. Those that are private, or still being processed, carry a
 * placeholder, which only their audience can turn into an address. Any other address comes back as it is.
 */
export function useCreatorMedia(address: MaybeText, mediaType?: string): ShownMedia {
  const isSignedIn = useSessionOwnerId() !== null;
  const assetId = isSignedIn ? readCreatorMediaPlaceholder(address) : null;
  const { value, isLoading, reload } = useScopedValue(
    assetId,
    () => resolveOwnedCreatorMediaPreview(assetId ?? ''),
    { peek: () => peekCreatorMediaPreview(assetId) },
  );

  // The file moves once it is published.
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
