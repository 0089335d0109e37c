import { ActivityIndicator, StyleSheet } from 'react-native';

import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function MediaLoading() {
  const { t } = useAppTranslation();
  return (
    <ActivityIndicator
      accessibilityLabel={t('common.loading')}
      color={Colors.v3PhotoText}
      style={styles.spinner}
    />
  );
}

const styles = StyleSheet.create({ spinner: { position: 'absolute', inset: 0, pointerEvents: 'none' } });
