import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { EventWhenSheet } from './EventWhenSheet';

jest.useFakeTimers();

it('a typed start moves the suggested end with it', async () => {
  const onDone = jest.fn();
  render(
    <EventWhenSheet
      visible
      value={{ date: '2031-08-07', startTime: '04:00', endTime: '06:00' }}
      timeZone="UTC"
      isOwnZone={false}
      onDone={onDone}
      onClose={jest.fn()}
    />,
  );
  fireEvent.press(screen.getByTestId('event-when-type'));
  const start = screen.getByTestId('event-when-typed-startTime');
  const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime });
  await user.clear(start);
  await user.type(start, '20:10');
  fireEvent.press(screen.getByTestId('event-when-done'));
  expect(onDone).toHaveBeenCalledWith({ date: '2031-08-07', startTime: '20:10', endTime: '22:10' });
});
