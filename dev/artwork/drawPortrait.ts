import { createCanvas, createDice } from './canvas';
import { vignette } from './layers/light';
import { type Mood, PALETTES } from './palettes';
import { type Look, portrait } from './portraits/portrait';
import { rasterize } from './rasterize';

const SIZE = 400;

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
