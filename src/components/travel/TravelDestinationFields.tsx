import { StyleSheet, View } from 'react-native';

import { TextField } from '@design/forms/TextField';
import { LiveText } from '@design/states/LiveRegion';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useFontScale } from '@design/text/useFontScale';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { describeRegion } from '@/domain/geography/regionNames';
import type { TravelForm } from '@/domain/travel/travelForm';
import { formatTravelDestinationLabel } from '@/domain/travel/travelLabels';
import { useTravelDestinationSearch } from '@/hooks/travel/useTravelDestinationSearch';
import { useTravelMode } from '@/hooks/travel/useTravelMode';

const MAX_FIELD_LENGTH = 80;
const MAX_SIDE_BY_SIDE_FONT_SCALE = 1.3;

interface TravelDestinationFieldsProps {
  form: TravelForm;
  error?: string;
  onChange: (patch: Partial<TravelForm>) => void;
}

export function TravelDestinationFields({ form, error, onChange }: TravelDestinationFieldsProps) {
  const { t } = useAppTranslation();
  const { city, state, selectedDestination: chosen } = form;
  const isStacked = useFontScale() > MAX_SIDE_BY_SIDE_FONT_SCALE;

  return (
    <>
      <View style={[styles.fields, !isStacked && styles.row]}>
        <TextField
          label={t('travelMode.screen.city')}
          placeholder={t('travelMode.screen.cityPlaceholder')}
          icon="search"
          // Translate only a chosen place. Text that is being typed must not change.
          value={chosen ? localizeStoredCityName(city, chosen.key, t) : city}
          error={error}
          maxLength={MAX_FIELD_LENGTH}
          autoCorrect={false}
          // Also clear the region of the chosen place, because it would hide all cities elsewhere.
          onChangeText={(text) =>
            onChange({ city: text, selectedDestination: null, ...(chosen && { state: '' }) })
          }
          style={!isStacked && styles.city}
          testID="travel-city"
        />
        <TextField
          label={t('travelMode.screen.state')}
          placeholder={t('travelMode.screen.statePlaceholder')}
          value={chosen ? describeRegion(state) : state}
          maxLength={MAX_FIELD_LENGTH}
          autoCorrect={false}
          onChangeText={(text) => onChange({ state: text, selectedDestination: null })}
          style={!isStacked && styles.state}
          testID="travel-state"
        />
      </View>
      {!chosen && <Suggestions form={form} onChange={onChange} />}
    </>
  );
}

function Suggestions({ form, onChange }: TravelDestinationFieldsProps) {
  const { t } = useAppTranslation();
  const { recentTravelDestinations: recentDestinations } = useTravelMode();
  const { options, isGeocoding, hasFailed } = useTravelDestinationSearch({
    cityQuery: form.city,
    stateQuery: form.state,
    recentDestinations,
  });

  if (options.length === 0) {
    const outcome = hasFailed ? 'searchFailed' : 'noMatch';
    return (
      <LiveText role="status" variant="supporting" color="v3TextSecondary">
        {t(`travelMode.screen.${isGeocoding ? 'searching' : outcome}`)}
      </LiveText>
    );
  }

  return (
    <ListGroup title={t('travelMode.screen.suggestions')}>
      {options.map((option) => (
        <ListRow
          key={option.key}
          title={formatTravelDestinationLabel(option, t)}
          icon={
            recentDestinations.some(({ cityKey }) => cityKey === option.key)
              ? 'time-outline'
              : 'location-outline'
          }
          trailing={null}
          onPress={() =>
            onChange({ city: option.city, state: option.state ?? '', selectedDestination: option })
          }
          testID={`travel-option-${option.key}`}
        />
      ))}
    </ListGroup>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  row: { flexDirection: 'row' },
  city: { flex: 2 },
  state: { flex: 1, minWidth: 108 },
});
