import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { OravineGlow } from '@design/tokens/brandPalette';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function OnboardingHold({ testID }: { testID?: string }) {
  const { t } = useAppTranslation();

  return (
    <View style={styles.hold} testID={testID}>
      <Text variant="display" style={styles.name}>
        {APP_DISPLAY_NAME}
      </Text>
      <ActivityIndicator accessibilityLabel={t('common.loading')} color={OravineGlow.mint} />
    </View>
  );
}

const styles = StyleSheet.create({
  hold: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, backgroundColor: OravineGlow.bg },
  name: { color: OravineGlow.mint },
});
