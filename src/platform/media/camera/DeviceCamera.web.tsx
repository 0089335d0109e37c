import { useEffect, useImperativeHandle, useRef } from 'react';

import { drawPicture, saveAsJpeg } from '../canvasPictures';
import type { CameraFacing, CapturedFile, DeviceCameraProps } from './cameraTypes';
import { canRecordTracks, recordTracks } from './trackRecording';

export const canRecordVideo = canRecordTracks;
export const hasTorch = false;

const stopTracks = (stream: MediaStream | null) => stream?.getTracks().forEach((track) => track.stop());

async function openCamera(facing: CameraFacing): Promise<MediaStream> {
  const facingMode = facing === 'front' ? 'user' : 'environment';
  return navigator.mediaDevices.getUserMedia({ video: { facingMode, width: { ideal: 1280 } } });
}

async function takePicture(video: HTMLVideoElement, quality: number): Promise<CapturedFile> {
  return { uri: await saveAsJpeg(drawPicture(video), quality) };
}

/** Called when a recording starts, so that the microphone is open only while recording. */
const openMicrophone = () => navigator.mediaDevices.getUserMedia({ audio: true });

const ignore = () => undefined;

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
      takePicture: async (quality) => (video.current ? takePicture(video.current, quality) : undefined),

      async record(maxSeconds) {
        const pictures = stream.current;
        if (!pictures) return undefined;
        let isWanted = true;
        stopRecording.current = () => void (isWanted = false);
        const sound = mute ? null : await openMicrophone();
        try {
          const tracks = [...pictures.getVideoTracks(), ...(sound?.getAudioTracks() ?? [])];
          const { file, stop } = recordTracks(tracks, maxSeconds);
          stopRecording.current = stop;
          if (!isWanted) stop();
          return await file;
        } finally {
          stopTracks(sound);
        }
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
        // Mirror the preview of the front camera, as people expect. The photo itself isn't mirrored.
        transform: facing === 'front' ? 'scaleX(-1)' : undefined,
      }}
    />
  );
}
