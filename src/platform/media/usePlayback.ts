import type { VideoPlayer } from 'expo-video';
import { useEffect } from 'react';

import { subscribeToAppState } from '../app/appState';
import { runVideoPlayerCommand } from './videoPlayerGuard';

/** Plays or pauses a video. A phone pauses it when the app is left, and never goes on by itself. */
export function usePlayback(player: VideoPlayer, isPlaying: boolean): void {
  useEffect(() => {
    if (!isPlaying) return runVideoPlayerCommand(() => player.pause());
    const play = () => runVideoPlayerCommand(() => player.play());
    play();
    return subscribeToAppState((state) => state === 'active' && play());
  }, [isPlaying, player]);
}
