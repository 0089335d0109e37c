import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Button } from 'react-native';

import * as datePicker from '@/platform/pickers/DatePicker';
import * as timePicker from '@/platform/pickers/TimePicker';

import { DateTimeField } from './DateTimeField';

jest.useFakeTimers();
afterEach(() => jest.restoreAllMocks());

const pickIn = (label: string, localTime: string) =>
  fireEvent(screen.getByLabelText(label), 'change', {
    nativeEvent: { timestamp: new Date(localTime).getTime() },
  });

it('shows and edits the time in the given time zone, and ignores the seconds of the minimum', async () => {
  const onChange = jest.fn();
  render(
    <DateTimeField
      mode="datetime"
      label="Starts"
      timeZone="Asia/Tokyo"
      value={Date.parse('2031-08-07T21:30:00+09:00')}
      minimum={Date.parse('2031-08-07T20:00:30+09:00')}
      onChange={onChange}
    />,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  const pick = (time: string) => pickIn('Time', `2000-01-01T${time}:00`);

  fireEvent.press(screen.getByLabelText(/^Starts: Thu, Aug 7, 2031.*9:30 PM$/));
  pick('19:59');
  fireEvent.press(screen.getByText('Done'));
  expect(screen.getByText(/^Choose .*8:00 PM or later\.$/)).toBeOnTheScreen();
  expect(onChange).not.toHaveBeenCalled();

  pick('20:00');
  fireEvent.press(screen.getByText('Done'));
  expect(onChange).toHaveBeenCalledWith(Date.parse('2031-08-07T20:00:00+09:00'));
});

it('starts from the nearest allowed day if the current one is not allowed, because the system’s picker shows that day', async () => {
  const onChange = jest.fn();
  render(
    <DateTimeField mode="date" label="Ends" value="2031-08-05" minimum="2031-08-07" onChange={onChange} />,
  );

  fireEvent.press(screen.getByLabelText(/^Ends/));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  fireEvent.press(screen.getByText('Done'));
  expect(onChange).toHaveBeenCalledWith('2031-08-07');
});

it('asks for a time if the field was emptied, which only browsers allow', async () => {
  jest
    .spyOn(timePicker, 'TimePicker')
    .mockImplementation(({ onChange }) => <Button title="Clear" onPress={() => onChange('')} />);
  const onChange = jest.fn();
  render(<DateTimeField mode="time" label="Starts" value="21:30" onChange={onChange} />);
  fireEvent.press(screen.getByLabelText(/^Starts/));
  await act(() => jest.advanceTimersByTimeAsync(1000));

  fireEvent.press(screen.getByText('Clear'));
  fireEvent.press(screen.getByText('Done'));
  expect(screen.getByText('Enter the full date or time.')).toBeOnTheScreen();
  expect(onChange).not.toHaveBeenCalled();
});

it('asks for the day and then for the time if the pickers are dialogs', () => {
  jest.replaceProperty(datePicker, 'isDatePickerDialog', true);
  const onChange = jest.fn();
  render(<DateTimeField mode="datetime" label="Starts" timeZone="UTC" value={null} onChange={onChange} />);

  fireEvent.press(screen.getByLabelText('Starts'));
  expect(screen.queryByLabelText('Time')).toBeNull();
  pickIn('Date', '2031-08-07T00:00:00');
  pickIn('Time', '2000-01-01T21:30:00');
  expect(onChange).toHaveBeenCalledWith(Date.parse('2031-08-07T21:30:00Z'));
  expect(screen.queryByLabelText('Time')).toBeNull();
});
