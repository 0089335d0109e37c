import { render, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';

import { liveSettings } from '@config/live';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { startVoiceSession } from '@/hooks/messages/composer/voiceSession';
import { DeviceCamera } from '@/platform/media/camera/DeviceCamera';
import { InlineVideo } from '@/platform/media/InlineVideo';
import { LoopingVideo } from '@/platform/media/LoopingVideo';
import { closeMicrophone } from '@/platform/media/microphone';
import { openSound } from '@/platform/media/soundPlayer';
import { audioRoomLiveKitService } from '@/services/audio-rooms/audioRoomLiveKitService';
import { LiveKitStreamingService } from '@/services/live/host/liveKitStreaming';

import { FullScreenVideo } from './FullScreenVideo';

const mockIgnore = () => undefined;

/**
 * Works like an iPhone: each video player and each sound switches the audio session to playback, which
 * silences an open microphone.
 */
const mockPhone = {
  players: 0,
  microphone: 'off' as 'off' | 'on' | 'silenced',
  playersAtOpening: 0,
  log: [] as string[],
  open: async () => {
    mockPhone.playersAtOpening = mockPhone.players;
    mockPhone.microphone = 'on';
    mockPhone.log.push('opened');
  },
  close: async () => {
    await new Promise((resolve) => setTimeout(resolve, 20));
    mockPhone.microphone = 'off';
    mockPhone.log.push('closed');
  },
  play: async () => {
    if (mockPhone.microphone === 'on') mockPhone.microphone = 'silenced';
  },
};

function MockVideoView() {
  useEffect(() => {
    mockPhone.players += 1;
    void mockPhone.play();
    return () => void (mockPhone.players -= 1);
  }, []);
  return null;
}
jest.mock('expo-video', () => ({
  useVideoPlayer: () => ({
    addListener: () => ({ remove: mockIgnore }),
    play: mockIgnore,
    pause: mockIgnore,
  }),
  get VideoView() {
    return MockVideoView;
  },
}));

jest.mock('expo-audio', () => ({
  RecordingPresets: { HIGH_QUALITY: {} },
  setAudioModeAsync: async ({ allowsRecording }: { allowsRecording: boolean }) =>
    allowsRecording ? undefined : mockPhone.play(),
  createAudioPlayer: () => ({ addListener: () => undefined, play: () => undefined }),
  AudioModule: {
    AudioRecorder: class {
      prepareToRecordAsync = async () => undefined;
      record = mockPhone.open;
      stop = mockPhone.close;
      get isRecording() {
        return mockPhone.microphone !== 'off';
      }
    },
  },
}));

function MockCameraView({ mode, mute }: { mode: string; mute: boolean }) {
  const hasSound = mode === 'video' && !mute;
  useEffect(() => {
    if (hasSound) void mockPhone.open();
  }, [hasSound]);
  return null;
}
jest.mock('expo-camera', () => ({
  get CameraView() {
    return MockCameraView;
  },
}));

jest.unmock('@/platform/media/LoopingVideo');
jest.unmock('@/platform/media/camera/DeviceCamera');
jest.mock('@/domain/audio-rooms/audioRoom', () => ({ isAudioRoomsFeatureEnabled: () => true }));
jest.mock('@/platform/live/roomSound', () => ({
  playRoomSound: () => ({ isHeldBack: () => false, stop: () => undefined }),
}));
jest.mock('@/services/live/media/joinTokens', () => ({
  getAudioRoomJoinToken: async () => ({ ok: true, data: { url: 'wss://media.example', token: 'token' } }),
}));
jest.mock('@/platform/live/liveKit', () => ({
  importLiveKit: async () => ({
    Room: class {
      on = () => this;
      connect = async () => undefined;
      disconnect = mockPhone.close;
      localParticipant = {
        audioTrackPublications: new Map([['microphone', { track: {} }]]),
        publishTrack: async () => undefined,
        unpublishTrack: mockPhone.close,
        // A muted microphone keeps recording.
        setMicrophoneEnabled: async (isOn: boolean) => (isOn ? mockPhone.open() : undefined),
      };
    },
    createLocalAudioTrack: async () => {
      await mockPhone.open();
      return { mute: async () => undefined, stop: () => undefined };
    },
  }),
}));

const film = () =>
  render(
    <DeviceCamera
      ref={null}
      facing="back"
      flash="off"
      mode="video"
      mute={false}
      onReady={mockIgnore}
      onFailed={mockIgnore}
    />,
  );

async function recordMessage() {
  await startVoiceSession(mockIgnore);
  return () => mockPhone.microphone === 'off';
}

async function speakInRoom() {
  await audioRoomLiveKitService.connect('room');
  const turnOff = jest.fn(audioRoomLiveKitService.turnMicrophoneOff);
  await audioRoomLiveKitService.turnMicrophoneOn(turnOff);
  return () => turnOff.mock.calls.length === 1;
}

async function broadcast() {
  const service = new LiveKitStreamingService();
  await service.createSession({ sessionId: 'live' });
  await service.connect('token');
  await service.publishMicrophone();
  return () => !service.getPublishState().microphoneEnabled;
}

beforeAll(() => {
  // The players must be removed before the microphone opens. Inside `act`, React would remove them only when
  // `act` ends.
  Reflect.set(globalThis, 'IS_REACT_ACT_ENVIRONMENT', false);
  liveSettings.livekitUrl = 'wss://media.example';
  setSignedInUser(ANA_ID);
});

it.each([
  ['a voice message is recorded', recordMessage],
  ['a member speaks in an audio room', speakInRoom],
  ['a host broadcasts', broadcast],
])(
  'shows no video on an iPhone while %s, and closes the microphone before a sound plays',
  async (_use, open) => {
    render(
      <>
        <LoopingVideo uri="file:///loop.mp4" showControls={false} />
        <InlineVideo
          uri="file:///message.mp4"
          isPlaying={false}
          muted
          onProgress={mockIgnore}
          onEnd={mockIgnore}
          onStatus={mockIgnore}
        />
        <FullScreenVideo uri="file:///story.mp4" paused={false} />
      </>,
    );
    await waitFor(() => expect(mockPhone.players).toBe(3));

    const isShownOff = await open();
    expect(mockPhone).toMatchObject({ playersAtOpening: 0, players: 0, microphone: 'on' });
    expect(screen.getByText('Videos play once your microphone is off')).toBeTruthy();

    openSound('file:///voice.m4a', mockIgnore).play();
    await waitFor(() => expect(mockPhone).toMatchObject({ players: 3, microphone: 'off' }));
    expect(isShownOff()).toBe(true);
  },
);

it.each([
  [
    'a voice message',
    'the previous voice message',
    async () => void (await startVoiceSession(mockIgnore)).finish(),
    recordMessage,
  ],
  ['a video', 'an audio room', speakInRoom, film],
])('opens the microphone for %s only after %s has closed it', async (_next, _last, openLast, openNext) => {
  await openLast();
  mockPhone.log = ['opened'];
  void openNext();
  await waitFor(() => expect(mockPhone.log).toEqual(['opened', 'closed', 'opened']));
  expect(mockPhone.microphone).toBe('on');
  await closeMicrophone();
});
