import { openSound } from './soundPlayer';
import type { SoundStatus } from './soundPlayerTypes';

const STOPPED = {
  isLoaded: true,
  isBuffering: false,
  playing: false,
  didJustFinish: false,
  currentTime: 2,
  duration: 9,
};

const mockPhone = {
  plays: 0,
  pauses: 0,
  isRecording: true,
  tell: (_status: typeof STOPPED) => undefined as void,
};

jest.mock('expo-audio', () => ({
  setAudioModeAsync: async () => undefined,
  createAudioPlayer: (_url: string, { keepAudioSessionActive = false }) => ({
    addListener: (_event: string, tell: typeof mockPhone.tell) => void (mockPhone.tell = tell),
    play: () => void (mockPhone.plays += 1),
    pause() {
      mockPhone.pauses += 1;
      mockPhone.isRecording &&= keepAudioSessionActive;
    },
  }),
}));

test('a sound starts after it has loaded, and stays paused after the phone has paused it', async () => {
  let shown: SoundStatus | undefined;
  const sound = openSound('https://files.example/voice.m4a', (status) => (shown = status));
  const tell = (change: Partial<typeof STOPPED>) => mockPhone.tell({ ...STOPPED, ...change });

  sound.play();
  await new Promise(setImmediate);
  tell({ isLoaded: false, playing: true });
  tell({ isLoaded: false });
  expect(shown).toMatchObject({ isPlaying: false, isLoading: true });
  tell({});
  expect(mockPhone.plays).toBe(2);
  tell({ playing: true });
  expect(shown).toMatchObject({ isPlaying: true, isLoading: false });

  tell({ isBuffering: true });
  tell({ playing: true });
  expect(shown).toMatchObject({ isPlaying: true });

  // The member pulls out the headphones, which stops the sound.
  tell({});
  expect(mockPhone.plays).toBe(2);
  expect(shown).toMatchObject({ isPlaying: false, isLoading: false });
  expect(mockPhone.pauses).toBe(0);
  // The app returns to the foreground, and the phone resumes the sound by itself.
  tell({ playing: true });
  expect(mockPhone.pauses).toBe(1);
  expect(shown).toMatchObject({ isPlaying: false });
});

test("pausing a sound doesn't interrupt a recording", () => {
  openSound('file://voice.m4a', () => undefined).pause();
  expect(mockPhone.isRecording).toBe(true);
});
