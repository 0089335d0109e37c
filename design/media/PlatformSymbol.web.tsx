import { Icon } from './Icon';
import type { PlatformSymbolProps } from './PlatformSymbol';
import { SYMBOLS } from './symbolNames';

/** Uses the icon font, which is loaded anyway. The symbol font would add a megabyte. */
export function PlatformSymbol({ name, size, tintColor }: PlatformSymbolProps) {
  return <Icon name={SYMBOLS[name].web} size={size} color={tintColor} />;
}
