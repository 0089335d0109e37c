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
  // For the font of its icons.
  await act(() => new Promise<void>(setImmediate));
});

const pressPlay = () => fireEvent.press(screen.getByLabelText('Play video'));
const tell = (status: 'ready' | 'failed') => act(() => mockPlayer?.onStatus(status));

it('ends a recording when it is played, and pauses for the next one', () => {
  const endRecording = jest.fn();
  registerActiveVoicePlayback(endRecording);

  pressPlay();
  expect(endRecording).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText('Play video')).toBeNull();
  act(pauseVoiceMessagePlayback);
  expect(screen.getByLabelText('Play video')).toBeTruthy();
});

it('fetches its video when it is first played, shows that it loads, and can be tried again', () => {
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
