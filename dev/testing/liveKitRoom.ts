import type { Room } from '@/platform/live/liveKitTypes';

/** As much of a LiveKit track as the app and LiveKit's own view use. */
const createTrack = (kind: 'audio' | 'video') => ({
  kind,
  sid: kind,
  mediaStream: { toURL: () => kind },
  mute: async () => undefined,
  stop: () => undefined,
  restartTrack: async () => undefined,
});

const createHost = () => ({
  joinedAt: new Date(),
  trackPublications: new Map([['camera', { track: createTrack('video'), isMuted: false }]]),
});

/** A media room in which somebody shows a picture. Nothing is sent or received. */
class FakeRoom implements Partial<Record<keyof Room, unknown>> {
  remoteParticipants = new Map([['host', createHost()]]);
  localParticipant = {
    audioTrackPublications: new Map(),
    unpublishTrack: async () => undefined,
    publishTrack: async () => undefined,
    publishData: async () => undefined,
    setCameraEnabled: async () => undefined,
    setMicrophoneEnabled: async () => undefined,
  };
  on = () => this;
  off = () => this;
  connect = async () => undefined;
  disconnect = async () => undefined;
}

/** Stands in for `livekit-client`, which needs a phone's or a browser's media. */
export const liveKitClient = {
  Room: FakeRoom,
  createLocalVideoTrack: async () => createTrack('video'),
  createLocalAudioTrack: async () => createTrack('audio'),
  // LiveKit's view asks whether a track is one of these.
  LocalVideoTrack: class {},
  RemoteVideoTrack: class {},
  TrackEvent: {},
};
