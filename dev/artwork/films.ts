import type { ArtworkRequest } from './drawArtwork';

export const FILM_FRAME = { width: 360, height: 640 };

/** What the sample members filmed. `recordSampleVideos.ts` moves a camera over each of these pictures. */
export const FILMS = {
  concert: { theme: 'concert', seed: 'b' },
  club: { theme: 'club', seed: 'a' },
  jazz: { theme: 'jazz', seed: 'c' },
  stage: { theme: 'theatre', seed: 'b' },
  festival: { theme: 'festival', seed: 'c', mood: 'night' },
  rooftop: { theme: 'rooftop', seed: 'd', mood: 'dusk' },
  beach: { theme: 'beach', seed: 'a', mood: 'day' },
  market: { theme: 'market', seed: 'c', mood: 'day' },
  park: { theme: 'park', seed: 'a', mood: 'day' },
  food: { theme: 'food', seed: 'a' },
  bar: { theme: 'bar', seed: 'film' },
  gallery: { theme: 'gallery', seed: 'b', mood: 'day' },
  sportsbar: { theme: 'soccerParty', seed: 'd' },
  gridiron: { theme: 'footballParty', seed: 'd' },
  hoops: { theme: 'basketballParty', seed: 'a' },
  hockey: { theme: 'hockeyParty', seed: 'film' },
  baseball: { theme: 'baseballParty', seed: 'b' },
  fanzone: { theme: 'fanZone', seed: 'film', mood: 'dusk' },
  arena: { theme: 'basketball', seed: 'a' },
  soccer: { theme: 'soccer', seed: 'film', mood: 'dusk' },
  city: { theme: 'city', seed: 'd', mood: 'night' },
} as const satisfies Record<string, ArtworkRequest>;

/** At most nine letters, so that a video's id can begin with it. */
export type FilmName = keyof typeof FILMS;
