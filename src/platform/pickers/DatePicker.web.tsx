import type { CSSProperties } from 'react';

import type { DatePickerProps } from './datePickerTypes';

export const isDatePickerDialog = false;

export const FIELD_STYLE: CSSProperties = {
  padding: 16,
  border: '1px solid color-mix(in srgb, currentColor 25%, transparent)',
  borderRadius: 16,
  background: 'transparent',
  font: '600 22px -apple-system, Roboto, Helvetica, Arial, sans-serif',
};

/**
 * Uncontrolled, because a half-typed date has no value. The limits apply to the browser's calendar, but not to typed
 * dates.
 */
export function DatePicker({
  value,
  minimumDate,
  maximumDate,
  label,
  locale,
  scheme,
  textColor,
  onChange,
}: DatePickerProps) {
  return (
    <input
      type="date"
      aria-label={label}
      lang={locale}
      defaultValue={value}
      min={minimumDate}
      max={maximumDate}
      onChange={(event) => onChange(event.target.value)}
      style={{ ...FIELD_STYLE, color: textColor, colorScheme: scheme }}
    />
  );
}
