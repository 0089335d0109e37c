/*
 * Gives its children a dark theme whatever the colour scheme around them, in the given edition or
 * else the one from the surrounding theme.
 */
import { type ReactNode, useMemo } from 'react';

import type { CityEditionKey } from '../tokens/palettes';
import { createTheme, ThemeContext, useCityEdition } from './theme';

interface AlwaysDarkProps {
  edition?: CityEditionKey;
  children: ReactNode;
}

export function AlwaysDark({ edition, children }: AlwaysDarkProps) {
  const cityEdition = useCityEdition();
  const theme = useMemo(() => createTheme(edition ?? cityEdition, 'dark'), [edition, cityEdition]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
