import { SymbolView } from 'expo-symbols';

import { type SymbolName, SYMBOLS } from './symbolNames';

export interface PlatformSymbolProps {
  name: SymbolName;
  size: number;
  tintColor: string;
}

export function PlatformSymbol({ name, size, tintColor }: PlatformSymbolProps) {
  return (
    <SymbolView name={{ ios: name, android: SYMBOLS[name].android }} size={size} tintColor={tintColor} />
  );
}
