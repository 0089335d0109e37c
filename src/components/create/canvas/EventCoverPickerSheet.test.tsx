import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { buildInitialDraft } from '@/domain/create/initialDraft';
import { pickVideo } from '@/platform/media/photoPicker';

import { EventCoverPickerSheet } from './EventCoverPickerSheet';

jest.mock('@/platform/media/photoPicker', () => ({ pickVideo: jest.fn() }));

const DRAFT = buildInitialDraft();
const handleCover = jest.fn();

function Editor() {
  const [isOpen, setOpen] = useState(true);
  return (
    <EventCoverPickerSheet
      visible={isOpen}
      draft={DRAFT}
      onCover={handleCover}
      onClose={() => setOpen(false)}
    />
  );
}

it.each([
  ['uses a video after the phone has converted it', false],
  ['drops the video if the host closes the sheet while the phone converts it', true],
])('%s', async (_name, isClosed) => {
  jest.useFakeTimers();
  handleCover.mockClear();
  let convert = () => undefined as void;
  jest.mocked(pickVideo).mockReturnValue(
    new Promise((resolve) => {
      convert = () => resolve({ ok: true, uri: 'file:///clip.mp4', width: 9, height: 16 });
    }),
  );
  render(<Editor />);
  await act(() => jest.advanceTimersByTimeAsync(600));
  fireEvent.press(screen.getByTestId('event-cover-video'));
  expect(screen.getByTestId('event-cover-video')).toBeBusy();
  expect(screen.getByTestId('event-cover-library')).toBeDisabled();

  if (isClosed) fireEvent.press(screen.getByTestId('event-cover-sheet-close'));
  await act(async () => convert());
  expect(handleCover).toHaveBeenCalledTimes(isClosed ? 0 : 1);
});
