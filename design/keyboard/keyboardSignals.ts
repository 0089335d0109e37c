import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

export function useKeyboardVisibility(): boolean {
  const [isVisible, setIsVisible] = useState(false);

  useEffect(() => {
    // Only iOS sends events before the keyboard moves.
    const early = Platform.OS === 'ios';
    const shown = Keyboard.addListener(early ? 'keyboardWillShow' : 'keyboardDidShow', () =>
      setIsVisible(true),
    );
    const hidden = Keyboard.addListener(early ? 'keyboardWillHide' : 'keyboardDidHide', () =>
      setIsVisible(false),
    );
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  return isVisible;
}
