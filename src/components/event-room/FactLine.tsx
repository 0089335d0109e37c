import { StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';

export function FactLine({ icon, text }: { icon: IconName; text: string | null | undefined }) {
  if (!text) return null;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={16} color="v3Accent" />
      <Text variant="supporting" color="v3TextSecondary" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Without `minWidth`, browsers don't break a word that is longer than the line.
  text: { flex: 1, minWidth: 0 },
});
