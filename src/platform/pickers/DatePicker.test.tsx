import { render } from '@testing-library/react-native';

import { DatePicker } from './DatePicker';
import { TimePicker } from './TimePicker';

/** As on Android: opening it again puts an open dialog back to the value that is given. */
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
      // The phone has travelled, and `Date` learns of that only when the app starts again.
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
])('%p shows its value after a flight, too', (Picker, value) => {
  render(<Picker {...look} value={value} onChange={() => undefined} onDismiss={() => undefined} />);
  const { shown, timeZone } = mockDialog;
  expect(new Date(shown).toLocaleString('sv', { timeZone })).toContain(value);
});

test.each([
  [DatePicker, '2031-08-07', new Date('2031-09-01T00:00:00'), '2031-09-01'],
  [TimePicker, '21:30', new Date('2000-01-01T22:15:00'), '22:15'],
])(
  'what stands in the dialog of %p stays when the screen behind it is redrawn',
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
