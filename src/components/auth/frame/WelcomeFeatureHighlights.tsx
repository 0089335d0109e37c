import { StyleSheet, View } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

const HIGHLIGHTS = [
  { id: 'events', icon: 'star-outline' },
  { id: 'crowd', icon: 'radio-button-on' },
  { id: 'people', icon: 'heart-outline' },
] as const;

export function WelcomeFeatureHighlights() {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  const size = rw(14, 52, 64);
  const gap = rw(2, 8, 12);

  return (
    <View style={[styles.row, { gap }]}>
      {HIGHLIGHTS.map(({ id, icon }) => (
        <View key={id} style={[styles.item, { gap }]}>
          <View style={[styles.box, { width: size, height: size, borderRadius: size * 0.22 }]}>
            <Icon name={icon} size={size * 0.38} color="v3Accent" />
          </View>
          <Text variant="metadata" color="v3Accent" style={styles.label}>
            {t(`auth.highlights.${id}`)}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  item: { flex: 1, alignItems: 'center' },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: AuthOnboardingColors.brandPrimary,
  },
  label: { textAlign: 'center' },
});
