import { StyleSheet } from 'react-native';

import { Text } from '../text/Text';
import type { PillButtonProps } from './PillButton';
import { Touchable } from './Touchable';

type GhostButtonProps = Pick<
  PillButtonProps,
  'label' | 'onPress' | 'disabled' | 'accessibilityLabel' | 'style' | 'testID'
>;

export function GhostButton({ label, accessibilityLabel = label, style, ...props }: GhostButtonProps) {
  return (
    <Touchable {...props} accessibilityLabel={accessibilityLabel} style={[styles.button, style]}>
      <Text variant="button" color="ovMuted" style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 22 },
  label: { fontWeight: '600', textAlign: 'center' },
});
