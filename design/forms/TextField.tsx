import { type ReactNode, type Ref, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { GhostButton } from '../buttons/GhostButton';
import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { useEditionStyles, useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { TypeScale } from '../tokens/typography';

export interface TextFieldProps extends Omit<TextInputProps, 'style'> {
  label?: string;
  hint?: string;
  /** Replaces the hint, and marks the field. */
  error?: string | null;
  icon?: IconName;
  /** A control inside the box, after the text. */
  trailing?: ReactNode;
  /** Shows how much of `maxLength` is used. */
  showCount?: boolean;
  /** Of the control that reveals a password. */
  revealTestID?: string;
  style?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
  inputStyle?: TextInputProps['style'];
  ref?: Ref<TextInput>;
}

export function TextField({
  label,
  hint,
  error,
  icon,
  trailing,
  showCount,
  secureTextEntry,
  revealTestID,
  style,
  boxStyle,
  inputStyle,
  onFocus,
  onBlur,
  ...props
}: TextFieldProps) {
  const { t } = useAppTranslation();
  const { colors, scheme } = useTheme();
  const styles = useEditionStyles(sheet);
  const [focused, setFocused] = useState(false);
  const [revealed, setRevealed] = useState(false);
  const note = error || hint;

  return (
    <View style={[styles.field, props.editable === false && styles.locked, style]}>
      {label ? (
        <Text aria-hidden variant="label" color="v3TextSecondary">
          {label}
        </Text>
      ) : null}
      <View style={[styles.box, focused && styles.focused, error ? styles.invalid : null, boxStyle]}>
        {icon && <Icon name={icon} color={focused ? 'v3Accent' : 'v3TextMuted'} style={styles.icon} />}
        <TextInput
          accessibilityLabel={label ?? props.placeholder}
          accessibilityHint={note}
          aria-invalid={Boolean(error)}
          placeholderTextColor={colors.v3TextMuted}
          cursorColor={colors.v3Accent}
          keyboardAppearance={scheme}
          {...props}
          secureTextEntry={secureTextEntry && !revealed}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[styles.input, icon && styles.afterIcon, props.multiline && styles.multiline, inputStyle]}
        />
        {secureTextEntry && (
          <GhostButton
            label={t(revealed ? 'auth.passwordToggleHide' : 'auth.passwordToggleShow')}
            accessibilityLabel={t(revealed ? 'auth.hidePassword' : 'auth.showPassword')}
            onPress={() => setRevealed(!revealed)}
            testID={revealTestID}
          />
        )}
        {trailing}
      </View>
      {note || showCount ? (
        <View style={styles.notes}>
          <Text
            role={error ? 'alert' : undefined}
            variant="metadata"
            color={error ? 'createError' : 'v3TextMuted'}
            style={styles.note}
          >
            {note}
          </Text>
          {showCount && (
            <Text variant="metadata" color="v3TextMuted">
              {props.value?.length ?? 0}/{props.maxLength}
            </Text>
          )}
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
  icon: { marginLeft: 14 },
  input: {
    flex: 1,
    alignSelf: 'stretch',
    minWidth: 0,
    paddingVertical: 10,
    paddingHorizontal: 14,
    // No line height: iOS would push a single line off centre.
    fontFamily: TypeScale.formInput.fontFamily,
    fontSize: TypeScale.formInput.fontSize,
    color: Colors.v3Text,
    // The box shows the focus.
    outlineWidth: 0,
  },
  afterIcon: { paddingLeft: 10 },
  multiline: {
    minHeight: 112,
    paddingVertical: 13,
    lineHeight: TypeScale.formInput.lineHeight,
    verticalAlign: 'top',
  },
  notes: { flexDirection: 'row', gap: 12 },
  note: { flex: 1 },
});
