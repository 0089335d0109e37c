import type { ArtworkRequest } from './drawArtwork';

export const FILM_FRAME = { width: 360, height: 640 };

/** What the sample members filmed: a slow move into each of these pictures. */
export const FILMS = {
  concert: { theme: 'concert', seed: 'film' },
  city: { theme: 'city', seed: 'film', mood: 'night' },
} as const satisfies Record<string, ArtworkRequest>;
