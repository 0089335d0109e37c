import { liveSettings } from '@config/live';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { LiveKitStreamingService } from './liveKitStreaming';

const mockSent: { isMuted: boolean }[] = [];

jest.mock('@/platform/live/liveKit', () => ({
  importLiveKit: async () => ({
    Room: class {
      on = () => this;
      connect = async () => undefined;
      disconnect = async () => undefined;
      localParticipant = {
        publishTrack: async ({ isMuted }: { isMuted: boolean }) => void mockSent.push({ isMuted }),
        setMicrophoneEnabled: async () => undefined,
      };
    },
    createLocalAudioTrack: async () => {
      const track = { isMuted: false, mute: async () => void (track.isMuted = true), stop: () => undefined };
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
    return { ...mockSent.at(-1), isShownOn: service.getPublishState().microphoneEnabled };
  }

  expect(await goOnAir('first')).toEqual({ isMuted: false, isShownOn: true });
  await service.setMicrophoneEnabled(false);
  expect(await goOnAir('first')).toEqual({ isMuted: true, isShownOn: false });
  service = new LiveKitStreamingService();
  expect(await goOnAir('first')).toEqual({ isMuted: true, isShownOn: false });
  expect(await goOnAir('second')).toEqual({ isMuted: false, isShownOn: true });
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
