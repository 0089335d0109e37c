import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

export function getPlatformScheme(): ColorScheme {
  return Appearance.getColorScheme() === 'light' ? 'light' : 'dark';
}

/**
 * Sets the scheme of the parts that the system draws: the keyboard, pickers and alerts. Null follows the system's
 * setting.
 */
export function overridePlatformScheme(scheme: ColorScheme | null): void {
  // Browsers have no override.
  Appearance.setColorScheme?.(scheme ?? 'unspecified');
}
