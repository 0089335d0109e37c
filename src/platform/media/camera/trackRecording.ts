import type { CapturedFile } from './cameraTypes';

// The first that the browser can write. H.264 plays everywhere, and nothing converts a video later.
const VIDEO_TYPES = [
  'video/mp4;codecs=avc1.42E01F,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01F,opus',
  'video/mp4',
];
const VIDEO_BITRATE = 3_000_000;
const MIN_CLIP_MS = 1000;
/** How often a browser hands over what it has. It begins once the first pictures are in, which come after the sound. */
const HANDOVER_MS = 100;

const findVideoType = () =>
  typeof MediaRecorder === 'undefined'
    ? undefined
    : VIDEO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

/** Some browsers write only WebM, which phones do not play. */
export const canRecordTracks = findVideoType() !== undefined;

/** Nothing without pictures: a browser that had no time for them writes a video of sound alone. */
async function saveVideo(parts: readonly Blob[]): Promise<CapturedFile | undefined> {
  const video = new Blob([...parts], { type: 'video/mp4' });
  const text = new TextDecoder('latin1').decode(await video.arrayBuffer());
  return text.includes('vide') ? { uri: URL.createObjectURL(video) } : undefined;
}

/** Records the pictures and sound of a browser's tracks, until it is stopped or has lasted this long. */
export function recordTracks(tracks: readonly MediaStreamTrack[], maxSeconds: number) {
  const recorder = new MediaRecorder(new MediaStream([...tracks]), {
    mimeType: findVideoType(),
    videoBitsPerSecond: VIDEO_BITRATE,
  });
  const startedAt = Date.now();
  const parts: Blob[] = [];
  let isStopping = false;
  const end = () => {
    if (recorder.state === 'recording') recorder.stop();
  };
  const stop = () =>
    void setTimeout(
      () => {
        isStopping = true;
        if (parts.length > 0) end();
      },
      startedAt + MIN_CLIP_MS - Date.now(),
    );
  recorder.addEventListener('dataavailable', ({ data }) => {
    if (data.size > 0) parts.push(data);
    if (isStopping && parts.length > 0) end();
  });

  const file = new Promise<CapturedFile | undefined>((resolve) => {
    const limit = setTimeout(end, maxSeconds * 1000);
    recorder.addEventListener('stop', () => {
      clearTimeout(limit);
      resolve(saveVideo(parts));
    });
  });
  recorder.start(HANDOVER_MS);
  return { file, stop };
}
