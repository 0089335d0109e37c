import { createCanvas, createDice } from './canvas';
import { vignette } from './layers/light';
import { type Mood, PALETTES } from './palettes';
import { type Look, portrait } from './portraits/portrait';
import { rasterize } from './rasterize';

const SIZE = 400;

/**
 * Draws a portrait with the given look as a JPEG. The seed decides the other details, such as the smile and the wall.
 */
export function drawPortrait(look: Look, seed: string) {
  const dice = createDice(`portrait:${seed}`);
  const canvas = createCanvas(
    dice,
    dice.pick(PALETTES[dice.pick<[Mood, ...Mood[]]>(['dusk', 'day', 'night'])]),
  );
  portrait(canvas, look);
  vignette(canvas);
  return rasterize(canvas.toSvg(SIZE, SIZE));
}
