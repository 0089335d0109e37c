import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

/** Dark unless the platform says light. */
export function getPlatformScheme(): ColorScheme {
  return Appearance.getColorScheme() === 'light' ? 'light' : 'dark';
}

/** Makes system-drawn parts (keyboard, pickers, alerts) use a scheme; null hands the choice back to the system. */
export function overridePlatformScheme(scheme: ColorScheme | null): void {
  // Browsers have no override.
  Appearance.setColorScheme?.(scheme ?? 'unspecified');
}
