import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@design/buttons/Touchable';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useCityEdition } from '@design/theme/theme';
import { HOME_CHROME_HORIZONTAL_PADDING, MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { HomeContextChip } from '@/hooks/home/useHomeContextChips';

import { CityMasthead } from './CityMasthead';
import { HomeContextChipRow } from './HomeContextChipRow';

interface HeaderProps {
  cityName: string;
  onPressCity: () => void;
  chips: readonly HomeContextChip[];
  children?: ReactNode;
}

export function Header({ cityName, onPressCity, chips, children }: HeaderProps) {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  const paddingTop = resolveTopSafePadding(useSafeAreaInsets().top, 10);
  const isMiami = useCityEdition() === 'miami';

  return (
    <View
      style={[
        { paddingTop, paddingHorizontal: rw(...HOME_CHROME_HORIZONTAL_PADDING) },
        isMiami ? styles.withMasthead : styles.plain,
      ]}
      testID="home-header"
    >
      <CityMasthead />
      <View style={styles.row}>
        <Touchable
          accessibilityLabel={t('home.city.changeA11y', { city: cityName })}
          onPress={onPressCity}
          style={styles.place}
          testID="home-city"
        >
          <Text variant="sectionHeading" numberOfLines={1} maxFontSizeMultiplier={1.25} style={styles.brand}>
            {APP_DISPLAY_NAME}
          </Text>
          <View style={styles.city}>
            <Text
              variant="supporting"
              color={isMiami ? 'v3TextSecondary' : 'v3Accent'}
              numberOfLines={1}
              maxFontSizeMultiplier={1}
              style={[styles.cityName, isMiami && styles.spacedOut]}
            >
              {cityName}
            </Text>
            <Icon name="chevron-down" size={14} color={isMiami ? 'v3TextSecondary' : 'v3Accent'} />
          </View>
        </Touchable>
        <View style={styles.actions}>{children}</View>
      </View>
      <HomeContextChipRow chips={chips} />
    </View>
  );
}

const styles = StyleSheet.create({
  plain: { paddingBottom: 4 },
  withMasthead: { minHeight: 88, marginBottom: 6, paddingBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  place: { flex: 1, minHeight: MOBILE_MIN_TOUCH_TARGET, justifyContent: 'center' },
  brand: { letterSpacing: -0.6 },
  city: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  cityName: { flexShrink: 1, fontWeight: '700', letterSpacing: 0.4, textTransform: 'uppercase' },
  spacedOut: { letterSpacing: 3 },
  // Limit the width, so that a long filter summary is cut off instead of the city's name.
  actions: { maxWidth: '64%', flexDirection: 'row', alignItems: 'center', gap: 4 },
});
