import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { OvChip } from '../buttons/OvChip';
import { Text } from '../text/Text';
import { APPEARANCE_PREFERENCES, useAppearanceStore } from './appearanceStore';

export function AppearancePreferenceControl() {
  const { t } = useAppTranslation();
  const preference = useAppearanceStore((state) => state.preference);
  const setPreference = useAppearanceStore((state) => state.setPreference);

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
            style={styles.option}
            testID={`appearance-option-${option}`}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // They wrap rather than break a word when the text is large or the screen narrow.
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12 },
  option: { flexGrow: 1, minWidth: '28%', paddingVertical: 10, paddingHorizontal: 8 },
});
