import { render } from '@testing-library/react-native';

import { DatePicker } from './DatePicker';
import { TimePicker } from './TimePicker';

/** Like Android's dialog: opening it again resets an open dialog to the given value. */
const mockDialog = { shown: 0, timeZone: '', answer: (_date: Date) => undefined as void };

jest.mock('@react-native-community/datetimepicker', () =>
  jest.requireActual('@react-native-community/datetimepicker/src/datetimepicker.android'),
);
jest.mock('@react-native-community/datetimepicker/src/DateTimePickerAndroid', () => ({
  DateTimePickerAndroid: {
    open(options: {
      value: Date;
      timeZoneName?: string;
      onValueChange: (event: object, date: Date) => void;
    }) {
      mockDialog.shown = options.value.getTime();
      // The phone is in a new time zone, but `Date` keeps the old one until the app restarts.
      mockDialog.timeZone = options.timeZoneName ?? 'America/New_York';
      mockDialog.answer = (date) => options.onValueChange({}, date);
    },
    dismiss: () => undefined,
  },
}));

const look = { label: 'Meet', locale: 'en', scheme: 'dark', textColor: 'white' } as const;

test.each([
  [DatePicker, '2031-08-07'],
  [TimePicker, '21:30'],
])('%p still shows its value after a flight to another time zone', (Picker, value) => {
  render(<Picker {...look} value={value} onChange={() => undefined} onDismiss={() => undefined} />);
  const { shown, timeZone } = mockDialog;
  expect(new Date(shown).toLocaleString('sv', { timeZone })).toContain(value);
});

test.each([
  [DatePicker, '2031-08-07', new Date('2031-09-01T00:00:00'), '2031-09-01'],
  [TimePicker, '21:30', new Date('2000-01-01T22:15:00'), '22:15'],
])(
  '%p keeps the value that was chosen in its dialog when the screen behind it rerenders',
  (Picker, value, turnedTo, answer) => {
    const [before, after] = [jest.fn(), jest.fn()];
    const { rerender } = render(
      <Picker {...look} value={value} onChange={before} onDismiss={() => undefined} />,
    );
    mockDialog.shown = turnedTo.getTime();

    rerender(<Picker {...look} value={value} onChange={after} onDismiss={() => undefined} />);
    expect(mockDialog.shown).toBe(turnedTo.getTime());

    mockDialog.answer(turnedTo);
    expect(before).not.toHaveBeenCalled();
    expect(after).toHaveBeenCalledWith(answer);
  },
);
