import { useEffect, useImperativeHandle, useRef } from 'react';

import type { CameraFacing, CapturedFile, DeviceCameraProps } from './cameraTypes';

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
export const canRecordVideo = findVideoType() !== undefined;
export const hasLamp = false;

const stopTracks = (stream: MediaStream | null) => stream?.getTracks().forEach((track) => track.stop());

async function openCamera(facing: CameraFacing): Promise<MediaStream> {
  const facingMode = facing === 'front' ? 'user' : 'environment';
  return navigator.mediaDevices.getUserMedia({ video: { facingMode, width: { ideal: 1280 } } });
}

async function drawPicture(video: HTMLVideoElement, quality: number): Promise<CapturedFile | undefined> {
  const canvas = document.createElement('canvas');
  canvas.width = video.videoWidth;
  canvas.height = video.videoHeight;
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  const picture = await new Promise<Blob | null>((resolve) => {
    canvas.toBlob(resolve, 'image/jpeg', quality);
  });
  return picture ? { uri: URL.createObjectURL(picture) } : undefined;
}

/** The pictures of the camera, unless muted with the sound of a microphone that is open only meanwhile. */
async function startRecording(pictures: MediaStream, isMuted: boolean) {
  const sound = isMuted ? null : await navigator.mediaDevices.getUserMedia({ audio: true });
  const recorder = new MediaRecorder(
    new MediaStream([...pictures.getVideoTracks(), ...(sound?.getAudioTracks() ?? [])]),
    { mimeType: findVideoType(), videoBitsPerSecond: VIDEO_BITRATE },
  );
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));

  const file = new Promise<CapturedFile | undefined>((resolve) => {
    recorder.addEventListener('stop', () => {
      stopTracks(sound);
      const video = new Blob(parts, { type: 'video/mp4' });
      resolve(video.size > 0 ? { uri: URL.createObjectURL(video) } : undefined);
    });
  });
  recorder.start();
  return { recorder, file };
}

const ignore = () => undefined;

/** The browser's camera, filling its parent. It has no flash. */
export function DeviceCamera({ ref, facing, mute, onReady, onFailed }: DeviceCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const stream = useRef<MediaStream | null>(null);
  const stopRecording = useRef<() => void>(ignore);

  useEffect(() => {
    let isClosed = false;
    openCamera(facing).then(
      (opened) => {
        if (isClosed || !video.current) return stopTracks(opened);
        stream.current = opened;
        video.current.srcObject = opened;
      },
      () => !isClosed && onFailed(),
    );
    return () => {
      isClosed = true;
      stopRecording.current();
      stopTracks(stream.current);
      stream.current = null;
    };
  }, [facing, onFailed]);

  useImperativeHandle(
    ref,
    () => ({
      takePicture: async (quality) => (video.current ? drawPicture(video.current, quality) : undefined),

      async record(maxSeconds) {
        if (!stream.current) return undefined;
        let isWanted = true;
        stopRecording.current = () => void (isWanted = false);
        const { recorder, file } = await startRecording(stream.current, mute);
        const stop = () => recorder.state === 'recording' && recorder.stop();
        stopRecording.current = stop;
        if (!isWanted) stop();

        const limit = setTimeout(stop, maxSeconds * 1000);
        return file.finally(() => clearTimeout(limit));
      },

      stopRecording: () => stopRecording.current(),
    }),
    [mute],
  );

  return (
    <video
      ref={video}
      autoPlay
      muted
      playsInline
      onLoadedData={onReady}
      style={{
        position: 'absolute',
        width: '100%',
        height: '100%',
        objectFit: 'cover',
        // People know themselves from the mirror. The picture that is taken is not turned.
        transform: facing === 'front' ? 'scaleX(-1)' : undefined,
      }}
    />
  );
}
