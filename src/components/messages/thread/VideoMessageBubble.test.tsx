import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import type { InlineVideo } from '@/platform/media/InlineVideo';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import { pauseVoiceMessagePlayback, registerActiveVoicePlayback } from '@/services/messages/voicePlayback';

import { VideoMessageBubble } from './VideoMessageBubble';

let mockPlayer: ComponentProps<typeof InlineVideo> | undefined;

jest.mock('@/platform/media/InlineVideo', () => ({
  InlineVideo(props: typeof mockPlayer) {
    mockPlayer = props;
    return null;
  },
}));

jest.mock('@/services/messages/playableMediaUrl', () => ({ resolveDmMediaPlayableUrl: jest.fn() }));
const signAs = (address: string | null) => jest.mocked(resolveDmMediaPlayableUrl).mockResolvedValue(address);

beforeEach(async () => {
  mockPlayer = undefined;
  signAs('https://files.example/concert.mp4?token=1');
  render(<VideoMessageBubble content={{ text: '', mediaPath: 'concert.mp4' }} writtenBy="Ana, Today" />);
  // Wait until the font of the icons has loaded.
  await act(() => new Promise<void>(setImmediate));
});

const pressPlay = () => act(async () => fireEvent.press(screen.getByLabelText('Play video')));
const tell = (status: 'ready' | 'unreadable') => act(() => mockPlayer?.onStatus(status));

it('stops a voice message when the video starts, and is itself paused by `pauseVoiceMessagePlayback`', async () => {
  const endRecording = jest.fn();
  registerActiveVoicePlayback(endRecording);

  await pressPlay();
  expect(endRecording).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText('Play video')).toBeNull();
  act(pauseVoiceMessagePlayback);
  expect(screen.getByLabelText('Play video')).toBeTruthy();
});

it('loads its video when it is first played, shows a spinner meanwhile, and can be retried with a new address', async () => {
  expect(mockPlayer).toBeUndefined();
  await pressPlay();
  expect(mockPlayer).toMatchObject({ uri: 'https://files.example/concert.mp4?token=1', isPlaying: true });
  expect(screen.getByLabelText('Loading…')).toBeTruthy();
  tell('unreadable');
  expect(screen.getByText('Video unavailable')).toBeTruthy();

  signAs(null);
  await pressPlay();
  expect(screen.getByText('Video unavailable')).toBeTruthy();

  signAs('https://files.example/concert.mp4?token=2');
  await pressPlay();
  expect(mockPlayer).toMatchObject({ uri: 'https://files.example/concert.mp4?token=2' });
  tell('ready');
  expect(screen.queryByText('Video unavailable')).toBeNull();
  expect(screen.queryByLabelText('Loading…')).toBeNull();
});
