import { isKeyOf } from '@/core/values/read';

import { type ArtworkRequest, type ArtworkTheme, drawArtwork } from './drawArtwork';

export const FILM_FRAME = { width: 360, height: 640 };

/** The sample members' videos. `recordSampleVideos.ts` moves a camera over each of these pictures. */
export const FILMS = {
  concert: { theme: 'concert', seed: 'b' },
  club: { theme: 'club', seed: 'a' },
  jazz: { theme: 'jazz', seed: 'c' },
  stage: { theme: 'theatre', seed: 'b' },
  festival: { theme: 'festival', seed: 'c', mood: 'night' },
  rooftop: { theme: 'rooftop', seed: 'd', mood: 'dusk' },
  market: { theme: 'market', seed: 'c', mood: 'day' },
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

/** Must have at most nine letters, because the sample videos' ids contain the name and have only 11 characters. */
export type FilmName = keyof typeof FILMS;

const FILM_NAMES = Object.keys(FILMS).filter((name) => isKeyOf(FILMS, name));

export const findFilmOf = (theme: ArtworkTheme) => FILM_NAMES.find((name) => FILMS[name].theme === theme);

/** The film's first frame, with the parts of the picture to its left and right. */
export const drawFilmPicture = (film: FilmName) => drawArtwork({ ...FILMS[film], width: 720, height: 540 });
