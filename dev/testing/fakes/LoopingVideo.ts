import { createElement } from 'react';

import type { LoopingVideoProps } from '@/platform/LoopingVideo';

export function LoopingVideo({ uri }: LoopingVideoProps) {
  return createElement('View', { testID: `video:${uri}` });
}
