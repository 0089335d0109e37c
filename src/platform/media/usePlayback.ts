import type { VideoPlayer } from 'expo-video';
import { useEffect } from 'react';

import { subscribeToAppState } from '../app/appState';
import { whenSoundIsAllowed } from './soundPermission';
import { runVideoPlayerCommand } from './videoPlayerGuard';

/** Phones pause a video when the member leaves the app and never resume it, so this resumes it. */
export function usePlayback(player: VideoPlayer, isPlaying: boolean): void {
  useEffect(() => {
    if (!isPlaying) return runVideoPlayerCommand(() => player.pause());
    const play = () => runVideoPlayerCommand(() => player.play());
    play();
    return subscribeToAppState((state) => state === 'active' && play());
  }, [isPlaying, player]);
}

export function useSound(player: VideoPlayer, hasSound: boolean): void {
  useEffect(() => {
    const mute = (isMuted: boolean) => runVideoPlayerCommand(() => void (player.muted = isMuted));
    return hasSound ? whenSoundIsAllowed(() => mute(false)) : mute(true);
  }, [hasSound, player]);
}
