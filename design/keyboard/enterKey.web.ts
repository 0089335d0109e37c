import type { TextInputProps } from 'react-native';

export function sendOnEnter(send: () => void): Pick<TextInputProps, 'onKeyPress'> {
  return {
    onKeyPress(event) {
      const { nativeEvent } = event;
      const isNewLine =
        nativeEvent instanceof KeyboardEvent && (nativeEvent.shiftKey || nativeEvent.isComposing);
      if (nativeEvent.key !== 'Enter' || isNewLine) return;
      event.preventDefault();
      send();
    },
  };
}
