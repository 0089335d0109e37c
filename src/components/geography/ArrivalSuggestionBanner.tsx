/*
 * Shows a card that suggests switching to the city where the user seems to have arrived, or
 * returning to the home city. useArrivalSuggestion decides from the browsing state whether there
 * is a suggestion, and without one nothing is rendered. Every button goes through recordChoice
 * first, and the explore and travel callbacks then leave the actual change to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvChip } from '@design/buttons/OvChip';
import { Icon } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  localizeStoredCityName,
  resolveLocalizedCityDisplayName,
} from '@/domain/geography/localizedCityNames';
import type { ArrivalSuggestion } from '@/domain/geography/location/arrivalSuggestion';
import { type BrowsingState, useArrivalSuggestion } from '@/hooks/geography/useArrivalSuggestion';

/**
 * The inherited browsing fields are not used for layout. They are collected by the rest parameter
 * and passed to the hook, except that browsingKey also names the current city in the text.
 */
interface ArrivalSuggestionBannerProps extends BrowsingState {
  onExplore: (suggestion: ArrivalSuggestion) => void;
  onTravel: (suggestion: ArrivalSuggestion) => void;
}

export function ArrivalSuggestionBanner({ onExplore, onTravel, ...browsing }: ArrivalSuggestionBannerProps) {
  const { t } = useAppTranslation();
  const { suggestion, recordChoice } = useArrivalSuggestion(browsing);
  if (!suggestion) return null;

  // Selects between two forms of the card. A return home shows its body text and a single home
  // action, while an arrival offers both explore and travel.
  const { returnHome } = suggestion;
  const names = {
    city: localizeStoredCityName(suggestion.name, suggestion.cityKey, t),
    discoveryCity: resolveLocalizedCityDisplayName(browsing.browsingKey ?? '', t),
  };
  // An arrival does not display this text. It is present there only as the accessibility hint of
  // the title, so screen readers can still announce it.
  const body = t(returnHome ? 'location.arrival.returnBody' : 'location.arrival.body', names);

  // The explore and travel callbacks run only if recordChoice returns a truthy value. Closing the
  // card records the choice and does nothing else.
  return (
    <Card style={styles.card} testID="arrival-suggestion-banner">
      <View style={styles.header}>
        <Icon name="location-outline" color="v3Accent" />
        <Text role="heading" variant="cardTitle" accessibilityHint={body} style={styles.title}>
          {t(returnHome ? 'location.arrival.returnTitle' : 'location.arrival.title', names)}
        </Text>
        <IconButton
          icon="close"
          variant="plain"
          size={28}
          accessibilityLabel={t('location.arrival.dismiss')}
          onPress={recordChoice}
          testID="arrival-dismiss"
        />
      </View>
      {returnHome && (
        <Text variant="supporting" color="v3TextSecondary" testID="arrival-suggestion-context">
          {body}
        </Text>
      )}
      <View style={styles.actions}>
        <OvChip
          label={t(returnHome ? 'location.arrival.returnAction' : 'location.arrival.explore')}
          icon={returnHome ? 'home-outline' : 'compass-outline'}
          onPress={() => recordChoice() && onExplore(suggestion)}
          testID="arrival-explore"
        />
        {!returnHome && (
          <OvChip
            label={t('location.arrival.travel')}
            icon="airplane-outline"
            onPress={() => recordChoice() && onTravel(suggestion)}
            testID="arrival-travel"
          />
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: Spacing.screenPadding, gap: 8, paddingTop: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
