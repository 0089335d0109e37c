import { createContext, useContext } from 'react';
import { StyleSheet } from 'react-native';

import type { ColorScheme } from '@/platform/appearance/systemAppearance';

import { Colors, type ThemeColors } from '../tokens/colors';
import type { CityEditionKey } from '../tokens/palettes';
import { editionColor, editionTokens } from './editionTokens';

export interface Theme {
  edition: CityEditionKey;
  scheme: ColorScheme;
  colors: ThemeColors;
  /** Returns the colour for the current scheme and edition. Use this for colours outside style sheets. */
  recolor: (color: string) => string;
}

export function createTheme(edition: CityEditionKey, scheme: ColorScheme): Theme {
  return {
    edition,
    scheme,
    colors: editionTokens(Colors, edition, scheme),
    recolor: (color) => editionColor(color, edition, scheme),
  };
}

export const ThemeContext = createContext(createTheme('default', 'dark'));

export function useTheme(): Theme {
  return useContext(ThemeContext);
}

export function useCityEdition(): CityEditionKey {
  return useTheme().edition;
}

export function useEditionColors(): ThemeColors {
  return useTheme().colors;
}

const registeredSheets = new WeakSet<object>();

/** Returns a module-level style sheet in the colours of the current scheme and edition. */
export function useEditionStyles<Sheet extends StyleSheet.NamedStyles<Sheet>>(sheet: Sheet): Sheet {
  const { edition, scheme } = useTheme();
  const recolored = editionTokens(sheet, edition, scheme);
  if (!registeredSheets.has(recolored)) {
    // In a browser, `create` turns the copy into CSS classes. Without it, the styles would be written on every element.
    registeredSheets.add(StyleSheet.create(recolored));
  }
  return recolored;
}
