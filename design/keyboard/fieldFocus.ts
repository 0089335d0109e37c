import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type TextInput, type TextInputProps } from 'react-native';

/** For a button beside a text field, which keeps the keyboard open. A phone does so by itself. */
export const keepFieldFocused: object = {};

/** For a button that is disabled or gone once pressed. On a phone, the keyboard stays as it is. */
export function returnToField(_field: TextInput | null): void {}

/** Android shows the keyboard only to a window that is in focus, which a new modal's soon is. */
const ANDROID_FOCUS_DELAY_MS = 100;

/** For a field in which one can write as soon as it is there. */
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
