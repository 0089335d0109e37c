import { blend, type Canvas, times } from '../canvas';

export interface Hairstyle {
  behind?: (c: Canvas, color: string) => void;
  /** The middle of the face is the origin. */
  front: (c: Canvas, color: string) => void;
}

const shape = (outline: string) => (c: Canvas, color: string) => c.fill(outline, color);

/** Round curls along an arc around the head, from `-turn` to `turn` degrees. 0 is the top of the head. */
function locks(c: Canvas, color: string, count: number, reach: number, size: number, turn: number) {
  times(count, (_, t) => {
    const angle = ((t * 2 - 1) * turn * Math.PI) / 180;
    const shade = blend(color, '#ffffff', c.between(0, 0.09));
    c.dot(Math.sin(angle) * reach, -40 - Math.cos(angle) * (reach + 14), size * c.between(0.9, 1.12), shade);
  });
}

function strands(c: Canvas, color: string, width: number, xs: number[], length: number) {
  for (const x of xs) {
    const shade = blend(color, '#ffffff', c.between(0, 0.12));
    c.line(`M${x * 0.62} -126Q${x * 1.14} -70 ${x * 1.04} ${length}`, shade, width);
  }
}

const bothSides = (xs: number[]) => xs.flatMap((x) => [-x, x]);

const PARTED =
  'M-150 40Q-196 -228 0 -232Q196 -228 150 40Q146 -60 96 -112Q44 -142 14 -186Q-14 -118 -82 -92Q-138 -64 -150 40Z';
const SWEPT_BACK =
  'M-150 -6Q-182 -232 0 -232Q182 -232 150 -6Q138 -112 72 -142Q0 -162 -72 -142Q-138 -112 -150 -6Z';
const CAP = 'M-151 -22Q-166 -222 0 -222Q166 -222 151 -22L132 -98Q70 -142 0 -138Q-70 -142 -132 -98Z';

export const HAIRSTYLES = {
  long: {
    behind: shape(
      'M-178 -30Q-196 -248 0 -248Q196 -248 178 -30L204 268Q150 300 96 268H-96Q-150 300 -204 268Z',
    ),
    front: shape(PARTED),
  },
  wavy: {
    behind: shape(
      'M-172 -60Q-190 -250 0 -250Q190 -250 172 -60Q232 10 196 84Q246 150 200 220Q176 268 110 250H-110Q-176 268 -200 220Q-246 150 -196 84Q-232 10 -172 -60Z',
    ),
    front: shape(
      'M-152 60Q-200 -238 -10 -240Q200 -236 152 50Q140 -40 92 -82Q10 -112 -46 -182Q-70 -104 -118 -72Q-146 -30 -152 60Z',
    ),
  },
  fringe: {
    behind: shape('M-176 -30Q-192 -246 0 -246Q192 -246 176 -30L196 256H-196Z'),
    front: shape('M-152 44Q-190 -232 0 -234Q190 -232 152 44L130 -62Q66 -78 0 -74Q-66 -78 -130 -62Z'),
  },
  bob: {
    behind: shape('M-172 -40Q-186 -246 0 -246Q186 -246 172 -40Q196 100 158 146H-158Q-196 100 -172 -40Z'),
    front: shape(
      'M-152 60Q-196 -232 -30 -236Q196 -240 152 60Q142 -56 100 -96Q0 -112 -70 -176Q-96 -96 -132 -62Q-150 -20 -152 60Z',
    ),
  },
  bun: {
    behind: (c, color) => c.dot(0, -250, 72, blend(color, '#ffffff', 0.06)),
    front: shape(SWEPT_BACK),
  },
  ponytail: {
    behind: shape('M40 -214Q206 -240 214 -60Q236 90 172 212Q146 110 150 -20Q150 -130 40 -160Z'),
    front: shape(SWEPT_BACK),
  },
  pixie: {
    front: shape(
      'M-152 30Q-186 -238 -4 -240Q188 -238 152 20Q146 -50 126 -78Q30 -88 -36 -148Q-60 -96 -122 -70Q-148 -40 -152 30Z',
    ),
  },
  braids: {
    behind: (c, color) => strands(c, color, 25, bothSides([128, 150, 172, 192]), 262),
    front(c, color) {
      c.fill(SWEPT_BACK, color);
      for (const x of [-96, -58, -20, 20, 58, 96])
        c.line(`M${x * 0.5} -226Q${x} -190 ${x * 1.12} -142`, blend(color, '#ffffff', 0.2), 3);
    },
  },
  curls: {
    behind(c, color) {
      c.fill('M-170 -60Q-180 -230 0 -230Q180 -230 170 -60L190 150H-190Z', color);
      for (const reach of [196, 176]) locks(c, color, 25, reach, 42, 142);
    },
    front(c, color) {
      c.fill(CAP, color);
      locks(c, color, 15, 150, 34, 80);
    },
  },
  afro: {
    behind: (c, color) => c.oval(0, -92, 236, 208, color),
    front: shape('M-152 -34Q-160 -214 0 -214Q160 -214 152 -34Q122 -132 0 -136Q-122 -132 -152 -34Z'),
  },
  coils: {
    behind: (c, color) => locks(c, color, 19, 140, 38, 92),
    front: shape(CAP),
  },
  crop: { front: shape(CAP) },
  fade: {
    front(c, color) {
      c.fill('M-149 -20Q-162 -206 0 -208Q162 -206 149 -20L134 -92Q70 -134 0 -132Q-70 -134 -134 -92Z', color, {
        opacity: 0.55,
      });
      c.fill('M-128 -112Q-132 -222 0 -226Q132 -222 128 -112Q68 -140 0 -136Q-68 -140 -128 -112Z', color);
    },
  },
  flatTop: {
    front: shape(
      'M-150 -20Q-162 -140 -142 -272Q0 -296 142 -272Q162 -140 150 -20L130 -100Q68 -136 0 -134Q-68 -136 -130 -100Z',
    ),
  },
  sidePart: {
    front: shape(
      'M-152 -8Q-184 -190 -92 -226Q20 -274 122 -214Q178 -150 152 -8L132 -96Q0 -92 -78 -158Q-96 -112 -132 -90Z',
    ),
  },
  quiff: {
    front: shape(
      'M-151 -12Q-176 -160 -112 -206Q-80 -282 50 -270Q166 -254 152 -130Q158 -60 151 -12L132 -98Q80 -138 0 -136Q-70 -138 -132 -98Z',
    ),
  },
  mop: {
    front(c, color) {
      c.fill(CAP, color);
      locks(c, color, 13, 150, 42, 72);
      locks(c, color, 9, 112, 40, 62);
    },
  },
  shaggy: {
    front: shape(
      'M-156 36Q-196 -244 0 -250Q196 -244 156 36L142 -52L108 -96L72 -66L36 -108L-8 -70L-48 -110L-88 -66L-122 -94L-142 -46Z',
    ),
  },
  manBun: {
    behind: (c, color) => c.dot(26, -238, 46, blend(color, '#ffffff', 0.06)),
    front: shape(SWEPT_BACK),
  },
  locs: {
    behind: (c, color) => strands(c, color, 28, bothSides([136, 160, 182]), 150),
    front(c, color) {
      c.fill(SWEPT_BACK, color);
      strands(c, color, 26, [-150, 150], 30);
    },
  },
  receding: {
    front: shape(
      'M-150 0Q-176 -120 -132 -178Q-60 -222 0 -216Q60 -222 132 -178Q176 -120 150 0L134 -70Q118 -150 62 -170Q0 -186 -62 -170Q-118 -150 -134 -70Z',
    ),
  },
  none: { front: () => undefined },
} satisfies Record<string, Hairstyle>;
