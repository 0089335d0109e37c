import type { Room } from './liveKitTypes';
import { playRoomSound } from './roomSound';

const mockPhone = { steps: [] as string[], headphones: 'BluetoothSCO' };

jest.mock('react-native', () => ({
  Platform: { OS: 'android', Version: 36 },
  PermissionsAndroid: {
    PERMISSIONS: { BLUETOOTH_CONNECT: 'nearby devices' },
    request: async (permission: string) => void mockPhone.steps.push(`ask for ${permission}`),
  },
}));
jest.mock('expo-audio', () => ({
  RecordingPresets: { HIGH_QUALITY: {} },
  AudioModule: {
    AudioRecorder: class {
      getAvailableInputs = () => [{ type: 'MicrophoneBuiltIn' }, { type: mockPhone.headphones }];
    },
  },
}));
jest.mock('@livekit/react-native', () => {
  const step = (name: string) => async () => void mockPhone.steps.push(name);
  return {
    AndroidAudioTypePresets: { communication: 'a call', media: 'music' },
    AudioSession: {
      configureAudio: ({ android }: { android: { audioTypeOptions: string } }) =>
        step(`sound like ${android.audioTypeOptions}`)(),
      startAudioSession: step('start'),
      stopAudioSession: step('stop'),
    },
  };
});

/** Leaves the room immediately, like a member who changes their mind while Android asks for the permission. */
async function visitRoom(isCall: boolean): Promise<string[]> {
  mockPhone.steps = [];
  playRoomSound({} as Room, isCall).stop();
  await new Promise(setImmediate);
  return mockPhone.steps;
}

test('Android plays a broadcast like music, and asks for a permission before a call with Bluetooth headphones', async () => {
  expect(await visitRoom(false)).toEqual(['sound like music', 'start', 'stop']);
  expect(await visitRoom(true)).toEqual(['sound like a call', 'ask for nearby devices', 'start', 'stop']);
  mockPhone.headphones = 'MicrophoneWired';
  expect(await visitRoom(true)).toEqual(['sound like a call', 'start', 'stop']);
});
