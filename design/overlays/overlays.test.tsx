import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';

import { enqueueAlert } from '@/platform/feedback/alertQueue';

import { Text } from '../text/Text';
import { AlertHost } from './AlertHost';
import { BottomSheet } from './BottomSheet';

jest.useFakeTimers();

const pressBack = () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));

it('shows alerts one at a time, and Back cancels but never confirms', async () => {
  const answers: string[] = [];
  const answer = (text: string, style?: 'cancel' | 'destructive') => ({
    text,
    style,
    onPress: () => answers.push(text),
  });
  enqueueAlert('Leave the crew?', undefined, [answer('Stay', 'cancel'), answer('Leave')]);
  enqueueAlert('Draft is corrupt', undefined, [answer('Delete', 'destructive')]);
  render(<AlertHost />);
  await settle();
  expect(screen.queryByText('Draft is corrupt')).toBeNull();

  pressBack();
  pressBack();
  expect(answers).toEqual(['Stay']);

  fireEvent.press(screen.getByText('Delete'));
  expect(answers).toEqual(['Stay', 'Delete']);
  expect(screen.toJSON()).toBeNull();
});

it('keeps a sheet up while it may not be dismissed, and reports when it has gone', async () => {
  const handlers = { onClose: jest.fn(), onClosed: jest.fn() };
  const sheet = (visible: boolean, dismissible: boolean) => (
    <BottomSheet {...handlers} visible={visible} dismissible={dismissible}>
      <Text>Filters</Text>
    </BottomSheet>
  );
  render(sheet(true, false));
  await settle();
  pressBack();
  expect(handlers.onClose).not.toHaveBeenCalled();

  screen.rerender(sheet(true, true));
  pressBack();
  expect(handlers.onClose).toHaveBeenCalledTimes(1);

  screen.rerender(sheet(false, true));
  expect(handlers.onClosed).not.toHaveBeenCalled();
  await settle();
  expect(screen.queryByText('Filters')).toBeNull();
  expect(handlers.onClosed).toHaveBeenCalledTimes(1);
});
