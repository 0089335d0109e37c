import { createElement } from 'react';

import type { LoopingVideoProps } from '@/platform/media/LoopingVideo';

export function LoopingVideo({ uri }: LoopingVideoProps) {
  return createElement('View', { testID: `video:${uri}` });
}
