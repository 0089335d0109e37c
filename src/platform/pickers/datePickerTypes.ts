/** Days are keys (YYYY-MM-DD), so that no time zone can shift them. */
export interface DatePickerProps {
  value: string;
  minimumDate?: string;
  maximumDate?: string;
  label: string;
  locale: string;
  scheme: 'light' | 'dark';
  textColor: string;
  onChange: (day: string) => void;
  onDismiss: () => void;
}

/** Times are "HH:MM", in 24-hour format. */
export type TimePickerProps = Omit<DatePickerProps, 'minimumDate' | 'maximumDate'>;
