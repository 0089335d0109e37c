import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';

import { clamp } from '@/core/values/numbers';

interface PulseRowProps {
  name: string;
  detail: string;
  /** From 0 to 1. */
  share: number;
  onPress?: () => void;
}

const SMALLEST_SHARE = 0.04;

export function PulseRow({ name, detail, share, onPress }: PulseRowProps) {
  const styles = useEditionStyles(sheet);
  const body = (
    <View style={styles.body}>
      <View style={styles.line}>
        <Text variant="button" numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text variant="metadata" color="v3TextSecondary">
          {detail}
        </Text>
      </View>
      <View style={styles.track}>
        <View style={[styles.bar, { width: `${clamp(share, SMALLEST_SHARE, 1) * 100}%` }]} />
      </View>
    </View>
  );

  return onPress ? (
    <Touchable accessibilityLabel={`${name}, ${detail}`} onPress={onPress} style={styles.row}>
      {body}
      <Icon name="chevron-forward" size={16} color="v3TextMuted" />
    </Touchable>
  ) : (
    <View style={styles.row}>{body}</View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: MOBILE_MIN_TOUCH_TARGET },
  body: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  name: { flex: 1 },
  track: { height: 3, borderRadius: 2, backgroundColor: Colors.v3Control },
  bar: { height: 3, borderRadius: 2, backgroundColor: Colors.v3Accent },
});
