import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { createVideoPlayer } from 'expo-video';

import { runVideoPlayerCommand } from './videoPlayerGuard';

const FRAME_QUALITY = 0.7;

/** Saves still pictures of a video as JPEGs. `chooseTimes` gets the video's length in seconds. */
export async function captureVideoFrames(
  uri: string,
  chooseTimes: (durationSeconds: number) => number[],
  width: number,
): Promise<string[]> {
  const player = createVideoPlayer(null);
  try {
    await player.replaceAsync(uri);
    const frames = await player.generateThumbnailsAsync(chooseTimes(player.duration), { maxWidth: width });
    const saved = frames.map(async (frame) => {
      const picture = await ImageManipulator.manipulate(frame).resize({ width }).renderAsync();
      return picture.saveAsync({ format: SaveFormat.JPEG, compress: FRAME_QUALITY });
    });
    return (await Promise.all(saved)).map((picture) => picture.uri);
  } finally {
    runVideoPlayerCommand(() => player.release());
  }
}
