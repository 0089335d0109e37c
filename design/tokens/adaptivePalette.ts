import { type ColorScheme, getPlatformScheme } from '@/platform/appearance/systemAppearance';

import { OravineGlow, OravineGlowLight, OravineV3 } from './brandPalette';

export interface DynamicColor {
  dynamic: Record<ColorScheme, string>;
}

export function adaptiveColor<Value>(light: Value, dark: Value): Value {
  return getPlatformScheme() === 'light' ? light : dark;
}

export function resolveColorForScheme(value: string | DynamicColor, scheme: ColorScheme): string {
  return typeof value === 'string' ? value : value.dynamic[scheme];
}

// Both tables keep the scheme of the moment they were loaded. What must follow a later change reads `Colors`.

export const AdaptiveOravineGlow = adaptiveColor(OravineGlowLight, {
  ...OravineGlow,
  muted: OravineV3.dark.textSecondary,
  dim: OravineV3.dark.textMuted,
});

export const AdaptiveOravineV3 = adaptiveColor(OravineV3.light, OravineV3.dark);
