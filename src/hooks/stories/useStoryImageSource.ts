import { useMemo } from 'react';

import { fallbackMedia } from '@/domain/imagery/catalog/fallbackMedia';
import { resolveBundledStoryHero } from '@/domain/imagery/catalog/seedImages';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import type { StoryItem } from '@/domain/stories/storyItem';

export function useStoryImageSource({ id, name, avatar, hasRealContent }: StoryItem): ImageSource {
  return useMemo(() => {
    const uri = resizedImageUrl(displayableMediaUri(avatar), 'avatar');
    if (hasRealContent) return uri ? { uri } : fallbackMedia.globalProfileAvatar.src;
    return resolveBundledStoryHero(id, name) ?? (uri ? { uri } : fallbackMedia.globalVenueThumb.src);
  }, [avatar, hasRealContent, id, name]);
}
