import { useMemo, useState } from 'react';

import { type FollowingItem, resolveFollowingItemImageUrl } from '@/domain/following/followingItem';

export function useHomeFollowingImageSource(item: FollowingItem) {
  const url = useMemo(() => resolveFollowingItemImageUrl(item), [item]);
  const [failedUrl, setFailedUrl] = useState<string | null>(null);

  return { imageSource: url === failedUrl ? null : url, onImageError: () => setFailedUrl(url) };
}
