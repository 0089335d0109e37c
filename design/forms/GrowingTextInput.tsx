import { type Ref, useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps } from 'react-native';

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

/** The bare field of a composer, as high as its text. */
export function GrowingTextInput({
  value,
  placeholder,
  maxHeight = 120,
  style,
  ...props
}: GrowingTextInputProps) {
  const { colors, scheme } = useTheme();
  const styles = useEditionStyles(sheet);
  const [contentHeight, setContentHeight] = useState(0);
  const height = value ? Math.min(Math.max(contentHeight, MIN_HEIGHT), maxHeight) : MIN_HEIGHT;
  // Phones fit the field to its text, so it only needs limits there. With a fixed height it would never grow on an
  // iPhone, which reports a new height of the text only after the field's own height has changed.
  const fit = Platform.OS === 'web' ? { height } : { minHeight: MIN_HEIGHT, maxHeight };

  return (
    <TextInput
      accessibilityLabel={placeholder}
      keyboardAppearance={scheme}
      {...props}
      value={value}
      placeholder={placeholder}
      placeholderTextColor={colors.v3TextMuted}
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
