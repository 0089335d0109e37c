import { drawPicture, saveAsJpeg } from './canvasPictures';

const FRAME_QUALITY = 0.7;
const LOAD_TIMEOUT_MS = 10_000;

function waitFor(video: HTMLVideoElement, event: 'loadeddata' | 'seeked'): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`video_${event}_timeout`)), LOAD_TIMEOUT_MS);
    const finish = (settle: () => void) => () => {
      clearTimeout(timer);
      settle();
    };
    video.addEventListener(event, finish(resolve), { once: true });
    video.addEventListener(
      'error',
      finish(() => reject(new Error('video_unreadable'))),
      { once: true },
    );
  });
}

async function drawFrame(video: HTMLVideoElement, seconds: number, maxWidth: number): Promise<string> {
  const sought = waitFor(video, 'seeked');
  video.currentTime = seconds;
  await sought;

  return saveAsJpeg(drawPicture(video, Math.min(1, maxWidth / video.videoWidth)), FRAME_QUALITY);
}

/** `chooseTimes` gets the video's length in seconds. Some recordings don't contain it, and then it is `Infinity`. */
export async function captureVideoFrames(
  uri: string,
  chooseTimes: (durationSeconds: number) => number[],
  width: number,
): Promise<string[]> {
  const video = document.createElement('video');
  video.muted = true;
  video.playsInline = true;
  video.preload = 'auto';
  const loaded = waitFor(video, 'loadeddata');
  video.src = uri;
  await loaded;
  // The browser can't decode the video's pictures, so a frame would be empty.
  if (video.videoWidth === 0) throw new Error('video_unsupported');

  const frames: string[] = [];
  for (const seconds of chooseTimes(video.duration)) frames.push(await drawFrame(video, seconds, width));
  video.removeAttribute('src');
  video.load();
  return frames;
}
