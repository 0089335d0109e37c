import type { Room } from '@/platform/live/liveKitTypes';

/** The parts of a LiveKit track that the app and LiveKit's own view use. */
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

/** Replaces `livekit-client`, which needs the media features of a phone or browser. */
export const liveKitClient = {
  Room: FakeRoom,
  createLocalVideoTrack: async () => createTrack('video'),
  createLocalAudioTrack: async () => createTrack('audio'),
  // LiveKit's view checks whether a track is an instance of these classes.
  LocalVideoTrack: class {},
  RemoteVideoTrack: class {},
  TrackEvent: {},
};
