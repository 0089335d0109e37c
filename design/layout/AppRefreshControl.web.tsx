import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { IconButton } from '../buttons/IconButton';
import { Spacing } from '../tokens/spacing';
import type { AppRefreshControlProps } from './AppRefreshControl';

export function AppRefreshControl({
  refreshing,
  onRefresh,
  bottomOffset = 0,
  children,
  testID = 'refresh-control',
}: AppRefreshControlProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.frame}>
      {children}
      <IconButton
        icon="refresh"
        accessibilityLabel={t('common.refresh')}
        size={40}
        busy={refreshing}
        onPress={onRefresh}
        style={[styles.button, { bottom: Spacing.screenPadding + bottomOffset }]}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1 },
  button: { position: 'absolute', right: Spacing.screenPadding, boxShadow: '0 4px 14px rgba(0, 0, 0, 0.22)' },
});
