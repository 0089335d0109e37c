import { blend, type Canvas, times, WIDTH } from '../canvas';
import { ridge } from '../layers/land';
import { meadow } from './outdoors';

type Limb = readonly [path: string, width: number];

/** The ground is at the origin. */
function athlete(c: Canvas, head: readonly [x: number, y: number], torso: string, limbs: readonly Limb[]) {
  const { ink } = c.palette;
  for (const [path, width] of limbs) c.line(path, ink, width);
  c.line(torso, blend(c.accent(), ink, 0.2), 42);
  const [x, y] = head;
  c.oval(x, y, 18, 22, ink);
  if (c.chance(0.5)) c.line(`M${x - 10} ${y - 10}Q${x - 44} ${y - 4} ${x - 46} ${y + 24}`, ink, 12);
}

const runner = (c: Canvas) =>
  athlete(c, [30, -262], 'M20 -212L4 -150', [
    ['M2 -136L56 -102L44 -28L62 -24', 21],
    ['M0 -136L-24 -72L-88 -70L-94 -86', 20],
    ['M24 -216L56 -172L92 -204', 14],
    ['M14 -214L-34 -190L-24 -146', 14],
  ]);

const warrior = (c: Canvas) =>
  athlete(c, [0, -214], 'M0 -164L0 -112', [
    ['M0 -98L-66 -74L-68 -6H-86', 21],
    ['M0 -98L92 -6H108', 20],
    ['M-112 -170H112', 14],
  ]);

const treePose = (c: Canvas) =>
  athlete(c, [0, -266], 'M0 -214L0 -154', [
    ['M0 -140L2 -6H18', 21],
    ['M0 -140L58 -96L10 -74', 19],
    ['M-16 -222L-42 -284L0 -342L42 -284L16 -222', 13],
  ]);

function cyclist(c: Canvas) {
  const { ink } = c.palette;
  const frame = c.accent();
  for (const x of [-74, 74]) {
    c.dot(x, -50, 47, 'none', { stroke: ink, 'stroke-width': 8 });
    c.dot(x, -50, 6, ink);
  }
  c.line('M-74 -50L-32 -118L46 -118L2 -50ZM-32 -118L2 -50M46 -118L74 -50M46 -118L40 -142H66', frame, 8);
  c.line('M-50 -126H-20', ink, 10);
  athlete(c, [48, -252], 'M26 -208L-18 -152', [
    ['M-26 -142L26 -106L8 -46', 20],
    ['M32 -210L52 -170L62 -142', 13],
  ]);
  c.fill('M24 -262Q48 -296 74 -260Z', frame);
}

function along(mover: (c: Canvas) => void, scale: number, gap: number) {
  return (c: Canvas) => {
    meadow(c);
    ridge(c, 742, 8, blend('#e8cfa0', c.palette.middle, 0.25));
    ridge(c, 866, 8, blend('#2f8a55', c.palette.ink, 0.3));
    for (const x of [-gap * 2, -gap, 0, gap, gap * 2])
      c.at(WIDTH / 2 + x + c.between(-24, 24), c.between(810, 846), scale * c.between(0.92, 1.06), () =>
        mover(c),
      );
  };
}

export const runClub = along(runner, 1, 205);
export const bikeRide = along(cyclist, 1.05, 262);

export function yoga(c: Canvas) {
  meadow(c);
  const pose = c.pick([warrior, treePose]);
  times(2, (row) =>
    times(row === 0 ? 4 : 3, (_, t) => {
      const [x, ground] = [600 + (t - 0.5) * (row === 0 ? 860 : 660), 712 + row * 128];
      c.at(x, ground, row === 0 ? 0.68 : 0.98, () => {
        c.fill('M-128 -12H128L146 18H-146Z', c.accent());
        pose(c);
      });
    }),
  );
}
