/*
 * A text field for naming an entry that is not in the preset list. It keeps its own copy of the
 * text and reports each change to the parent.
 */
import { useState } from 'react';

import { TextField, type TextFieldProps } from '@design/forms/TextField';

import { OTHER_ENTRY_LABEL } from '@/domain/onboarding/otherEntry';

const OTHER_LABEL_MAX_LENGTH = 48;

interface OtherEntryFieldProps extends Pick<TextFieldProps, 'label' | 'placeholder' | 'accessibilityLabel'> {
  entryLabel: string;
  onChangeText: (label: string) => void;
}

/**
 * The entryLabel is read only on mount, and the generic label starts as an empty field. Later
 * changes to the prop do not alter the text.
 */
export function OtherEntryField({ entryLabel, onChangeText, ...props }: OtherEntryFieldProps) {
  // Keep the typed text here. Otherwise, typing "Other worlds" would clear the field after its first word.
  const [text, setText] = useState(entryLabel === OTHER_ENTRY_LABEL ? '' : entryLabel);

  return (
    <TextField
      {...props}
      value={text}
      onChangeText={(typed) => {
        setText(typed);
        onChangeText(typed);
      }}
      maxLength={OTHER_LABEL_MAX_LENGTH}
      autoCapitalize="words"
      autoFocus={text === ''}
      returnKeyType="done"
    />
  );
}
