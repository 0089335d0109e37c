import { useState } from 'react';

import { getContentShadowKey } from '@/stores/social/contentShadow';

import { useContentShadow } from './useContentShadow';

/** A card's comment count, including comments added or deleted on this device since the count was read. */
export function useCardCommentCount(contentType: string, contentId: string, count = 0): number {
  const key = getContentShadowKey(contentType, contentId);
  const tally = useContentShadow(key)?.commentTally ?? 0;
  const [read, setRead] = useState({ key, count, tally });
  if (read.key !== key || read.count !== count) setRead({ key, count, tally });
  return Math.max(0, read.count + tally - read.tally);
}
