/*
 * Paints one head and shoulders from a skin tone, a hair colour and a hairstyle picked
 * independently. A hairstyle is two outlines because the head lies between them: back hair,
 * clothes, neck, ears and face go down in that order, then the fringe and the features. `person`
 * draws around a point in the face, so one `c.at` tilts the whole.
 */
import { blend, type Canvas, HEIGHT, WIDTH } from '../canvas';

const SKINS = ['#f6d2b6', '#e9b78f', '#d19a6b', '#b0744a', '#8a5636', '#5f3a26'] as const;
/**
 * The first colour is listed twice, so an even pick yields it twice as often as any other.
 */
const HAIR_COLORS = ['#17110f', '#2e1c14', '#53301c', '#8c4a22', '#c99a4e', '#17110f'] as const;

/** Each style is what lies behind the head and what falls over it. */
const HAIRSTYLES = [
  [
    'M-190 -40Q-200 -260 0 -260Q200 -260 190 -40L215 260H-215Z',
    'M-156 -30Q-170 -230 0 -230Q170 -230 156 -30Q90 -80 20 -160Q-60 -70 -156 -30Z',
  ],
  [
    'M-250 -80a250 225 0 1 1 500 0a250 190 0 1 1 -500 0Z',
    'M-154 -50Q-160 -220 0 -220Q160 -220 154 -50Q120 -140 0 -140Q-120 -140 -154 -50Z',
  ],
  [
    'M-80 -265a80 75 0 1 1 160 0a80 75 0 1 1 -160 0Z',
    'M-156 -20Q-180 -232 0 -232Q180 -232 156 -20Q120 -130 0 -150Q-120 -130 -156 -20Z',
  ],
  ['M0 0Z', 'M-154 -20Q-190 -200 -60 -236Q60 -290 150 -200Q180 -130 154 -20L122 -120Q0 -100 -110 -136Z'],
  [
    'M-185 -40Q-190 -250 0 -250Q190 -250 185 -40Q205 130 130 140H-130Q-205 130 -185 -40Z',
    'M-156 -60Q-160 -226 0 -226Q160 -226 156 -60Q0 -104 -156 -60Z',
  ],
  ['M0 0Z', 'M-152 -30Q-166 -218 0 -218Q166 -218 152 -30L128 -118Q0 -152 -128 -118Z'],
] as const;

export function portrait(c: Canvas) {
  const [skin, hair, [behind, fringe]] = [c.pick(SKINS), c.pick(HAIR_COLORS), c.pick(HAIRSTYLES)];
  const shade = blend(skin, '#3a1408', 0.22);
  c.rect(0, 0, WIDTH, HEIGHT, c.fade([0, c.accent()], [1, c.palette.middle]));
  c.glow(600, 380, 560, c.palette.light, 0.55);

  const person = () => {
    // Styles with nothing behind the head use 'M0 0Z', an outline without area.
    c.fill(behind, hair);
    c.fill(
      'M-350 520Q-340 270 -80 236H80Q340 270 350 520Z',
      blend(c.accent(), c.palette.ink, c.between(0.3, 0.85)),
    );
    c.fill('M-66 100V240Q0 320 66 240V100Z', shade);
    for (const side of [-1, 1]) c.oval(side * 150, 6, 24, 36, shade);
    c.oval(0, -10, 150, 184, skin);
    c.fill(fringe, hair);
    // `side` mirrors the features: a brow runs from 34 to 86 on the right and from -34 to -86 on
    // the left.
    for (const side of [-1, 1]) {
      c.oval(side * 58, -4, 12, 15, '#1c1210');
      c.line(`M${side * 34} -48q${side * 26} -16 ${side * 52} 0`, hair, 10);
      c.glow(side * 92, 56, 56, '#ff6f61', 0.35);
    }
    c.line('M-16 50Q0 62 16 50', shade, 9);
    // The varying control point sets how far the mouth opens: its lower middle lies at 107.5 for
    // 125 and at 127.5 for 165.
    c.fill(`M-50 90Q0 102 50 90Q0 ${c.between(125, 165)} -50 90Z`, '#fffaf4', {
      stroke: blend(skin, '#8c2a2a', 0.5),
      'stroke-width': 6,
      'stroke-linejoin': 'round',
    });
    if (c.chance(0.25)) c.line('M-14 -4a46 44 0 1 0 0 1H14a46 44 0 1 0 0 -1', '#1c1210', 7);
  };
  c.at(600, 420, 1, person, c.between(-5, 5));
}
