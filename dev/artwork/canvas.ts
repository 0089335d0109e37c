import type { Palette } from './palettes';

export const WIDTH = 1200;
export const HEIGHT = 900;

type Attributes = Record<string, string | number | undefined>;
type Stop = readonly [offset: number, color: string, opacity?: number];

/** A random number generator that always returns the same numbers for the same seed. */
export function createDice(seed: string) {
  let state = 2166136261;
  for (const letter of seed) state = Math.imul(state ^ letter.charCodeAt(0), 16777619);

  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  return {
    between: (low: number, high: number) => low + next() * (high - low),
    count: (low: number, high: number) => low + Math.floor(next() * (high - low + 1)),
    chance: (probability: number) => next() < probability,
    pick: <Options extends readonly [unknown, ...unknown[]]>(options: Options): Options[number] =>
      options[Math.floor(next() * options.length)] ?? options[0],
  };
}

export type Dice = ReturnType<typeof createDice>;

export function createCanvas(dice: Dice, palette: Palette) {
  const markup: string[] = [];
  const gradients = new Map<string, string>();

  const open = (name: string, attributes: Attributes) =>
    `<${name}${Object.entries(attributes)
      .map(([key, value]) => (value === undefined ? '' : ` ${key}="${value}"`))
      .join('')}`;
  const shape = (name: string, attributes: Attributes) => void markup.push(`${open(name, attributes)}/>`);

  function gradient(name: string, attributes: Attributes, stops: readonly Stop[]) {
    const body = `${open('', attributes).slice(1)}>${stops
      .map(
        ([offset, color, opacity = 1]) =>
          `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`,
      )
      .join('')}</${name}>`;
    let id = gradients.get(body);
    if (!id) {
      id = `g${gradients.size}`;
      gradients.set(body, id);
      markup.push(`<${name} id="${id}"${body}`);
    }
    return `url(#${id})`;
  }

  const canvas = {
    ...dice,
    palette,
    fade: (...stops: Stop[]) => gradient('linearGradient', { x2: 0, y2: 1 }, stops),
    fadeAcross: (...stops: Stop[]) => gradient('linearGradient', {}, stops),
    radial: (...stops: Stop[]) => gradient('radialGradient', {}, stops),
    rect: (x: number, y: number, width: number, height: number, fill: string, more?: Attributes) =>
      shape('rect', { x, y, width, height, fill, ...more }),
    oval: (cx: number, cy: number, rx: number, ry: number, fill: string, more?: Attributes) =>
      shape('ellipse', { cx, cy, rx, ry, fill, ...more }),
    dot: (cx: number, cy: number, r: number, fill: string, more?: Attributes) =>
      shape('circle', { cx, cy, r, fill, ...more }),
    fill: (d: string, fill: string, more?: Attributes) => shape('path', { d, fill, ...more }),
    line: (d: string, stroke: string, width: number, more?: Attributes) =>
      shape('path', {
        d,
        stroke,
        fill: 'none',
        'stroke-width': width,
        'stroke-linecap': 'round',
        'stroke-linejoin': 'round',
        ...more,
      }),
    /** Drawn with gradients, because blur filters render many times slower. */
    glow(x: number, y: number, radius: number, color: string, opacity = 1, squash = 1) {
      const light = canvas.radial([0, color], [0.25, color, 0.5], [0.6, color, 0.13], [1, color, 0]);
      canvas.oval(x, y, radius, radius * squash, light, { opacity });
    },
    at(x: number, y: number, scale: number, paint: () => void, degrees = 0) {
      markup.push(`<g transform="translate(${x} ${y}) rotate(${degrees}) scale(${scale})">`);
      paint();
      markup.push('</g>');
    },
    framed(x: number, y: number, width: number, height: number, paint: () => void) {
      const frame = {
        x,
        y,
        width,
        height,
        viewBox: `0 0 ${WIDTH} ${HEIGHT}`,
        preserveAspectRatio: 'xMidYMid slice',
      };
      markup.push(`${open('svg', frame)}>`);
      paint();
      markup.push('</svg>');
    },
    accent: () => dice.pick(palette.accents),
    toSvg: (width: number, height: number) =>
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice">${markup.join('')}</svg>`,
  };
  return canvas;
}

export type Canvas = ReturnType<typeof createCanvas>;

export function times(count: number, paint: (index: number, progress: number) => void) {
  for (let index = 0; index < count; index++) paint(index, count > 1 ? index / (count - 1) : 0.5);
}

export function blend(from: string, to: string, amount: number) {
  const channel = (color: string, start: number) => parseInt(color.slice(start, start + 2), 16);
  const mixed = [1, 3, 5].map((start) =>
    Math.round(channel(from, start) * (1 - amount) + channel(to, start) * amount),
  );
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}
