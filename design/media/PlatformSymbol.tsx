import { SymbolView } from 'expo-symbols';
import { Platform, useWindowDimensions } from 'react-native';

import { type SymbolName, SYMBOLS } from './symbolNames';

export interface PlatformSymbolProps {
  name: SymbolName;
  size: number;
  tintColor: string;
}

export function PlatformSymbol({ name, size, tintColor }: PlatformSymbolProps) {
  const { fontScale } = useWindowDimensions();
  // Android draws the symbol as a letter (expo-symbols, SymbolView.tsx). The system font scale enlarges the letter but
  // not its box, which would clip the letter.
  const letterSize = Platform.OS === 'android' ? size / fontScale : size;
  return (
    <SymbolView
      name={{ ios: name, android: SYMBOLS[name].android }}
      size={letterSize}
      tintColor={tintColor}
      style={{ width: size, height: size }}
    />
  );
}
