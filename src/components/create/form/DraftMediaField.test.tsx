import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { DraftMediaField } from './DraftMediaField';

jest.mock('@/platform/media/StoryVideo', () => ({ StoryVideo: () => null }));
/**
 * Like Android's picker: full quality returns the original file, and a lower quality a still image of the
 * same type.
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

test('names the kind of file that was picked', () => {
  render(
    <DraftMediaField draft={{ mediaUrl: 'file:///clip.mp4', mediaType: 'video' }} onChange={jest.fn()} />,
  );
  expect(screen.getByText('Video selected')).toBeOnTheScreen();
});
