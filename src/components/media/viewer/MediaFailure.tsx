import { StyleSheet, View } from 'react-native';

import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';

export function MediaFailure({ message }: { message: string }) {
  return (
    <View role="alert" style={styles.panel}>
      <SafeSymbolView name="exclamationmark.triangle" size={32} tintColor={Colors.v3TextMuted} />
      <Text variant="supporting" color="v3TextSecondary" style={styles.message}>
        {message}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 32,
  },
  message: { textAlign: 'center' },
});
