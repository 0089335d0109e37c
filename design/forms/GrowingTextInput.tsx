import { type Ref, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { useAfterCorrection } from '../keyboard/lastCorrection';
import { useEditionStyles, useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { TypeScale } from '../tokens/typography';

const MIN_HEIGHT = 40;

interface GrowingTextInputProps extends Omit<TextInputProps, 'multiline' | 'placeholderTextColor'> {
  value: string;
  placeholder: string;
  maxHeight?: number;
  ref?: Ref<TextInput>;
}

export function GrowingTextInput({
  value,
  placeholder,
  maxHeight = 120,
  onSubmitEditing,
  style,
  ...props
}: GrowingTextInputProps) {
  const { colors, scheme } = useTheme();
  const styles = useEditionStyles(sheet);
  const submit = useAfterCorrection(onSubmitEditing);
  const [contentHeight, setContentHeight] = useState(0);
  const height = value ? Math.min(Math.max(contentHeight, MIN_HEIGHT), maxHeight) : MIN_HEIGHT;
  // Phones fit the input to its text, so only limits are needed there. A fixed height would stop the input from growing
  // on iOS, which reports the text's new height only after the input's own height has changed.
  const fit = Platform.OS === 'web' ? { height } : { minHeight: MIN_HEIGHT, maxHeight };

  return (
    <TextInput
      accessibilityLabel={placeholder}
      keyboardAppearance={scheme}
      {...props}
      value={value}
      placeholder={placeholder}
      placeholderTextColor={colors.v3TextMuted}
      onSubmitEditing={submit}
      onContentSizeChange={({ nativeEvent }) => setContentHeight(nativeEvent.contentSize.height)}
      multiline
      style={[styles.input, fit, style]}
    />
  );
}

const sheet = StyleSheet.create({
  input: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 20,
    color: Colors.v3Text,
    fontFamily: TypeScale.formInput.fontFamily,
    fontSize: TypeScale.formInput.fontSize,
    lineHeight: 20,
  },
});
