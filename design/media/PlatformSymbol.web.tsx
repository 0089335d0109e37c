import { Icon } from './Icon';
import type { PlatformSymbolProps } from './PlatformSymbol';
import { SYMBOLS } from './symbolNames';

/** The icon font is loaded anyway; the symbol font would add a megabyte. */
export function PlatformSymbol({ name, size, tintColor }: PlatformSymbolProps) {
  return <Icon name={SYMBOLS[name].web} size={size} color={tintColor} />;
}
