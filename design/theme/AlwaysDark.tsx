import { type ReactNode, useMemo } from 'react';

import type { CityEditionKey } from '../tokens/palettes';
import { createTheme, ThemeContext, useCityEdition } from './theme';

interface AlwaysDarkProps {
  /** Also replaces the colours of the city's edition. */
  edition?: CityEditionKey;
  children: ReactNode;
}

/**
 * Keeps its content dark, regardless of the appearance setting. For sign-in, the camera, viewers and controls on a
 * photo.
 */
export function AlwaysDark({ edition, children }: AlwaysDarkProps) {
  const cityEdition = useCityEdition();
  const theme = useMemo(() => createTheme(edition ?? cityEdition, 'dark'), [edition, cityEdition]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
