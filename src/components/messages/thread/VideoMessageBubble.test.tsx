import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { pauseVoiceMessagePlayback, registerActiveVoicePlayback } from '@/services/messages/voicePlayback';

import { VideoMessageBubble } from './VideoMessageBubble';

jest.mock('@/platform/media/InlineVideo', () => ({ InlineVideo: () => null }));

it('ends a recording when it is played, and pauses for the next one', async () => {
  const endRecording = jest.fn();
  registerActiveVoicePlayback(endRecording);
  render(<VideoMessageBubble content={{ text: '', mediaUrl: 'file://concert.mp4' }} />);
  // For the font of its icons.
  await act(() => new Promise<void>(setImmediate));

  fireEvent.press(screen.getByLabelText('Play video'));
  expect(endRecording).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText('Play video')).toBeNull();
  act(pauseVoiceMessagePlayback);
  expect(screen.getByLabelText('Play video')).toBeTruthy();
});
