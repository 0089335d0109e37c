import type { CapturedFile } from './cameraTypes';

// The first supported type is used. H.264 plays everywhere, and videos aren't converted later.
const VIDEO_TYPES = [
  'video/mp4;codecs=avc1.42E01F,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01F,opus',
  'video/mp4',
];
const VIDEO_BITRATE = 3_000_000;
const MIN_CLIP_MS = 1000;
/**
 * How often the browser delivers recorded data. It delivers none before the first picture, so `stop` waits for the
 * first data.
 */
const HANDOVER_MS = 100;

const findVideoType = () =>
  typeof MediaRecorder === 'undefined'
    ? undefined
    : VIDEO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

/** False in browsers that can only record WebM, which iPhones can't play. */
export const canRecordTracks = findVideoType() !== undefined;

/** Returns undefined for a video without pictures. A browser may write one if the recording was too short. */
async function saveVideo(parts: readonly Blob[]): Promise<CapturedFile | undefined> {
  const video = new Blob([...parts], { type: 'video/mp4' });
  const text = new TextDecoder('latin1').decode(await video.arrayBuffer());
  return text.includes('vide') ? { uri: URL.createObjectURL(video) } : undefined;
}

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
