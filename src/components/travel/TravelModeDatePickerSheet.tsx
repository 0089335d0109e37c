import { DateTimeSheet } from '@design/forms/DateTimeSheet';

interface TravelModeDatePickerSheetProps {
  visible: boolean;
  title: string;
  value: string;
  minimumDate?: string;
  maximumDate?: string;
  onCancel: () => void;
  onDone: (day: string) => void;
}

export function TravelModeDatePickerSheet({
  minimumDate,
  maximumDate,
  onDone,
  ...props
}: TravelModeDatePickerSheetProps) {
  return (
    <DateTimeSheet
      {...props}
      mode="date"
      minimum={minimumDate}
      maximum={maximumDate}
      onChange={onDone}
      testID="travel-date-picker"
    />
  );
}
