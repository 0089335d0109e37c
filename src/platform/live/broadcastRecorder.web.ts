import type { VideoRecorder } from '../media/camera/cameraTypes';
import { canRecordTracks, recordTracks } from '../media/camera/trackRecording';
import type { Room } from './liveKitTypes';

export const canRecordBroadcast = canRecordTracks;

export function createBroadcastRecorder({ localParticipant }: Room): VideoRecorder | null {
  const camera = [...localParticipant.videoTrackPublications.values()][0]?.videoTrack;
  if (!camera || camera.isMuted) return null;
  const microphone = [...localParticipant.audioTrackPublications.values()][0]?.audioTrack;
  let stopRecording = () => undefined as void;

  return {
    async record(maxSeconds) {
      // A clone keeps the camera on until the clip is complete, even if the broadcast ends first. The microphone isn't
      // cloned, because a clone would also record while the host is muted.
      const pictures = camera.mediaStreamTrack.clone();
      const sound = microphone ? [microphone.mediaStreamTrack] : [];
      const { file, stop } = recordTracks([pictures, ...sound], maxSeconds);
      stopRecording = stop;
      // Stop recording as soon as the video stops, for example when the host switches cameras or opens another tab.
      camera.on('muted', stop).on('restarted', stop).on('ended', stop);
      return file.finally(() => {
        pictures.stop();
        camera.off('muted', stop).off('restarted', stop).off('ended', stop);
      });
    },
    stopRecording: () => stopRecording(),
  };
}
