import { FIELD_STYLE } from './DatePicker.web';
import type { TimePickerProps } from './datePickerTypes';

export function TimePicker({ value, label, locale, scheme, textColor, onChange }: TimePickerProps) {
  return (
    <input
      type="time"
      aria-label={label}
      lang={locale}
      defaultValue={value}
      onChange={(event) => onChange(event.target.value)}
      style={{ ...FIELD_STYLE, color: textColor, colorScheme: scheme }}
    />
  );
}
