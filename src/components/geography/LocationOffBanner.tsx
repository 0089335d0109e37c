/*
 * Tells the user that location is off, being resolved or unavailable, and offers ways to continue.
 * The state is reduced to one message key and an optional error, and these, with the available
 * width, decide between a compact row and a taller card. useLocationPermissionAction handles the
 * main button, including the case where it has to open the settings. When a city must be chosen, a
 * second button unfolds InlineCityPicker, whose selection goes straight to the parent.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { LiveText } from '@design/states/LiveRegion';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { TravelDestinationOption } from '@/domain/travel/travelDestinations';
import { useLocationPermissionAction } from '@/hooks/geography/useLocationPermissionAction';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';

import { InlineCityPicker } from './InlineCityPicker';

/** The minimum width, at the normal font size, for the city and the button to fit side by side. */
const ROOM_FOR_ONE_ROW = 300;

interface LocationOffBannerProps {
  cityName?: string;
  permission?: LocationPermissionStatus;
  isResolving?: boolean;
  requiresCitySelection?: boolean;
  onPermissionGranted?: () => void;
  onCitySelected?: (option: TravelDestinationOption) => void;
  testID?: string;
}

/**
 * Returns the last part of a translation key, with the most pressing case first. The need for a
 * city wins over everything, and a known city is named even while the position is still being
 * resolved. Without a permission value, the result is the undetermined message, which agrees with
 * the default in the component.
 */
function chooseMessage(
  { requiresCitySelection, isResolving, permission }: LocationOffBannerProps,
  city: string,
) {
  if (requiresCitySelection) return 'cityPrompt';
  if (city) return 'showingSelectedCity';
  if (isResolving) return 'finding';
  return permission === 'denied' ? 'offMessage' : 'undeterminedMessage';
}

export function LocationOffBanner(props: LocationOffBannerProps) {
  const { permission = 'undetermined', isResolving, requiresCitySelection } = props;
  const { testID = 'location-off-banner' } = props;
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const { width, fontScale } = useResponsive();
  const [isPickerOpen, setPickerOpen] = useState(false);
  const { press, isBusy, opensSettings, ...request } = useLocationPermissionAction(
    permission,
    props.onPermissionGranted,
  );
  // The permission is granted but the banner is still shown, so the device found no position.
  const error = request.error ?? (permission === 'granted' && !isResolving ? 'unavailable' : null);

  // Left empty when a city must be chosen, since the current one is only a guess. This also rules
  // out the compact layout, which has no room for the picker button.
  const city = requiresCitySelection ? '' : shortCityLabel(props.cityName);
  const messageKey = chooseMessage(props, city);
  const message = t(`location.banner.${messageKey}`, { city });
  // Dividing by the font scale makes large text count as a narrower screen. A width of 390 gives
  // 390 at scale 1 and fits one row, but 260 at scale 1.5, which is below 300 and gives the taller
  // card.
  const isCompact = city !== '' && !error && width / fontScale >= ROOM_FOR_ONE_ROW;
  const askLabel = requiresCitySelection ? 'useMyLocation' : 'turnOn';

  // Built once and placed either in the row or below it, depending on isCompact. Without an
  // explicit accessibility label, the visible label serves, as it is clear enough in those two
  // cases.
  const action = (
    <OvChip
      compact={isCompact}
      label={t(`location.banner.${opensSettings ? 'openSettings' : askLabel}`)}
      accessibilityLabel={
        opensSettings || requiresCitySelection ? undefined : t('location.banner.turnOnA11y')
      }
      disabled={isBusy}
      onPress={press}
      testID={requiresCitySelection ? 'location-city-prompt-use-location' : 'location-off-banner-cta'}
    />
  );

  // The short text of the compact row still carries the full message as its accessibility label.
  // While the position is being found, a spinner takes the place of the buttons. The error key is
  // built from the error name, so each error value needs a matching Help text, such as
  // unavailableHelp.
  return (
    <Card style={[styles.card, isCompact && styles.compact]} testID={testID}>
      <View style={styles.row}>
        <Icon name="navigate-outline" size={18} color="v3Accent" />
        <Text
          variant="supporting"
          accessibilityLabel={message}
          style={styles.message}
          testID="location-off-banner-message"
        >
          {isCompact ? t('location.banner.showingCityShort', { city }) : message}
        </Text>
        {messageKey === 'finding' && <ActivityIndicator aria-hidden color={colors.v3Accent} />}
        {isCompact && action}
      </View>
      {error && (
        <LiveText role="alert" variant="supporting" color="createWarning" testID="location-off-banner-error">
          {t(`location.banner.${error}Help`)}
        </LiveText>
      )}
      {!isCompact && messageKey !== 'finding' && (
        <View style={styles.actions}>
          {action}
          {requiresCitySelection && (
            <OvChip
              label={t('location.banner.chooseCity')}
              trailingIcon={isPickerOpen ? 'chevron-up' : 'chevron-down'}
              aria-expanded={isPickerOpen}
              onPress={() => setPickerOpen(!isPickerOpen)}
              testID="location-city-prompt-choose-city"
            />
          )}
        </View>
      )}
      {requiresCitySelection && isPickerOpen && <InlineCityPicker onSelect={props.onCitySelected} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: Spacing.screenPadding, gap: 10 },
  compact: { paddingVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  message: { flex: 1 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
