/*
 * Draws sample pictures, uploads them to one bucket and hands out their URLs. Covers, film posters
 * and portraits each build a file name and a drawing function and pass both to `uploadOnce`, which
 * keeps one promise per name and context. A name must identify its picture fully, because the
 * drawing function of a repeated name is ignored.
 */
import { type ArtworkTheme, drawArtwork } from '@dev/artwork/drawArtwork';
import { drawPortrait } from '@dev/artwork/drawPortrait';
import { drawFilmPicture, findFilmOf } from '@dev/artwork/films';

import { foldWords } from '@/core/text/fold';

import type { SampleContext } from '../runner/sampleContext';
import { LOOKS } from './looks';

const BUCKET = 'event-images';
const VARIANTS_PER_THEME = 7;

const uploadsByRun = new WeakMap<SampleContext, Map<string, Promise<string>>>();

function uploadOnce(context: SampleContext, name: string, draw: () => Promise<Uint8Array>) {
  const uploads = uploadsByRun.get(context) ?? new Map<string, Promise<string>>();
  uploadsByRun.set(context, uploads);
  // The promise is stored before it settles, so concurrent calls share one upload. A rejected
  // promise stays stored too.
  const upload = uploads.get(name) ?? context.upload(BUCKET, name, draw, 'image/jpeg');
  uploads.set(name, upload);
  return upload;
}

/** `variant` can be any whole number. */
export function coverUrl(context: SampleContext, theme: ArtworkTheme, variant: number) {
  const seed = String(variant % VARIANTS_PER_THEME);
  return uploadOnce(context, `covers/${theme.toLowerCase()}-${seed}.jpg`, () => drawArtwork({ theme, seed }));
}

/** The variants of the concert picture that show more than one musician. */
const BAND_VARIANTS = [5, 6, 3, 1, 2] as const;

/**
 * Variant 6 gives index 1 and so picture 6, the file `covers/concert-6.jpg`, which `coverUrl`
 * shares.
 */
export const bandUrl = (context: SampleContext, variant: number) =>
  coverUrl(context, 'concert', BAND_VARIANTS[variant % BAND_VARIANTS.length] ?? BAND_VARIANTS[0]);

export async function filmUrls(context: SampleContext, theme: ArtworkTheme) {
  const film = findFilmOf(theme);
  if (!film) return undefined;
  return {
    video: `${context.url}/video-provider/films/${film}`,
    poster: await uploadOnce(context, `films/${film}.jpg`, () => drawFilmPicture(film)),
  };
}

export function portraitUrl(context: SampleContext, name: string) {
  const look = LOOKS[name];
  return look && uploadOnce(context, `people/${foldWords(name, '-')}.jpg`, () => drawPortrait(look, name));
}
