import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

function useKeyboard() {
  const [keyboard, setKeyboard] = useState({ visible: false, height: 0 });

  useEffect(() => {
    // Only iOS announces the keyboard before it moves.
    const early = Platform.OS === 'ios';
    const shown = Keyboard.addListener(
      early ? 'keyboardWillShow' : 'keyboardDidShow',
      ({ endCoordinates }) => {
        setKeyboard(({ height }) => ({
          visible: true,
          height: endCoordinates.height > 0 ? endCoordinates.height : height,
        }));
      },
    );
    const hidden = Keyboard.addListener(early ? 'keyboardWillHide' : 'keyboardDidHide', () => {
      setKeyboard({ visible: false, height: 0 });
    });
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  return keyboard;
}

export function useKeyboardVisibility(): boolean {
  return useKeyboard().visible;
}
