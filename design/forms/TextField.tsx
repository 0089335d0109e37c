import { type ReactNode, type Ref, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { GhostButton } from '../buttons/GhostButton';
import { useOpeningFocus } from '../keyboard/fieldFocus';
import { useAfterCorrection } from '../keyboard/lastCorrection';
import { stayOnEnter } from '../keyboard/softKeyboard';
import { Icon, type IconName } from '../media/Icon';
import { useEditionStyles, useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { TypeScale } from '../tokens/typography';
import { FieldFrame, type FieldFrameProps } from './FieldFrame';

export interface TextFieldProps extends Omit<TextInputProps, 'style'>, FieldFrameProps {
  icon?: IconName;
  trailing?: ReactNode;
  showCount?: boolean;
  revealTestID?: string;
  inputStyle?: TextInputProps['style'];
  ref?: Ref<TextInput>;
}

/**
 * iOS keeps an input above the keyboard only if the input doesn't scroll by itself. A multiline input grows with its
 * text anyway.
 */
const growing = Platform.OS === 'ios' ? { scrollEnabled: false } : undefined;

/**
 * An iPhone replaces straight quotes and double dashes in a password that is shown, but not in a hidden one. Only its
 * keyboard for ASCII text leaves them.
 */
const keepPunctuation = Platform.OS === 'ios' ? ({ keyboardType: 'ascii-capable' } as const) : undefined;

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
  onSubmitEditing,
  autoFocus,
  ref,
  ...props
}: TextFieldProps) {
  const { t } = useAppTranslation();
  const { colors, scheme } = useTheme();
  const styles = useEditionStyles(sheet);
  const [focused, setFocused] = useState(false);
  const openingFocus = useOpeningFocus(ref, autoFocus);
  const submit = useAfterCorrection(onSubmitEditing);
  const [revealed, setRevealed] = useState(false);
  // Without a character count, members wouldn't notice that the field cuts off a long text. So tell them.
  const isFull = props.multiline && !showCount && (props.value?.length ?? 0) >= (props.maxLength ?? Infinity);
  const note = isFull ? t('common.textIsFull') : hint;

  return (
    <FieldFrame
      label={label}
      hint={note}
      error={error}
      style={style}
      boxStyle={boxStyle}
      focused={focused}
      locked={props.editable === false}
      counter={showCount ? `${props.value?.length ?? 0}/${props.maxLength}` : undefined}
    >
      {icon && <Icon name={icon} color={focused ? 'v3Accent' : 'v3TextMuted'} style={styles.icon} />}
      <TextInput
        accessibilityLabel={label ?? props.placeholder}
        accessibilityHint={error || note}
        aria-invalid={Boolean(error)}
        placeholderTextColor={colors.v3TextMuted}
        cursorColor={colors.v3Accent}
        keyboardAppearance={scheme}
        {...(props.multiline ? growing : stayOnEnter)}
        // The keyboard stays open for the next field.
        submitBehavior={props.returnKeyType === 'next' ? 'submit' : undefined}
        {...props}
        {...openingFocus}
        {...(secureTextEntry && revealed && keepPunctuation)}
        onSubmitEditing={submit}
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
    </FieldFrame>
  );
}

const sheet = StyleSheet.create({
  icon: { marginLeft: 14 },
  input: {
    flex: 1,
    alignSelf: 'stretch',
    minWidth: 0,
    paddingVertical: 10,
    paddingHorizontal: 14,
    // Don't set a line height. With one, iOS places a single line off centre.
    fontFamily: TypeScale.formInput.fontFamily,
    fontSize: TypeScale.formInput.fontSize,
    color: Colors.v3Text,
    // The box around the input shows the focus instead.
    outlineWidth: 0,
  },
  afterIcon: { paddingLeft: 10 },
  multiline: {
    minHeight: 112,
    paddingVertical: 13,
    lineHeight: TypeScale.formInput.lineHeight,
    verticalAlign: 'top',
  },
});
