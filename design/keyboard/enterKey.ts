import type { TextInputProps } from 'react-native';

/** On a phone, Return begins a new line. */
export function sendOnEnter(_send: () => void): Pick<TextInputProps, 'onKeyPress'> {
  return {};
}
