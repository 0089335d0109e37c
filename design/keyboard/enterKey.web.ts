import type { TextInputProps } from 'react-native';

/**
 * Whether Enter only confirms a word, for example in Japanese. For this key, Safari has ended the composition already and
 * sends the code 229.
 */
const isForWord = (event: KeyboardEvent) => event.isComposing || event.keyCode === 229;

export function sendOnEnter(send: () => void): Pick<TextInputProps, 'onKeyPress'> {
  return {
    onKeyPress(event) {
      const { nativeEvent } = event;
      if (nativeEvent.key !== 'Enter') return;
      if (nativeEvent instanceof KeyboardEvent && (nativeEvent.shiftKey || isForWord(nativeEvent))) return;
      event.preventDefault();
      send();
    },
  };
}
