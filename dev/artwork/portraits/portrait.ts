import { blend, type Canvas, HEIGHT, WIDTH } from '../canvas';
import { type Hairstyle, HAIRSTYLES } from './hair';

const SKINS = {
  fair: '#f8d9c0',
  light: '#efc3a0',
  olive: '#dba97c',
  tan: '#c68a5c',
  brown: '#9c6240',
  deep: '#6d432c',
};
const HAIR_COLORS = {
  black: '#1b1413',
  dark: '#35211a',
  brown: '#5a3622',
  auburn: '#84401f',
  ginger: '#bf6428',
  blond: '#d4a75c',
  grey: '#8d8a8c',
  silver: '#cfcbc8',
};

export interface Look {
  /** Decides the shapes of the jaw, the eyebrows, the eyes and the shoulders. */
  build: 'soft' | 'strong';
  skin: keyof typeof SKINS;
  hair: keyof typeof HAIRSTYLES;
  color: keyof typeof HAIR_COLORS;
  beard?: 'stubble' | 'short' | 'full' | 'moustache';
  wears?: 'tee' | 'shirt' | 'jacket' | 'hoodie' | 'rollneck';
  extras?: readonly ('glasses' | 'earrings' | 'freckles' | 'lines')[];
}

const BUILDS = {
  soft: {
    face: 'M-142 -30C-142 -150 -82 -194 0 -194S142 -150 142 -30C142 62 106 122 50 160Q0 188 -50 160C-106 122 -142 62 -142 -30Z',
    neck: 56,
    shoulders: 318,
    brow: 8,
  },
  strong: {
    face: 'M-147 -30C-147 -150 -82 -194 0 -194S147 -150 147 -30C147 62 128 124 76 162Q0 198 -76 162C-128 124 -147 62 -147 -30Z',
    neck: 76,
    shoulders: 364,
    brow: 13,
  },
};

const JAW =
  'M-147 -14C-149 68 -128 126 -76 164Q0 202 76 164C128 126 149 68 147 -14Q134 44 104 58Q56 44 0 58Q-56 44 -104 58Q-134 44 -147 -14Z';
const MOUSTACHE = 'M-62 86Q-44 52 0 62Q44 52 62 86Q30 84 0 76Q-30 84 -62 86Z';

function clothes(c: Canvas, { wears = 'tee', build }: Look, skin: string) {
  const color = blend(c.accent(), c.palette.ink, c.between(0.25, 0.75));
  const [dark, pale] = [blend(color, '#000000', 0.28), blend(color, '#ffffff', 0.8)];
  const { neck, shoulders } = BUILDS[build];
  if (wears === 'hoodie')
    c.fill('M-170 262Q-150 150 0 150Q150 150 170 262Q90 330 0 330Q-90 330 -170 262Z', dark);
  c.fill(
    `M${-shoulders} 520Q${10 - shoulders} 276 -90 232H90Q${shoulders - 10} 276 ${shoulders} 520Z`,
    c.fade([0, blend(color, '#ffffff', 0.1)], [1, dark]),
  );
  c.fill(`M${-neck} 90V236Q0 ${wears === 'rollneck' ? 236 : 310} ${neck} 236V90Z`, skin);

  if (wears === 'tee') c.line(`M${-neck - 6} 236Q0 312 ${neck + 6} 236`, dark, 11);
  if (wears === 'hoodie') {
    c.line(`M${-neck - 10} 238Q0 330 ${neck + 10} 238`, dark, 26);
    c.line('M-34 300V400M34 300V392', pale, 6);
  }
  if (wears === 'rollneck')
    c.rect(-neck - 9, 178, neck * 2 + 18, 80, blend(color, '#ffffff', 0.12), { rx: 22 });
  if (wears === 'shirt') {
    c.fill(`M${-neck - 14} 214L0 318L-62 362L-128 248ZM${neck + 14} 214L0 318L62 362L128 248Z`, pale);
    c.line('M0 322V520', dark, 5);
  }
  if (wears === 'jacket') {
    c.fill(`M${-neck} 236L0 470L${neck} 236Q0 316 ${-neck} 236Z`, pale);
    c.fill(
      `M${-neck - 12} 222L0 470L-96 420L-150 330L-112 244ZM${neck + 12} 222L0 470L96 420L150 330L112 244Z`,
      dark,
    );
  }
}

function face(c: Canvas, { build, beard, extras = [] }: Look, skin: string, hair: string) {
  const isSoft = build === 'soft';
  const shade = blend(skin, '#4a1a0c', 0.24);
  const [ink, lips] = ['#1c1210', blend(skin, '#a3283a', isSoft ? 0.55 : 0.32)];

  c.fill(
    BUILDS[build].face,
    c.fadeAcross([0, blend(skin, '#ffffff', 0.07)], [0.6, skin], [1, blend(skin, shade, 0.55)]),
  );
  for (const side of [-1, 1]) c.glow(side * 88, 52, 56, '#ff6f61', isSoft ? 0.34 : 0.2);
  if (extras.includes('freckles'))
    for (const [x, y] of [
      [-96, 34],
      [-78, 46],
      [-60, 34],
      [-84, 60],
      [60, 34],
      [78, 46],
      [96, 34],
      [84, 60],
    ])
      c.dot(x ?? 0, y ?? 0, 4, shade);
  if (beard === 'stubble') c.fill(JAW, c.fade([0.2, hair, 0], [0.6, hair, 0.24], [1, hair, 0.3]));
  if (beard === 'short') c.fill(JAW, hair, { opacity: 0.72 });
  if (beard === 'full') c.fill(JAW, hair, { stroke: hair, 'stroke-width': 18, 'stroke-linejoin': 'round' });
  if (beard && beard !== 'stubble') c.fill(MOUSTACHE, hair);

  for (const side of [-1, 1]) {
    c.oval(side * 58, -4, 12, 15, ink);
    c.dot(side * 58 + 4, -9, 4, '#ffffff', { opacity: 0.85 });
    if (isSoft) c.line(`M${side * 40} -14Q${side * 58} -28 ${side * 80} -12`, ink, 6);
    c.line(`M${side * 34} -48q${side * 28} -17 ${side * 54} 1`, blend(hair, ink, 0.3), BUILDS[build].brow);
    if (extras.includes('lines')) {
      c.line(`M${side * 96} -8l${side * 18} -8M${side * 96} 4l${side * 18} 3`, shade, 4);
      c.line(`M${side * 52} 54Q${side * 78} 74 ${side * 76} 102`, shade, 5);
    }
    if (extras.includes('earrings')) c.dot(side * 150, 52, 11, '#ffd166');
  }
  c.line('M-15 48Q0 60 15 48', shade, 8);
  const smile = c.pick(['grin', 'grin', 'closed']);
  if (smile === 'closed') c.line('M-46 98Q0 130 46 98', lips, 10);
  else
    c.fill(`M-50 92Q0 104 50 92Q0 ${c.between(132, 160)} -50 92Z`, '#fffaf4', {
      stroke: lips,
      'stroke-width': isSoft ? 8 : 6,
      'stroke-linejoin': 'round',
    });
}

export function portrait(c: Canvas, look: Look) {
  const [skin, hair] = [SKINS[look.skin], HAIR_COLORS[look.color]];
  const shade = blend(skin, '#4a1a0c', 0.24);
  const style: Hairstyle = HAIRSTYLES[look.hair];
  c.rect(0, 0, WIDTH, HEIGHT, c.fade([0, c.accent()], [1, c.palette.middle]));
  c.glow(600, 380, 560, c.palette.light, 0.55);

  const person = () => {
    style.behind?.(c, blend(hair, '#000000', 0.16));
    clothes(c, look, shade);
    for (const side of [-1, 1]) c.oval(side * 148, 8, 23, 35, shade);
    face(c, look, skin, hair);
    style.front(c, hair);
    if (look.extras?.includes('glasses'))
      c.line('M-14 -4a46 44 0 1 0 0 1H14a46 44 0 1 0 0 -1M-104 -12L-148 -20M104 -12L148 -20', '#1c1210', 7);
  };
  c.at(600, 430, 1, person, c.between(-4, 4));
}
