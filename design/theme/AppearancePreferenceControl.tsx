import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { OvChip } from '../buttons/OvChip';
import { useResponsive } from '../layout/useResponsive';
import { Text } from '../text/Text';
import { APPEARANCE_PREFERENCES, useAppearanceStore } from './appearanceStore';

export function AppearancePreferenceControl() {
  const { t } = useAppTranslation();
  const preference = useAppearanceStore((state) => state.preference);
  const setPreference = useAppearanceStore((state) => state.setPreference);
  const { isCompact, fontScale } = useResponsive();
  // Equal shares would break a long word on a narrow screen or in enlarged text.
  const hasRoom = !isCompact && fontScale <= 1;

  return (
    <View testID="profile-settings-appearance">
      <Text variant="action">{t('settings.appearance.title')}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('settings.appearance.subtitle')}
      </Text>
      <View role="radiogroup" aria-label={t('settings.appearance.title')} style={styles.options}>
        {APPEARANCE_PREFERENCES.map((option) => (
          <OvChip
            key={option}
            role="radio"
            label={t(`settings.appearance.${option}`)}
            selected={option === preference}
            onPress={() => void setPreference(option)}
            style={[styles.option, hasRoom && styles.equalShare]}
            testID={`appearance-option-${option}`}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12 },
  option: { flexGrow: 1, minWidth: '28%', paddingVertical: 10, paddingHorizontal: 8 },
  equalShare: { flexBasis: 0 },
});
