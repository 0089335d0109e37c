import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

/** Screen readers get the number from the control around the badge. */
export function UnreadBadge({ count }: { count: number }) {
  const styles = useEditionStyles(sheet);
  if (count <= 0) return null;
  if (count === 1) return <View aria-hidden style={styles.dot} testID="unread-badge" />;
  return (
    <View aria-hidden style={styles.badge} testID="unread-badge">
      <Text color="v3OnAccent" allowFontScaling={false} style={styles.number}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: Colors.v3Accent },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 20,
    height: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: Colors.v3Accent,
  },
  number: { fontSize: 11, fontWeight: '700' },
});
