/*
 * Paints food, bar and gallery pictures. The canvas passed in supplies the varying numbers and
 * colours as well as the drawing calls, and later shapes cover earlier ones, so the order of calls
 * is the layering. Small pieces such as a pizza, a glass or a painting are drawn around their own
 * origin and put in place with `c.at`. The food scenes share one path: `table` lays the boards and
 * loose herbs, calls `plate` for its places, and `plate` hands over to a dish painter.
 */
import { blend, type Canvas, HEIGHT, times, WIDTH } from '../canvas';
import { bokeh, lamp, room } from '../layers/light';
import { figure } from '../layers/people';

const GARNISH = ['#e8402f', '#ffc53d', '#5fae3c', '#2f8a46', '#fff3d6', '#b8327a'] as const;

/**
 * The square root spreads pieces evenly over the disc; a plain even distance would crowd them in
 * the centre. With a radius of 80, a draw of 0.25 gives a distance of 40. The radius bounds the
 * centre of a piece and not its edge, so the dishes pass less than their own radius.
 */
function scatter(c: Canvas, count: number, radius: number, paint: () => void) {
  times(count, () => {
    const [angle, distance] = [c.between(0, Math.PI * 2), radius * Math.sqrt(c.between(0, 1))];
    c.at(
      Math.cos(angle) * distance,
      Math.sin(angle) * distance,
      c.between(0.7, 1.2),
      paint,
      c.between(0, 360),
    );
  });
}

const herb = (c: Canvas) => c.fill('M-15 0Q0 -14 15 0Q0 14 -15 0Z', c.pick(['#2f8a46', '#5fae3c']));

function pizza(c: Canvas) {
  c.dot(0, 0, 122, c.radial([0.8, '#f2c078'], [1, '#b9702c']));
  c.dot(0, 0, 104, '#d6452a');
  // At the full distance and largest scale an oval reaches 82 + 20 × 1.2 = 106, just past the red
  // disc at 104 but well inside the outer one at 122.
  scatter(c, 30, 82, () => c.oval(0, 0, 20, 15, '#ffe6a3', { opacity: 0.9 }));
  scatter(c, 10, 84, () => c.dot(0, 0, 13, c.radial([0.6, '#c8321f'], [1, '#8f1d14'])));
  scatter(c, 8, 80, () => herb(c));
  c.line('M-120 0H120M-60 -104L60 104M60 -104L-60 104', '#7a3512', 2, { opacity: 0.45 });
}

function noodles(c: Canvas) {
  c.dot(0, 0, 118, c.radial([0.6, '#e5a04a'], [1, '#8f4a18']));
  scatter(c, 46, 62, () => c.line('M-36 0Q0 -34 36 0', '#ffe2a0', 5));
  // One number sets both coordinates, so the two ovals step down to the right, at (22, -54) and
  // (66, -10).
  for (const x of [22, 66]) {
    c.oval(x, x - 76, 24, 30, '#fffaf0');
    c.dot(x, x - 73, 14, '#ffa41b');
  }
  scatter(c, 26, 96, () => c.dot(0, 0, 5, 'none', { stroke: '#3f9a3c', 'stroke-width': 3.5 }));
  c.line('M-150 96L170 40M-146 112L172 62', '#2a140c', 6);
}

function tacos(c: Canvas) {
  times(3, (index) => {
    const taco = () => {
      c.dot(0, 3, 60, '#000000', { opacity: 0.18 });
      c.dot(0, 0, 58, c.radial([0.6, '#f7d47c'], [1, '#dba545']));
      scatter(c, 30, 34, () => c.rect(-8, -5, 16, 10, c.pick(['#8a3d1c', '#b4552a']), { rx: 4 }));
      scatter(c, 26, 36, () => c.rect(-3.5, -3.5, 7, 7, c.pick(GARNISH), { rx: 2 }));
    };
    // 2.09 radians is about a third of a turn. Centres 58 from the middle lie about 100 apart,
    // less than two radii of 58, so neighbours overlap slightly.
    c.at(Math.cos(index * 2.09) * 58, Math.sin(index * 2.09) * 58, 1, taco);
  });
}

function salad(c: Canvas) {
  c.dot(0, 0, 104, '#24602f');
  scatter(c, 150, 98, () => herb(c));
  scatter(c, 30, 86, () =>
    c.dot(0, 0, 10, c.pick(GARNISH), { stroke: '#ffffff', 'stroke-opacity': 0.35, 'stroke-width': 2 }),
  );
}

function plate(c: Canvas, serve: (c: Canvas) => void) {
  // Picked once for the whole plate, because the rings of the rim below are shades of this one
  // colour.
  const glaze = c.chance(0.55) ? '#f6f0e4' : blend(c.accent(), c.palette.ink, 0.45);
  c.dot(12, 18, 180, c.radial([0.75, '#000000', 0.55], [1, '#000000', 0]));
  // The dark stop at 0.8 falls about 122 from the centre, the radius of the pizza, so it reads as
  // the inner edge of the rim.
  c.dot(
    0,
    0,
    152,
    c.radial(
      [0.76, glaze],
      [0.8, blend(glaze, '#000000', 0.18)],
      [0.86, glaze],
      [1, blend(glaze, '#ffffff', 0.2)],
    ),
  );
  serve(c);
}

const DISHES = [pizza, noodles, tacos, salad] as const;

export const food = (c: Canvas) => table(c);
export const pizzaNight = (c: Canvas) => table(c, pizza);
export const ramen = (c: Canvas) => table(c, noodles);
export const tacoNight = (c: Canvas) => table(c, tacos);

export function tabletop(c: Canvas) {
  const wood = c.pick(['#4a2a18', '#1d3038', '#2b1c24', '#5c3a20', '#16352b']);
  // Eight boards of 114 reach down to 912. The last 4% of a board, under 5 units, darkens into the
  // gap before the next one.
  times(8, (index) =>
    c.rect(
      0,
      index * 114,
      WIDTH,
      114,
      c.fade([0, blend(wood, '#ffffff', c.between(0.02, 0.1))], [0.96, wood], [1, '#0b0604']),
    ),
  );
  c.glow(600, 420, 800, '#ffcf8a', 0.3);
}

/** The plate in the middle is the largest, and stays visible if the picture is cropped. */
function table(c: Canvas, main?: (c: Canvas) => void) {
  tabletop(c);
  // The herbs go down before the plates, so a plate hides those beneath it.
  c.at(600, 450, 1, () => scatter(c, 70, 700, () => herb(c)));
  // The middle place is last so that it and its wide shadow, 180 × 1.85 = 333, fall over the
  // neighbours and not under them.
  const places = [
    [175, 170, 1.1],
    [1040, 190, 1.15],
    [170, 730, 1.15],
    [1030, 745, 1.1],
    [600, 450, 1.85],
  ] as const;
  for (const [x, y, scale] of places) {
    // The scale doubles as the mark of the middle place, so the two 1.85 values must change
    // together or `main` is no longer served. The other places pick from `DISHES`, as the middle
    // does without `main`, so a pizza night may hold several pizzas.
    const served = scale === 1.85 ? main : undefined;
    c.at(
      x + c.between(-25, 25),
      y + c.between(-25, 25),
      scale,
      () => plate(c, served ?? c.pick(DISHES)),
      c.between(-40, 40),
    );
  }
  for (const [x, y] of [
    [480, 70],
    [760, 90],
    [440, 830],
    [730, 835],
    [1110, 470],
    [100, 450],
  ] as const) {
    c.dot(x + 6, y + 9, 52, '#000000', { opacity: 0.3 });
    c.dot(x, y, 46, c.pick(GARNISH), { stroke: '#f6f0e4', 'stroke-width': 9 });
  }
}

/**
 * A glass stands on y = 0 and rises into negative y, with `drink` drawn slightly inside `bowl`.
 * `stem` is the height where the stem meets the bowl, and 0 means there is none.
 */
const GLASSES = [
  { bowl: 'M-100 -300H100L0 -170Z', drink: 'M-80 -280H80L0 -176Z', stem: -170 },
  {
    bowl: 'M-92 -280H92Q88 -180 0 -176Q-88 -180 -92 -280Z',
    drink: 'M-85 -260H85Q76 -186 0 -182Q-76 -186 -85 -260Z',
    stem: -176,
  },
  { bowl: 'M-62 -290H62L52 0H-52Z', drink: 'M-55 -250H55L47 -18H-47Z', stem: 0 },
  { bowl: 'M-78 -170H78L70 0H-70Z', drink: 'M-70 -128H70L64 -22H-64Z', stem: 0 },
] as const;

function cocktail(c: Canvas) {
  const { bowl, drink, stem } = c.pick(GLASSES);
  const color = c.accent();
  // Splitting 'M-100 -300H100L0 -170Z' at spaces and H gives -300 as the second piece. A bowl
  // outline must therefore begin with its left rim corner followed by H, or the straw and garnish
  // lose their place.
  const rim = Number(bowl.split(/[ H]/)[1]);
  c.glow(0, 8, 190, color, 0.7, 0.14);
  c.glow(0, rim + 70, 220, color, 0.4);
  // Garnish and straw come before the drink and the faint white glass, so their lower parts are
  // seen through both.
  c.dot(62, rim, 36, c.radial([0.72, '#ffd95a'], [0.8, '#fff6cf'], [0.9, '#f59f1b']));
  c.line(`M-6 ${rim + 95}L-52 ${rim - 60}`, c.palette.light, 5);
  c.fill(drink, c.fade([0, blend(color, '#ffffff', 0.35)], [1, color, 0.85]));
  c.fill(bowl, c.fadeAcross([0, '#ffffff', 0.4], [0.25, '#ffffff', 0.04], [1, '#ffffff', 0.2]), {
    stroke: '#ffffff',
    'stroke-opacity': 0.7,
    'stroke-width': 2.5,
  });
  if (stem) c.line(`M0 ${stem}V-4M-52 0H52`, '#ffffff', 7, { opacity: 0.65 });
}

export function bar(c: Canvas) {
  room(c, 330);
  for (const shelf of [230, 430]) {
    c.glow(600, shelf - 30, 900, c.palette.horizon, 0.55, 0.12);
    // The smallest step of 48 is wider than the widest bottle, 34 × 1.15 ≈ 39, so neighbours do
    // not touch.
    for (let x = 20; x < WIDTH; x += c.between(48, 74)) {
      const bottle = () =>
        c.fill(
          'M-17 0V-80Q-17 -96 -6 -102V-136H6V-102Q17 -96 17 -80V0Z',
          blend(c.accent(), c.palette.ink, c.between(0.4, 0.85)),
          { opacity: 0.7 },
        );
      c.at(x, shelf, c.between(0.8, 1.15), bottle);
    }
    c.rect(0, shelf, WIDTH, 12, c.palette.ink);
  }
  // This veil dims the shelves; the lights, counter and glasses come after it and keep their full
  // strength.
  c.rect(0, 0, WIDTH, HEIGHT, c.palette.deep, { opacity: 0.35 });
  bokeh(c, 46, 40, 600);
  c.rect(0, 660, WIDTH, 240, c.fade([0, c.palette.horizon], [0.02, c.palette.middle], [0.8, c.palette.ink]));
  // The large middle glass is last, in front of the others. Its foot is also lower, at 680 + 1.42
  // × 50 = 751 against 732.5 for the smallest, which makes it look nearer.
  for (const [x, scale] of [
    [310, 1.05],
    [890, 1.1],
    [600, 1.42],
  ] as const)
    c.at(x, 680 + scale * 50, scale, () => cocktail(c));
}

export function painting(c: Canvas, width: number, height: number) {
  const [left, top] = [-width / 2, -height / 2];
  c.rect(left - 4, top + 6, width + 22, height + 22, '#000000', { opacity: 0.25 });
  c.rect(left - 9, top - 9, width + 18, height + 18, c.palette.ink);
  const cell = width / 3;
  // Rounding keeps the cells nearly square, and the row height is then recomputed to fill the
  // frame exactly: 200 by 270 gives cells 66.7 wide, 4 rows and a height of 67.5. A height below
  // half a cell would round to no rows.
  const rows = Math.round(height / cell);
  const paint = () => c.pick([...c.palette.accents, c.palette.middle, c.palette.deep, '#f7efe0']);
  times(3 * rows, (index) => {
    const [x, y, tall] = [
      left + (index % 3) * cell,
      top + (Math.floor(index / 3) * height) / rows,
      height / rows,
    ];
    // The extra half unit runs under the next cell and hides the seam between them.
    c.rect(x, y, cell + 0.5, tall + 0.5, paint());
    // The shape's colour is picked apart from the ground's, so they can match and leave the cell
    // looking plain.
    if (c.chance(0.35)) c.dot(x + cell / 2, y + tall / 2, Math.min(cell, tall) * 0.42, paint());
    else
      c.fill(
        c.pick([
          `M${x} ${y}h${cell}a${cell} ${tall} 0 0 1 ${-cell} ${tall}z`,
          `M${x} ${y + tall}h${cell}v${-tall}z`,
        ]),
        paint(),
      );
  });
}

export function gallery(c: Canvas) {
  const wall = blend(c.palette.middle, c.pick(['#e9dfd0', '#30303a']), 0.6);
  c.rect(0, 0, WIDTH, 690, c.fade([0, blend(wall, c.palette.ink, 0.6)], [0.5, wall]));
  c.rect(0, 690, WIDTH, 210, c.fade([0, blend(wall, c.palette.ink, 0.45)], [1, c.palette.ink]));
  for (const [x, width, height] of [
    [185, 200, 270],
    [600, c.between(340, 420), 390],
    [1015, 200, 270],
  ] as const) {
    // Both glows precede the painting, so they show as a halo on the wall and a shine on the
    // floor.
    c.glow(x, 300, width * 1.35, c.palette.light, 0.6);
    c.glow(x, 760, width, c.palette.horizon, 0.3, 0.18);
    c.at(x, 370, 1, () => painting(c, width, height));
    lamp(c, x, 50, 7, c.palette.light);
  }
  for (const x of [350, 800, 900])
    figure(c, x + c.between(-25, 25), c.between(800, 850), c.between(1.1, 1.28));
}
