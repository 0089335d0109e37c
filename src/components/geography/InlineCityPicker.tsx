/*
 * Lets the user type a city name and pick a match from a few chips. Each change of the text goes
 * to useTravelDestinationSearch, and its options are drawn as chips that report the whole option
 * through onSelect. The picker keeps no selection of its own, so closing it or reacting to the
 * choice is up to the parent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { SearchField } from '@design/forms/SearchField';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { TravelDestinationOption } from '@/domain/travel/travelDestinations';
import { formatTravelDestinationLabel } from '@/domain/travel/travelLabels';
import { useTravelDestinationSearch } from '@/hooks/travel/useTravelDestinationSearch';

/**
 * Limits only what is drawn. If the search returns 8 options, the first 5 are shown and typing
 * more is the way to reach the rest.
 */
const MAX_CHIPS = 5;

export function InlineCityPicker({ onSelect }: { onSelect?: (option: TravelDestinationOption) => void }) {
  const { t } = useAppTranslation();
  const [cityQuery, setCityQuery] = useState('');
  const { options, isGeocoding, hasFailed } = useTravelDestinationSearch({ cityQuery });

  // The message waits until geocoding has ended, so it does not flash up while results may still
  // arrive. A failed search gets a different text from one that found no city.
  return (
    <>
      <SearchField
        autoFocus
        placeholder={t('location.banner.cityPlaceholder')}
        value={cityQuery}
        onChangeText={setCityQuery}
        testID="location-city-prompt-input"
      />
      {cityQuery.trim() !== '' && options.length === 0 && !isGeocoding && (
        <Text variant="supporting" color="v3TextSecondary">
          {hasFailed
            ? t('travelMode.screen.searchFailed')
            : `${t('home.city.noneTitle')}. ${t('home.city.noneBody')}`}
        </Text>
      )}
      <View style={styles.chips}>
        {options.slice(0, MAX_CHIPS).map((option) => (
          <OvChip
            key={option.key}
            compact
            label={formatTravelDestinationLabel(option, t)}
            onPress={() => onSelect?.(option)}
            testID={`location-city-option-${option.key}`}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
