import { type ReactNode, useMemo } from 'react';

import type { CityEditionKey } from '../tokens/palettes';
import { createTheme, ThemeContext, useCityEdition } from './theme';

interface AlwaysDarkProps {
  /** Replaces the city's edition too. */
  edition?: CityEditionKey;
  children: ReactNode;
}

/** Keeps what is inside dark whatever the appearance choice: sign-in, the camera, viewers, controls on a photo. */
export function AlwaysDark({ edition, children }: AlwaysDarkProps) {
  const cityEdition = useCityEdition();
  const theme = useMemo(() => createTheme(edition ?? cityEdition, 'dark'), [edition, cityEdition]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
