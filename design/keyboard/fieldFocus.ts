import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** For a button beside a text field, which keeps the keyboard open. A phone does so by itself. */
export const keepFieldFocused: object = {};

/** For a button that is disabled or gone once pressed. On a phone, the keyboard stays as it is. */
export function returnToField(_field: TextInput | null): void {}

/** For a field in which one can write as soon as it is there. */
export function useOpeningFocus(
  ref: Ref<TextInput> | undefined,
  autoFocus: boolean | undefined,
): Pick<TextInputProps, 'autoFocus'> & { ref?: Ref<TextInput> } {
  return { ref, autoFocus };
}
