import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { DraftMediaField } from './DraftMediaField';

jest.mock('@/platform/media/StoryVideo', () => ({ StoryVideo: () => null }));
/**
 * Like Android's picker: full quality returns the original file. A lower quality returns a still image of the same
 * type.
 */
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual<object>('expo-image-picker'),
  getMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async ({ quality = 1 }) => ({
    assets: [
      { uri: `file:///${quality < 1 ? 'still' : 'moving'}.gif`, type: 'image', mimeType: 'image/gif' },
    ],
  }),
}));

test('keeps a picked GIF animated', async () => {
  const onChange = jest.fn();
  render(<DraftMediaField draft={{ mediaUrl: '', mediaType: 'image' }} onChange={onChange} />);
  fireEvent.press(screen.getByTestId('create-draft-media-library'));
  await waitFor(() =>
    expect(onChange).toHaveBeenCalledWith({ mediaUrl: 'file:///moving.gif', mediaType: 'gif' }),
  );
});

test('names the kind of file, and announces it on an iPhone only after a file has been picked', () => {
  const announce = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions);
  const clip = { mediaUrl: 'file:///clip.mp4', mediaType: 'video' } as const;
  const photo = { mediaUrl: 'file:///photo.jpg', mediaType: 'image' } as const;
  const { rerender } = render(<DraftMediaField draft={clip} onChange={jest.fn()} />);
  expect(screen.getByText('Video selected')).toBeOnTheScreen();
  expect(announce).not.toHaveBeenCalled();

  rerender(<DraftMediaField draft={{ mediaUrl: '', mediaType: 'image' }} onChange={jest.fn()} />);
  rerender(<DraftMediaField draft={photo} onChange={jest.fn()} />);
  expect(announce.mock.calls.map(([text]) => text)).toEqual(['Photo selected']);
});
