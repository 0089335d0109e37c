/*
 * Builds the theme from the given edition and the store's colour scheme, and hands it to the
 * components below and to the page theme.
 */
import { type ReactNode, useLayoutEffect, useMemo } from 'react';

import { applyPageTheme } from '@/platform/appearance/pageTheme';

import type { CityEditionKey } from '../tokens/palettes';
import { useAppearanceStore } from './appearanceStore';
import { createTheme, ThemeContext } from './theme';

interface CityEditionProviderProps {
  edition: CityEditionKey;
  children: ReactNode;
}

export function CityEditionProvider({ edition, children }: CityEditionProviderProps) {
  const scheme = useAppearanceStore((state) => state.colorScheme);
  const theme = useMemo(() => createTheme(edition, scheme), [edition, scheme]);

  // The memoized theme keeps its identity until the edition or scheme changes, so other renders
  // don't repeat this effect.
  useLayoutEffect(() => {
    applyPageTheme({
      scheme: theme.scheme,
      background: theme.colors.v3Canvas,
      accent: theme.colors.v3Accent,
    });
  }, [theme]);

  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
