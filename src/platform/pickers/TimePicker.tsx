import DateTimePicker from '@react-native-community/datetimepicker';

import { isDatePickerDialog, PICKER_ZONE } from './DatePicker';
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
    onChange: (date) => onChange(date.toISOString().slice(11, 16)),
    onDismiss,
  });
  return (
    <DateTimePicker
      mode="time"
      timeZoneName={PICKER_ZONE}
      display={isDatePickerDialog ? 'default' : 'spinner'}
      accessibilityLabel={label}
      value={new Date(`2000-01-01T${value}:00Z`)}
      locale={locale}
      is24Hour={has24Hours(locale)}
      themeVariant={scheme}
      textColor={textColor}
      {...answers}
    />
  );
}
