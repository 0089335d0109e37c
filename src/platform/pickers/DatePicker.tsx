import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';

import type { DatePickerProps } from './datePickerTypes';
import { useDialogAnswers } from './useDialogAnswers';

/** Android's picker is a dialog with buttons of its own; the others are drawn in place. */
export const isDatePickerDialog = Platform.OS === 'android';

const toLocalMidnight = (day: string) => new Date(`${day}T00:00:00`);

function toDayKey(date: Date): string {
  return new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())).toISOString().slice(0, 10);
}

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
  const answers = useDialogAnswers({ onChange: (date) => onChange(toDayKey(date)), onDismiss });
  return (
    <DateTimePicker
      mode="date"
      display={isDatePickerDialog ? 'default' : 'spinner'}
      accessibilityLabel={label}
      value={toLocalMidnight(value)}
      minimumDate={minimumDate ? toLocalMidnight(minimumDate) : undefined}
      maximumDate={maximumDate ? toLocalMidnight(maximumDate) : undefined}
      locale={locale}
      themeVariant={scheme}
      textColor={textColor}
      {...answers}
    />
  );
}
