import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';

import type { DatePickerProps } from './datePickerTypes';
import { useDialogAnswers } from './useDialogAnswers';

/** Android's picker is a dialog with its own buttons. The other pickers are part of the screen. */
export const isDatePickerDialog = Platform.OS === 'android';

/**
 * The pickers get and return their time in this zone. After a flight, the system's pickers would use the new time zone,
 * but `Date` keeps the old one until the app restarts.
 */
export const PICKER_ZONE = 'GMT';

const toMidnight = (day: string) => new Date(`${day}T00:00:00Z`);

export function DatePicker({
  value,
  minimumDate,
  maximumDate,
  label,
  locale,
  scheme,
  textColor,
  onChange,
  onDismiss,
}: DatePickerProps) {
  const answers = useDialogAnswers({
    onChange: (date) => onChange(date.toISOString().slice(0, 10)),
    onDismiss,
  });
  return (
    <DateTimePicker
      mode="date"
      timeZoneName={PICKER_ZONE}
      display={isDatePickerDialog ? 'default' : 'spinner'}
      accessibilityLabel={label}
      value={toMidnight(value)}
      minimumDate={minimumDate ? toMidnight(minimumDate) : undefined}
      maximumDate={maximumDate ? toMidnight(maximumDate) : undefined}
      locale={locale}
      themeVariant={scheme}
      textColor={textColor}
      {...answers}
    />
  );
}
