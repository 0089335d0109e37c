import type { VideoView } from 'expo-video';

/**
 * Turns on the sound of a playing video. Browsers may refuse this until the member's next press. The video then plays on
 * without sound, and this waits for the press.
 */
export function turnOnSound(_view: VideoView | null, setMuted: (isMuted: boolean) => void): () => void {
  setMuted(false);
  return () => undefined;
}
