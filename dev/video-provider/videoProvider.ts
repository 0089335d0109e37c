import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { Hono } from 'hono';

import { drawFilmPicture, type FilmName, FILMS } from '@dev/artwork/films';
import { PROJECT_ROOT } from '@dev/backend/projectPaths';
import { objectResponse } from '@dev/backend/storage/objectResponse';

import { isKeyOf } from '@/core/values/read';

import { PLAYER_SCRIPT } from './playerScript';

/** Finds the film for a video id such as "concert-001". */
function findFilm(videoId: string): FilmName | null {
  const name = videoId.split('-')[0];
  return isKeyOf(FILMS, name) ? name : null;
}

/** Answers like YouTube, but with the sample members' films. */
export const videoProvider = new Hono()
  .get('/iframe_api', (context) => context.body(PLAYER_SCRIPT, 200, { 'Content-Type': 'text/javascript' }))
  .get('/films/:videoId', async (context) => {
    const film = findFilm(context.req.param('videoId'));
    if (!film) return context.notFound();
    const bytes = await readFile(join(PROJECT_ROOT, 'dev/sample-data/videos', `${film}.mp4`));
    // Safari plays only videos that it can read in parts.
    return objectResponse(
      { bytes, type: 'video/mp4', cacheControl: 'no-cache' },
      context.req.header('range'),
    );
  })
  .get('/vi/:videoId/hqdefault.jpg', async (context) => {
    const film = findFilm(context.req.param('videoId'));
    if (!film) return context.notFound();
    return context.body(new Uint8Array(await drawFilmPicture(film)), 200, { 'Content-Type': 'image/jpeg' });
  })
  .get('/watch', (context) => context.redirect(`films/${encodeURIComponent(context.req.query('v') ?? '')}`));
