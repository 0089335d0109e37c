import { StyleSheet } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { Text } from '@design/text/Text';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function ModalScreen() {
  const { t } = useAppTranslation();
  return (
    <Screen scroll={false} contentStyle={styles.content}>
      <Text role="heading" variant="screenTitle" style={styles.title}>
        {APP_DISPLAY_NAME}
      </Text>
      <Text variant="navigation" color="v3TextSecondary" style={styles.body}>
        {t('startup.minimalModal')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { fontSize: 24, fontWeight: '800' },
  body: { fontWeight: '400', textAlign: 'center' },
});
