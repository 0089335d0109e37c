import DateTimePicker from '@react-native-community/datetimepicker';

import { isDatePickerDialog } from './DatePicker';
import type { TimePickerProps } from './datePickerTypes';
import { useDialogAnswers } from './useDialogAnswers';

const has24Hours = (locale: string) =>
  !new Intl.DateTimeFormat(locale, { hour: 'numeric' }).resolvedOptions().hour12;

export function TimePicker({
  value,
  label,
  locale,
  scheme,
  textColor,
  onChange,
  onDismiss,
}: TimePickerProps) {
  const answers = useDialogAnswers({
    onChange: (date) => onChange(date.toTimeString().slice(0, 5)),
    onDismiss,
  });
  return (
    <DateTimePicker
      mode="time"
      display={isDatePickerDialog ? 'default' : 'spinner'}
      accessibilityLabel={label}
      value={new Date(`2000-01-01T${value}:00`)}
      locale={locale}
      is24Hour={has24Hours(locale)}
      themeVariant={scheme}
      textColor={textColor}
      {...answers}
    />
  );
}
