import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { LiveText } from '../states/LiveRegion';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';

export interface FieldFrameProps {
  label?: string;
  hint?: string;
  error?: string | null;
  style?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
}

interface Props extends FieldFrameProps {
  /**
   * The content of the box. Screen readers skip the visible label, so the content needs its own accessibility label.
   */
  children: ReactNode;
  focused?: boolean;
  locked?: boolean;
  counter?: string;
}

export function FieldFrame({
  label,
  hint,
  error,
  style,
  boxStyle,
  children,
  focused,
  locked,
  counter,
}: Props) {
  const styles = useEditionStyles(sheet);

  return (
    <View style={[styles.field, locked && styles.locked, style]}>
      {label ? (
        <Text aria-hidden variant="label" color="v3TextSecondary">
          {label}
        </Text>
      ) : null}
      <View style={[styles.box, focused && styles.focused, error ? styles.invalid : null, boxStyle]}>
        {children}
      </View>
      {error || hint || counter ? (
        <View style={styles.notes}>
          {error ? (
            <LiveText role="alert" variant="metadata" color="createError" style={styles.note}>
              {error}
            </LiveText>
          ) : (
            <Text variant="metadata" color="v3TextMuted" style={styles.note}>
              {hint}
            </Text>
          )}
          {counter ? (
            <Text variant="metadata" color="v3TextMuted">
              {counter}
            </Text>
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

const sheet = StyleSheet.create({
  field: { gap: 6 },
  locked: { opacity: 0.6 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: Colors.v3ControlBorder,
    backgroundColor: Colors.v3Panel,
  },
  focused: { borderColor: Colors.v3Accent },
  invalid: { borderColor: Colors.createError },
  notes: { flexDirection: 'row', gap: 12 },
  note: { flex: 1 },
});
