/*
 * Lets the member choose an appearance preference from a group of chips. The selected value and
 * the setter both come from the appearance store, so a choice updates the store, and the store's
 * new value selects the chip. The layout follows the width and font scale from `useResponsive`.
 */
import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { ChipGroup } from '../choices/ChipGroup';
import { useResponsive } from '../layout/useResponsive';
import { Text } from '../text/Text';
import { APPEARANCE_PREFERENCES, useAppearanceStore } from './appearanceStore';

export function AppearancePreferenceControl() {
  const { t } = useAppTranslation();
  const preference = useAppearanceStore((state) => state.preference);
  const setPreference = useAppearanceStore((state) => state.setPreference);
  const { isCompact, fontScale } = useResponsive();
  // On a narrow screen or with enlarged text, equal widths would break long words.
  const hasRoom = !isCompact && fontScale <= 1;

  return (
    <View testID="profile-settings-appearance">
      <Text variant="action">{t('settings.appearance.title')}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('settings.appearance.subtitle')}
      </Text>
      <ChipGroup
        label={t('settings.appearance.title')}
        choices={APPEARANCE_PREFERENCES.map((value) => ({
          value,
          label: t(`settings.appearance.${value}`),
          testID: `appearance-option-${value}`,
        }))}
        value={preference}
        onChange={(chosen) => void setPreference(chosen)}
        style={styles.options}
        chipStyle={[styles.option, hasRoom && styles.equalShare]}
      />
    </View>
  );
}

/**
 * In one row, three chips of at least 28% take up 84% of the width, which leaves 16% for gaps.
 * `equalShare` starts each chip's width at 0, so that growing makes them equally wide.
 */
const styles = StyleSheet.create({
  options: { marginTop: 12 },
  option: { flexGrow: 1, minWidth: '28%', paddingVertical: 10, paddingHorizontal: 8 },
  equalShare: { flexBasis: 0 },
});
