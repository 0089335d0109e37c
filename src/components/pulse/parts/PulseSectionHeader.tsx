/*
 * Renders a section title with an optional action label at the end of the row.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';

interface PulseSectionHeaderProps {
  title: string;
  actionLabel?: string;
  onActionPress?: () => void;
}

export function PulseSectionHeader({ title, actionLabel, onActionPress }: PulseSectionHeaderProps) {
  // The label decides whether there is an action: without it, onActionPress has no effect. With a
  // label but no handler, the text is muted and stays plain.
  const action = actionLabel ? (
    <Text variant="label" color={onActionPress ? 'v3Accent' : 'v3TextMuted'} maxFontSizeMultiplier={1.4}>
      {actionLabel}
    </Text>
  ) : null;

  // The hit slop extends the small label's touch area by 14 points on each side.
  return (
    <View style={styles.row}>
      <Text role="heading" variant="label" maxFontSizeMultiplier={1.4} style={styles.title}>
        {title}
      </Text>
      {action && onActionPress ? (
        <Touchable accessibilityLabel={actionLabel} hitSlop={14} onPress={onActionPress}>
          {action}
        </Touchable>
      ) : (
        action
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 24 },
  title: { flex: 1, fontWeight: '700', letterSpacing: 0.8, textTransform: 'uppercase' },
});
