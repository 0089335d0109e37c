import type { TextInputProps } from 'react-native';

/** Does nothing on phones, where Return starts a new line. */
export function sendOnEnter(_send: () => void): Pick<TextInputProps, 'onKeyPress'> {
  return {};
}
