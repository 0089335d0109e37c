import { type ComponentType, useEffect, useState } from 'react';

import type { LoopingVideoProps } from '@/platform/media/LoopingVideo';

interface LazyVideoProps extends LoopingVideoProps {
  /** Called if the player can't be loaded. It is tried again when this component is next mounted. */
  onUnavailable?: () => void;
}

let loadedPlayer: ComponentType<LoopingVideoProps> | undefined;

async function loadPlayer() {
  const { LoopingVideo } = await import('@/platform/media/LoopingVideo');
  return (loadedPlayer = LoopingVideo);
}

const ignore = () => undefined;

/**
 * A browser loads the player only when a video is to play, and this shows nothing until then. Don't use React's `lazy`
 * here, because it never tries again after a failure.
 */
export function LazyVideo({ onUnavailable = ignore, ...props }: LazyVideoProps) {
  const [Player, setPlayer] = useState(() => loadedPlayer);

  useEffect(() => {
    if (!Player) loadPlayer().then((player) => setPlayer(() => player), onUnavailable);
  }, [Player, onUnavailable]);

  return Player ? <Player {...props} /> : null;
}
