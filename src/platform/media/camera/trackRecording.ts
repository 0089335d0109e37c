import type { CapturedFile } from './cameraTypes';

// The first that the browser can write. H.264 plays everywhere, and nothing converts a video later.
const VIDEO_TYPES = [
  'video/mp4;codecs=avc1.42E01F,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01F,opus',
  'video/mp4',
];
const VIDEO_BITRATE = 3_000_000;

const findVideoType = () =>
  typeof MediaRecorder === 'undefined'
    ? undefined
    : VIDEO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

/** Some browsers write only WebM, which phones do not play. */
export const canRecordTracks = findVideoType() !== undefined;

/** Records the pictures and sound of a browser's tracks, until it is stopped or has lasted this long. */
export function recordTracks(tracks: readonly MediaStreamTrack[], maxSeconds: number) {
  const recorder = new MediaRecorder(new MediaStream([...tracks]), {
    mimeType: findVideoType(),
    videoBitsPerSecond: VIDEO_BITRATE,
  });
  const stop = () => {
    if (recorder.state === 'recording') recorder.stop();
  };
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));

  const file = new Promise<CapturedFile | undefined>((resolve) => {
    const limit = setTimeout(stop, maxSeconds * 1000);
    recorder.addEventListener('stop', () => {
      clearTimeout(limit);
      const video = new Blob(parts, { type: 'video/mp4' });
      resolve(video.size > 0 ? { uri: URL.createObjectURL(video) } : undefined);
    });
  });
  recorder.start();
  return { file, stop };
}
