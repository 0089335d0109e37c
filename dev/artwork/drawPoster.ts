import cake from '@iconify-icons/twemoji/birthday-cake';
import plate from '@iconify-icons/twemoji/fork-and-knife-with-plate';
import handshake from '@iconify-icons/twemoji/handshake';
import house from '@iconify-icons/twemoji/house';
import notes from '@iconify-icons/twemoji/musical-notes';
import night from '@iconify-icons/twemoji/night-with-stars';
import television from '@iconify-icons/twemoji/television';
import trophy from '@iconify-icons/twemoji/trophy';

import {
  CREATE_POSTER_TEMPLATES,
  type CreatePosterTemplate,
  posterFileName,
  posterGradientEnd,
} from '@/domain/create/cover/posterTemplates';

import { rasterize } from './rasterize';

const WIDTH = 1200;
const HEIGHT = 900;
const GLYPH_SIZE = 300;

const GLYPHS: Partial<Record<CreatePosterTemplate['label'], typeof cake>> = {
  birthday: cake,
  house_party: house,
  watch_party: television,
  dinner: plate,
  nightlife: night,
  community: handshake,
  music: notes,
  game_day: trophy,
};

export const findPoster = (objectName: string) =>
  CREATE_POSTER_TEMPLATES.find((template) => objectName.endsWith(posterFileName(template)));

/** The symbol is in the middle, where it stays visible if the poster is cropped. */
export function drawPoster(template: CreatePosterTemplate) {
  const { colors, label } = template;
  const end = posterGradientEnd(template);
  const stops = colors.map(
    (color, index) => `<stop offset="${index / (colors.length - 1)}" stop-color="${color}"/>`,
  );
  const glyph = GLYPHS[label];
  const [left, top] = [(WIDTH - GLYPH_SIZE) / 2, (HEIGHT - GLYPH_SIZE) / 2];
  return rasterize(`<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${WIDTH}" height="${HEIGHT}">
    <linearGradient id="poster" x1="0" y1="0" x2="${end.x}" y2="${end.y}">${stops.join('')}</linearGradient>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#poster)"/>
    ${glyph ? `<svg x="${left}" y="${top}" width="${GLYPH_SIZE}" height="${GLYPH_SIZE}" viewBox="0 0 ${glyph.width ?? 36} ${glyph.height ?? 36}">${glyph.body}</svg>` : ''}
  </svg>`);
}
