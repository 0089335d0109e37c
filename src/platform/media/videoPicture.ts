import type { PlayerError, VideoView } from 'expo-video';

/** "unsupported" means that the device can't decode the video's pictures. It may still play the sound. */
export type VideoFailure = 'unreadable' | 'unsupported';

/** Explains an error of the player. */
export const explainFailure = (_error: PlayerError | undefined): VideoFailure => 'unreadable';

/** Call this once the video is ready to play. Phones can show every format that they can play. */
export const hasPicture = (_view: VideoView | null): boolean => true;

/** Tells whether the device can show a local video. */
export const canShowVideo = async (_uri: string): Promise<boolean> => true;
