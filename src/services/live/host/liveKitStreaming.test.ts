import { liveSettings } from '@config/live';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { LiveKitStreamingService } from './liveKitStreaming';

interface MockMicrophone {
  isMuted: boolean;
  isUpstreamPaused: boolean;
  mediaStreamTrack: { muted: boolean; readyState: string };
  listeners: Record<string, () => void>;
}
const mockSent: MockMicrophone[] = [];

jest.mock('@/platform/live/liveKit', () => ({
  importLiveKit: async () => ({
    Room: class {
      listeners: Record<string, (publication: { audioTrack: MockMicrophone }) => void> = {};
      on(event: string, listener: () => void) {
        this.listeners[event] = listener;
        return this;
      }
      connect = async () => undefined;
      disconnect = async () => undefined;
      localParticipant = {
        publishTrack: async (audioTrack: MockMicrophone) => {
          mockSent.push(audioTrack);
          this.localParticipant.audioTrackPublications.set('microphone', { audioTrack });
          this.listeners.localTrackPublished?.({ audioTrack });
        },
        setMicrophoneEnabled: async () => undefined,
        audioTrackPublications: new Map<string, { audioTrack: MockMicrophone }>(),
      };
    },
    createLocalAudioTrack: async () => {
      const track = {
        isMuted: false,
        isUpstreamPaused: false,
        mediaStreamTrack: { muted: false, readyState: 'live' },
        listeners: {} as MockMicrophone['listeners'],
        on(event: string, listener: () => void) {
          track.listeners[event] = listener;
          return track;
        },
        mute: async () => void (track.isMuted = true),
        stop: () => undefined,
      };
      return track;
    },
  }),
}));

test('a muted host stays muted when their broadcast resumes, even after restarting the app, but not in their next broadcast', async () => {
  liveSettings.livekitUrl = 'wss://media.example';
  setSignedInUser(ANA_ID);
  let service = new LiveKitStreamingService();
  async function goOnAir(sessionId: string) {
    await service.createSession({ sessionId });
    await service.connect('token');
    await service.publishMicrophone();
    return { isMuted: mockSent.at(-1)?.isMuted, isShownOn: service.getPublishState().microphoneEnabled };
  }

  expect(await goOnAir('first')).toEqual({ isMuted: false, isShownOn: true });
  await service.setMicrophoneEnabled(false);
  expect(await goOnAir('first')).toEqual({ isMuted: true, isShownOn: false });
  service = new LiveKitStreamingService();
  expect(await goOnAir('first')).toEqual({ isMuted: true, isShownOn: false });
  expect(await goOnAir('second')).toEqual({ isMuted: false, isShownOn: true });
});

test('a microphone that the system mutes is shown as silent until it can be heard again', async () => {
  const service = new LiveKitStreamingService();
  await service.createSession({ sessionId: 'third' });
  await service.connect('token');
  await service.publishMicrophone();
  const microphone = mockSent.at(-1);
  const setPaused = (isPaused: boolean) => {
    Object.assign(microphone ?? {}, { isUpstreamPaused: isPaused });
    microphone?.listeners[isPaused ? 'upstreamPaused' : 'upstreamResumed']?.();
    return service.getPublishState();
  };
  expect(setPaused(true)).toMatchObject({ microphoneEnabled: false, microphoneSilent: true });
  expect(setPaused(false)).toMatchObject({ microphoneEnabled: true, microphoneSilent: false });
});

test('a microphone that opens only after the broadcast has ended sends nothing', async () => {
  const service = new LiveKitStreamingService();
  await service.createSession({ sessionId: 'short' });
  await service.connect('token');
  mockSent.length = 0;
  const opening = service.publishMicrophone();
  await service.disconnect();
  await expect(opening).rejects.toThrow('live_streaming_microphone_publish_failed');
  expect(mockSent).toEqual([]);
});
