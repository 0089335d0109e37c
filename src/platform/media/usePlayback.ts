import type { VideoPlayer, VideoView } from 'expo-video';
import { type RefObject, useEffect, useRef } from 'react';

import { subscribeToAppState } from '../app/appState';
import { turnOnSound } from './soundPermission';
import { runVideoPlayerCommand } from './videoPlayerGuard';

/**
 * Phones pause a video when the member leaves the app and never resume it, so this resumes it. A video with its own
 * buttons stays paused after a return, because the member may have paused it there.
 */
export function usePlayback(player: VideoPlayer, isPlaying: boolean, hasControls = false): void {
  const begun = useRef<VideoPlayer>(undefined);
  useEffect(() => {
    if (!isPlaying) return runVideoPlayerCommand(() => player.pause());
    if (hasControls && begun.current === player) return undefined;
    begun.current = player;
    const play = () => runVideoPlayerCommand(() => player.play());
    play();
    return hasControls ? undefined : subscribeToAppState((state) => state === 'active' && play());
  }, [hasControls, isPlaying, player]);
}

/**
 * Call this after `usePlayback`, and give the returned ref to the video's view. The video starts without sound, because a
 * browser may refuse to start it with sound.
 */
export function useSound(
  player: VideoPlayer,
  { isPlaying, hasSound }: { isPlaying: boolean; hasSound: boolean },
): RefObject<VideoView | null> {
  const view = useRef<VideoView>(null);
  useEffect(() => {
    const setMuted = (isMuted: boolean) => runVideoPlayerCommand(() => void (player.muted = isMuted));
    if (!hasSound) return setMuted(true);
    return isPlaying ? turnOnSound(view.current, setMuted) : undefined;
  }, [hasSound, isPlaying, player]);
  return view;
}
