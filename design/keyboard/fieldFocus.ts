import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type TextInput, type TextInputProps } from 'react-native';

/**
 * Props for a button beside a text field. They keep the focus in the field, so that the keyboard stays open. Phones do
 * this by themselves.
 */
export const keepFieldFocused: object = {};

/**
 * Focuses the field again after a press on a button that is then disabled or removed. Phones keep the keyboard open by
 * themselves.
 */
export function returnToField(_field: TextInput | null): void {}

/** Android shows the keyboard only for a focused window. A new modal's window takes a moment to get the focus. */
const ANDROID_FOCUS_DELAY_MS = 100;

export function useOpeningFocus(
  ref: Ref<TextInput> | undefined,
  autoFocus: boolean | undefined,
): Pick<TextInputProps, 'autoFocus'> & { ref?: Ref<TextInput> } {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput, []);
  const [isLate] = useState(autoFocus && Platform.OS === 'android');

  useEffect(() => {
    if (!isLate) return undefined;
    const timer = setTimeout(() => field.current?.focus(), ANDROID_FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isLate]);

  return { ref: field, autoFocus: autoFocus && !isLate };
}
