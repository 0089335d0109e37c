import { blend, type Canvas, times } from '../canvas';
import { bokeh, lamp, room, stringLights } from '../layers/light';
import { crowd, figure } from '../layers/people';
import { painting, tabletop } from './interiors';

function speechBubble(c: Canvas, x: number, y: number, leansRight: boolean) {
  const color = c.accent();
  c.at(x, y, c.between(0.9, 1.15), () => {
    c.fill(leansRight ? 'M-30 40L-52 92L14 44Z' : 'M30 40L52 92L-14 44Z', color);
    c.rect(-84, -50, 168, 100, color, { rx: 42 });
    times(3, (index) => c.dot(-40 + index * 40, 0, 11, c.palette.ink));
  });
}

export function mixer(c: Canvas) {
  room(c, 380);
  bokeh(c, 34, 60, 560);
  stringLights(c, 40);
  stringLights(c, 120);
  for (const x of [250, 600, 950]) {
    c.glow(x, 560, 300, c.palette.light, 0.35);
    figure(c, x - 82, 850, 1.35);
    figure(c, x + 82, 850, 1.35);
    c.line(`M${x} 850V690M${x - 62} 690H${x + 62}`, c.palette.ink, 13);
    speechBubble(c, x + c.pick([-70, 70]), c.between(330, 372), c.chance(0.5));
  }
}

function die(c: Canvas, pips: readonly (readonly [number, number])[]) {
  c.rect(-33, -27, 72, 72, '#000000', { rx: 14, opacity: 0.3 });
  c.rect(-36, -36, 72, 72, '#fff8ea', { rx: 14 });
  for (const [x, y] of pips) c.dot(x * 18, y * 18, 7.5, '#22252e');
}

export function boardGames(c: Canvas) {
  tabletop(c);
  const colors = [...c.palette.accents, c.palette.middle];
  const colorAt = (index: number) => colors[index % colors.length] ?? c.palette.light;
  const hands = [
    [130, 180, 150],
    [1075, 190, 210],
    [1080, 740, -30],
    [120, 740, 30],
  ] as const;
  for (const [x, y, turn] of hands)
    times(4, (index) =>
      c.at(
        x,
        y,
        1,
        () => {
          c.rect(-46, -150, 92, 136, '#fff8ea', { rx: 10, stroke: '#00000055', 'stroke-width': 2 });
          c.rect(-34, -138, 68, 112, colorAt(index), { rx: 6 });
        },
        turn + index * 15 - 22,
      ),
    );

  const board = () => {
    c.rect(-286, -276, 590, 590, '#000000', { rx: 26, opacity: 0.35 });
    c.rect(-296, -296, 592, 592, '#fff3d6', { rx: 26 });
    // The track runs along the edge, with seven squares on each side.
    times(24, (step) => {
      const [side, along] = [Math.floor(step / 6), step % 6];
      const spot = () => c.rect(-272 + along * 78, -272, 72, 72, colorAt(step), { rx: 14 });
      c.at(0, 0, 1, spot, side * 90);
    });
    times(8, (index) =>
      c.at(0, 0, 1, () => c.fill('M0 0L-46 -120L0 -168L46 -120Z', colorAt(index + 1)), index * 45),
    );
    for (const [x, y, index] of [
      [-236, -80, 0],
      [-2, 236, 1],
      [236, 76, 2],
    ] as const) {
      const pawn = blend(colorAt(index), c.palette.ink, 0.45);
      c.dot(x + 7, y + 9, 31, '#000000', { opacity: 0.35 });
      c.dot(x, y, 30, pawn);
      c.dot(x - 4, y - 5, 17, blend(pawn, '#ffffff', 0.35));
    }
  };
  c.at(600, 450, 1.12, board, c.between(-14, 14));
  c.at(
    540,
    470,
    1,
    () =>
      die(c, [
        [0, 0],
        [-1, -1],
        [1, 1],
      ]),
    c.between(-40, 0),
  );
  c.at(
    652,
    432,
    1,
    () =>
      die(c, [
        [-1, -1],
        [1, 1],
        [1, -1],
        [-1, 1],
      ]),
    c.between(0, 40),
  );
}

function record(c: Canvas) {
  c.dot(10, 14, 176, '#000000', { opacity: 0.35 });
  c.dot(0, 0, 174, c.radial([0, '#2a2b33'], [0.7, '#0e0f14'], [1, '#23242c']));
  times(9, (ring) =>
    c.dot(0, 0, 76 + ring * 11, 'none', { stroke: '#ffffff', 'stroke-opacity': 0.09, 'stroke-width': 2 }),
  );
  for (const turn of [0, 180])
    c.at(0, 0, 1, () => c.fill('M0 0L-30 -168Q0 -178 30 -168Z', '#ffffff', { opacity: 0.09 }), turn + 30);
  c.dot(0, 0, 62, c.accent());
  c.dot(0, 0, 8, c.palette.ink);
}

export function records(c: Canvas) {
  tabletop(c);
  for (const [x, y] of [
    [170, 190],
    [1050, 200],
    [180, 730],
    [1040, 740],
    [600, 60],
    [600, 900],
  ] as const)
    c.at(
      x,
      y,
      c.between(0.86, 1),
      () => (c.chance(0.4) ? record(c) : painting(c, 330, 330)),
      c.between(-24, 24),
    );
  const middle = () => {
    c.at(130, 0, 1.1, () => record(c));
    c.at(-70, 0, 1.1, () => painting(c, 370, 370));
  };
  c.at(585, 460, 1, middle, c.between(-12, 8));
}

function puppet(c: Canvas) {
  const [shirt, { light, ink }] = [c.accent(), c.palette];
  c.line('M-70 -330L-62 -92M70 -330L62 -120M0 -330V-190M-80 -330H80', light, 3, { opacity: 0.7 });
  c.line('M-30 -84L-62 -92M30 -84L62 -120M-18 10L-26 66M18 10L30 62', blend(shirt, ink, 0.4), 17);
  c.fill('M-34 -100H34L48 22H-48Z', shirt);
  c.dot(0, -146, 46, '#f0c79c');
  c.fill(
    'M-50 -150Q-46 -206 0 -204Q46 -206 50 -150Q0 -178 -50 -150Z',
    c.pick(['#84401f', '#35211a', '#d4a75c']),
  );
  for (const side of [-1, 1]) c.dot(side * 16, -144, 6, ink);
  c.line('M-16 -124Q0 -108 16 -124', ink, 5);
}

export function puppetShow(c: Canvas) {
  room(c, 420);
  const { ink, light } = c.palette;
  const [first, second] = c.palette.accents;
  c.glow(600, 440, 640, light, 0.4);
  c.rect(270, 170, 660, 510, c.fade([0, c.palette.deep], [1, c.palette.horizon]));
  c.glow(600, 520, 330, light, 0.7);
  c.at(490, 590, 1.06, () => puppet(c), -6);
  c.at(712, 590, 1.06, () => puppet(c), 7);
  for (const side of [-1, 1])
    times(4, (fold) =>
      c.rect(
        600 + side * (300 - fold * 28) - 17,
        180,
        34,
        500 - fold * 12,
        blend(first, ink, fold % 2 ? 0.35 : 0.15),
        { rx: 14 },
      ),
    );
  c.line('M262 690V170M938 690V170', ink, 26);
  times(10, (index) =>
    c.fill(`M${240 + index * 72} 120h72v92a36 40 0 0 1 -72 0Z`, index % 2 ? light : second),
  );
  c.rect(230, 664, 740, 70, blend(second, ink, 0.55), { rx: 12 });
  times(9, (_, t) => lamp(c, 272 + t * 656, 698, 6, '#ffc766'));
  crowd(c, 790, 0.08);
}
