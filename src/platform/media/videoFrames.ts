import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { createVideoPlayer, type VideoPlayer } from 'expo-video';

import { runVideoPlayerCommand } from './videoPlayerGuard';

const FRAME_QUALITY = 0.7;

/** The player knows the length only some time after it has accepted the file. */
async function load(player: VideoPlayer, uri: string): Promise<number> {
  const duration = new Promise<number>((resolve, reject) => {
    // An empty player also sends this event, without a source.
    player.addListener('sourceLoad', (loaded) => loaded.videoSource && resolve(loaded.duration));
    player.addListener('statusChange', ({ status, error }) => {
      if (status === 'error') reject(new Error(error?.message));
    });
  });
  await Promise.all([duration, player.replaceAsync(uri)]);
  return duration;
}

export async function captureVideoFrames(
  uri: string,
  chooseTimes: (durationSeconds: number) => number[],
  width: number,
): Promise<string[]> {
  const player = createVideoPlayer(null);
  try {
    const times = chooseTimes(await load(player, uri));
    const frames = await player.generateThumbnailsAsync(times, { maxWidth: width });
    const saved = frames.map(async (frame) => {
      const picture = await ImageManipulator.manipulate(frame).resize({ width }).renderAsync();
      return picture.saveAsync({ format: SaveFormat.JPEG, compress: FRAME_QUALITY });
    });
    return (await Promise.all(saved)).map((picture) => picture.uri);
  } finally {
    runVideoPlayerCommand(() => player.release());
  }
}
