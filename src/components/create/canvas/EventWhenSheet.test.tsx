import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { EventWhenSheet } from './EventWhenSheet';

jest.useFakeTimers();

it.each<[typed: string, startTime: string, endTime: string, chosenEnd?: string]>([
  ['20:10', '20:10', '22:10'],
  ['8:30', '08:30', '10:30'],
  ['08:30 pm', '20:30', '22:30'],
  ['8pm', '20:00', '22:00'],
  ['12:15 AM', '00:15', '02:15'],
  ['8.30 p. m.', '20:30', '22:30'],
  ['20h30', '20:30', '22:30'],
  ['20h', '20:00', '22:00'],
  ['20h30', '20:30', '22:00', '22:00'],
  ['2130', '21:30', '02:30', '02:30'],
])(
  'a start typed as %p moves only a suggested end',
  async (typed, startTime, endTime, chosenEnd = '06:00') => {
    const onDone = jest.fn();
    render(
      <EventWhenSheet
        visible
        value={{ date: '2031-08-07', startTime: '04:00', endTime: chosenEnd }}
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
    await user.type(start, typed);
    fireEvent.press(screen.getByTestId('event-when-done'));
    expect(onDone).toHaveBeenCalledWith({ date: '2031-08-07', startTime, endTime });
  },
);
