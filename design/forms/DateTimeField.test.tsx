import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { DateTimeField } from './DateTimeField';

jest.useFakeTimers();

it('edits an instant on the clock of its own place, within its limits', async () => {
  const [onChange, onClear] = [jest.fn(), jest.fn()];
  render(
    <DateTimeField
      mode="datetime"
      label="Starts"
      timeZone="Asia/Tokyo"
      value={Date.parse('2031-08-07T21:30:00+09:00')}
      minimum={Date.parse('2031-08-07T20:00:30+09:00')}
      onChange={onChange}
      onClear={onClear}
    />,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  const pick = (time: string) =>
    fireEvent(screen.getByLabelText('Time'), 'change', {
      nativeEvent: { timestamp: new Date(`2000-01-01T${time}:00`).getTime() },
    });

  fireEvent.press(screen.getByLabelText(/^Starts: Thu, Aug 7, 2031.*9:30 PM$/));
  pick('19:59');
  fireEvent.press(screen.getByText('Done'));
  expect(screen.getByText(/^Choose .*8:00 PM or later\.$/)).toBeOnTheScreen();
  expect(onChange).not.toHaveBeenCalled();

  pick('20:00');
  fireEvent.press(screen.getByText('Done'));
  expect(onChange).toHaveBeenCalledWith(Date.parse('2031-08-07T20:00:00+09:00'));

  fireEvent.press(screen.getByLabelText('Clear: Starts'));
  expect(onClear).toHaveBeenCalled();
});
