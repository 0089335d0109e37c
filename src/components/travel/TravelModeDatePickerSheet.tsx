import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { useTheme } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveFormatterLocale } from '@/core/format/dateText';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { isIsoDate } from '@/domain/travel/travelDates';
import { DatePicker, isDatePickerDialog } from '@/platform/pickers/DatePicker';

interface TravelModeDatePickerSheetProps {
  visible: boolean;
  title: string;
  value: string;
  minimumDate?: string;
  maximumDate?: string;
  onCancel: () => void;
  onDone: (day: string) => void;
}

export function TravelModeDatePickerSheet(props: TravelModeDatePickerSheetProps) {
  if (isDatePickerDialog) return props.visible ? <DateChoice {...props} /> : null;
  return (
    <BottomSheet
      visible={props.visible}
      title={props.title}
      onClose={props.onCancel}
      testID="travel-date-picker"
    >
      <DateChoice key={props.title} {...props} />
    </BottomSheet>
  );
}

function DateChoice({
  title,
  value,
  minimumDate,
  maximumDate,
  onCancel,
  onDone,
}: TravelModeDatePickerSheetProps) {
  const { t, language } = useAppTranslation();
  const { scheme, colors } = useTheme();
  const [day, setDay] = useState(() => (isIsoDate(value) ? value : getCalendarDayKey(Date.now())));

  const picker = (
    <DatePicker
      value={day}
      minimumDate={minimumDate}
      maximumDate={maximumDate}
      label={title}
      locale={resolveFormatterLocale(language)}
      scheme={scheme}
      textColor={colors.v3Text}
      onChange={isDatePickerDialog ? onDone : setDay}
      onDismiss={onCancel}
    />
  );
  if (isDatePickerDialog) return picker;

  return (
    <>
      {picker}
      <View style={styles.actions}>
        <OvActionButton
          label={t('common.cancel')}
          tone="secondary"
          onPress={onCancel}
          style={styles.action}
        />
        <OvActionButton
          label={t('common.done')}
          disabled={!isIsoDate(day)}
          onPress={() => onDone(day)}
          style={styles.action}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 12, marginTop: 4 },
  action: { flex: 1 },
});
