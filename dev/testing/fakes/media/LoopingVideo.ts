import { createElement } from 'react';

import type { LoopingVideoProps } from '@/platform/media/LoopingVideo';

export function LoopingVideo({ uri, hasSound = false, isPlaying = true, onFailed }: LoopingVideoProps) {
  return createElement('View', { testID: `video:${uri}`, hasSound, isPlaying, onFailed });
}
