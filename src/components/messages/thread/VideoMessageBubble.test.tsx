import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import type { InlineVideo } from '@/platform/media/InlineVideo';
import { pauseVoiceMessagePlayback, registerActiveVoicePlayback } from '@/services/messages/voicePlayback';

import { VideoMessageBubble } from './VideoMessageBubble';

let mockPlayer: ComponentProps<typeof InlineVideo> | undefined;

jest.mock('@/platform/media/InlineVideo', () => ({
  InlineVideo(props: typeof mockPlayer) {
    mockPlayer = props;
    return null;
  },
}));

beforeEach(async () => {
  mockPlayer = undefined;
  render(
    <VideoMessageBubble content={{ text: '', mediaUrl: 'file://concert.mp4' }} writtenBy="Ana, Today" />,
  );
  // Wait until the font of the icons has loaded.
  await act(() => new Promise<void>(setImmediate));
});

const pressPlay = () => fireEvent.press(screen.getByLabelText('Play video'));
const tell = (status: 'ready' | 'failed') => act(() => mockPlayer?.onStatus(status));

it('stops a voice message when the video starts, and is itself paused by `pauseVoiceMessagePlayback`', () => {
  const endRecording = jest.fn();
  registerActiveVoicePlayback(endRecording);

  pressPlay();
  expect(endRecording).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText('Play video')).toBeNull();
  act(pauseVoiceMessagePlayback);
  expect(screen.getByLabelText('Play video')).toBeTruthy();
});

it('loads its video when it is first played, shows a spinner meanwhile, and can be retried', () => {
  expect(mockPlayer).toBeUndefined();
  pressPlay();
  expect(mockPlayer).toMatchObject({ uri: 'file://concert.mp4', isPlaying: true });
  expect(screen.getByLabelText('Loading…')).toBeTruthy();
  tell('failed');
  expect(screen.getByText('Video unavailable')).toBeTruthy();

  pressPlay();
  tell('ready');
  expect(screen.queryByText('Video unavailable')).toBeNull();
  expect(screen.queryByLabelText('Loading…')).toBeNull();
});
