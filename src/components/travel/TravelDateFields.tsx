import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getTravelDateBounds, type TravelDateField, type TravelForm } from '@/domain/travel/travelForm';
import { formatTravelFriendlyDate } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { TravelModeDatePickerSheet } from './TravelModeDatePickerSheet';

const FIELDS = ['startDate', 'endDate'] as const;

interface TravelDateFieldsProps {
  form: TravelForm;
  trip: TravelModeState;
  errors: Partial<Record<TravelDateField, string>>;
  opensOnEndDate: boolean;
  onChange: (patch: Partial<TravelForm>) => void;
}

export function TravelDateFields({ form, trip, errors, opensOnEndDate, onChange }: TravelDateFieldsProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  // Keep the field after closing, so that the sheet keeps its title during the closing animation.
  const [picker, setPicker] = useState<{ field: TravelDateField; isOpen: boolean }>({
    field: 'endDate',
    isOpen: opensOnEndDate,
  });
  const closePicker = () => setPicker({ ...picker, isOpen: false });
  const error = errors.startDate ?? errors.endDate;

  return (
    <View style={styles.fields}>
      <View style={styles.row}>
        {FIELDS.map((field) => (
          <Touchable
            key={field}
            onPress={() => setPicker({ field, isOpen: true })}
            style={[styles.tile, errors[field] ? styles.invalid : null]}
            testID={`travel-${field}`}
          >
            <View style={styles.label}>
              <Icon name="calendar-outline" size={15} color="v3Accent" />
              <Text variant="metadata" color="v3TextSecondary">
                {t(`travelMode.screen.${field}`)}
              </Text>
            </View>
            <Text variant="cardTitle">{formatTravelFriendlyDate(form[field])}</Text>
          </Touchable>
        ))}
      </View>
      {error ? (
        <LiveText role="alert" variant="supporting" color="createError">
          {error}
        </LiveText>
      ) : null}
      <TravelModeDatePickerSheet
        visible={picker.isOpen}
        title={t(`travelMode.screen.${picker.field}`)}
        value={form[picker.field]}
        {...getTravelDateBounds(picker.field, form, trip)}
        onCancel={closePicker}
        onDone={(day) => {
          onChange({ [picker.field]: day });
          closePicker();
        }}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  fields: { gap: 8 },
  row: { flexDirection: 'row', gap: 12 },
  tile: {
    flex: 1,
    gap: 4,
    padding: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
  invalid: { borderColor: Colors.createError },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
