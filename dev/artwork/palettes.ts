export interface Palette {
  /** The top of the sky, or the depth of a room. */
  deep: string;
  middle: string;
  horizon: string;
  /** The colour of silhouettes in the foreground. */
  ink: string;
  light: string;
  accents: readonly [string, string, ...string[]];
}

function palette(colors: string, ...accents: [string, string, string]): Palette {
  const [deep = '', middle = '', horizon = '', ink = '', light = ''] = colors.split(' ');
  return { deep, middle, horizon, ink, light, accents };
}

export const PALETTES = {
  night: [
    palette('#08041f #35106b #e0368c #05020f #ffe3f4', '#ff4fa3', '#8f5bff', '#39d5ff'),
    palette('#010f14 #04444a #23c9a0 #01090a #e6fff4', '#9bfad0', '#2fd0ff', '#f7e36b'),
    palette('#030a26 #12307e #3fa4ff #020514 #e4f3ff', '#4cc9ff', '#7a6bff', '#ff7ac8'),
    palette('#170309 #661020 #ff6a3c #0c0205 #ffe9cf', '#ff5340', '#ffb13d', '#ff4f93'),
    palette('#0c0620 #3d2390 #2fc4d8 #060312 #ecfaff', '#b46bff', '#31e7e0', '#ffd166'),
    palette('#120a04 #59300c #f5a93a #0a0502 #fff2d2', '#ffc14d', '#ff7847', '#5fe0c0'),
  ],
  dusk: [
    palette('#1b1352 #b23a7e #ffab5e #120826 #fff0cf', '#ffd166', '#ff6b8b', '#7fe3ff'),
    palette('#0b2a52 #6a5aa8 #ff9d84 #0a1028 #fff1e0', '#ffc98a', '#ff7a9c', '#7be0d3'),
    palette('#30104a #d9453f #ffcb52 #1a0818 #fff7d6', '#ffd966', '#ff7a45', '#e86bff'),
    palette('#06303f #24868c #ffd08a #04161e #fff8e1', '#ffcf6e', '#ff8566', '#9bfad0'),
  ],
  day: [
    palette('#1668c4 #5fb8ee #ffeec9 #0e2438 #ffffff', '#ff6b57', '#ffc93c', '#1fb89a'),
    palette('#0f8fa8 #6fd6cf #fff0b8 #0b2c30 #fffdf0', '#ff7a59', '#f94f8b', '#ffd23f'),
    palette('#4a6fd1 #c2a6e8 #ffd9b0 #1d1c42 #fffaf0', '#ff8a5b', '#ffd166', '#3cc9b0'),
  ],
} as const satisfies Record<string, readonly [Palette, ...Palette[]]>;

export type Mood = keyof typeof PALETTES;
