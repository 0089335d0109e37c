/*
 * Picks the string for a scheme from a dynamic colour, and returns plain strings unchanged.
 */
import type { ColorScheme } from '@/platform/appearance/systemAppearance';

export interface DynamicColor {
  dynamic: Record<ColorScheme, string>;
}

export function resolveColorForScheme(value: string | DynamicColor, scheme: ColorScheme): string {
  return typeof value === 'string' ? value : value.dynamic[scheme];
}
