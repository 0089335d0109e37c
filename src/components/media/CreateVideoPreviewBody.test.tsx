import { fireEvent, render, screen } from '@testing-library/react-native';

import { CreateVideoPreviewBody } from './CreateVideoPreviewBody';

it('plays the next video after one that can’t be played', async () => {
  const { rerender } = render(<CreateVideoPreviewBody uri="hevc.mov" />);
  fireEvent(await screen.findByTestId('video:hevc.mov'), 'failed', 'unsupported');
  expect(screen.queryByTestId('video:hevc.mov')).toBeNull();
  rerender(<CreateVideoPreviewBody uri="concert.mp4" />);
  expect(screen.getByTestId('video:concert.mp4')).toBeTruthy();
});
