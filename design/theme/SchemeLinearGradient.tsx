/*
 * Draws a linear gradient whose colours are first resolved for the current scheme and then
 * recoloured for the edition.
 */
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';

import { type DynamicColor, resolveColorForScheme } from '../tokens/adaptivePalette';
import { useTheme } from './theme';

type GradientColor = string | DynamicColor;

export function useSchemeGradientColors(colors: readonly GradientColor[]): string[] {
  const { scheme, recolor } = useTheme();
  return colors.map((color) => recolor(resolveColorForScheme(color, scheme)));
}

interface SchemeLinearGradientProps extends Omit<LinearGradientProps, 'colors'> {
  colors: readonly GradientColor[];
}

export function SchemeLinearGradient({ colors, ...props }: SchemeLinearGradientProps) {
  // The gradient gets at least two colours: a single colour is used twice, and an empty list gives
  // two transparent stops.
  const [first = 'transparent', second = first, ...rest] = useSchemeGradientColors(colors);
  return <LinearGradient colors={[first, second, ...rest]} {...props} />;
}
