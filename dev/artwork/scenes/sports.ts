/*
 * Builds sports pictures from data. A `Sport` holds a ground colour, flat markings and a ball
 * painter; `field` turns the markings into a perspective view, and `stadium` wraps the sport in a
 * function that paints the whole arena. `bigScreen` shows such an arena, or the plainer
 * `overview`, inside a frame, and `barShowing` and `fanZone` place these screens in a larger
 * scene. The exported tables hold painters made at load time; nothing is drawn until one is called
 * with a canvas.
 */
import { blend, type Canvas, HEIGHT, times, WIDTH } from '../canvas';
import { skyline } from '../layers/land';
import { beam, bokeh, bunting, confetti, lamp, room, sky } from '../layers/light';
import { crowd } from '../layers/people';

interface Sport {
  ground: string;
  /** The lines on the field, as polylines. The field reaches from -1 to 1 in both directions. */
  markings: number[][];
  /**
   * Read by `overview` alone; the stadium view shows no players.
   */
  players: number;
  ball: (c: Canvas) => void;
}

/**
 * Coordinates alternate between across and depth, and the first corner is repeated to close the
 * line.
 */
const BORDER = [-1, -1, 1, -1, 1, 1, -1, 1, -1, -1];
const across = (u: number) => [u, -1, u, 1];
/**
 * 33 points at steps of a sixteenth of pi make the last one meet the first. The depth is stretched
 * by 1.7 to offset the flattening of the perspective, so a radius of 0.18 reaches about 0.31 in
 * depth.
 */
const ring = (u: number, radius: number) =>
  Array.from({ length: 33 }, (_, step) => [
    u + radius * Math.cos((step * Math.PI) / 16),
    1.7 * radius * Math.sin((step * Math.PI) / 16),
  ]).flat();
/**
 * Gives one box for either end. A depth of 0.3 runs from -1 to -0.7 and from 1 to 0.7; the side on
 * the end line stays open because the border already draws it.
 */
const boxes = (depth: number, half: number) =>
  [-1, 1].map((end) => [end, -half, end * (1 - depth), -half, end * (1 - depth), half, end, half]);
const sphere = (c: Canvas, color: string) =>
  c.dot(
    0,
    0,
    100,
    c.fade([0, blend(color, '#ffffff', 0.25)], [0.5, color], [1, blend(color, c.palette.ink, 0.6)]),
  );

const SPORTS = {
  soccer: {
    ground: '#1f9a4d',
    players: 22,
    markings: [BORDER, across(0), ring(0, 0.18), ...boxes(0.3, 0.58), ...boxes(0.11, 0.27)],
    ball(c) {
      sphere(c, '#f4f6f8');
      c.fill('M0 -34L32 -10L20 28H-20L-32 -10Z', '#141a22');
      // Five turns of 72 degrees complete the circle, so one patch and its seams are enough to
      // describe.
      times(5, (index) => {
        const patch = () => {
          c.fill('M0 -64L-28 -82L-22 -97.5Q0 -102 22 -97.5L28 -82Z', '#141a22');
          c.line('M0 -34V-64M28 -82L69 -52', '#141a22', 2.5);
        };
        c.at(0, 0, 1, patch, index * 72);
      });
    },
  },
  football: {
    ground: '#23853f',
    players: 22,
    markings: [BORDER, ...Array.from({ length: 11 }, (_, yard) => across(yard * 0.16 - 0.8))],
    ball(c) {
      c.fill('M-135 0C-80 -108 80 -108 135 0C80 108 -80 108 -135 0Z', c.fade([0, '#c06a35'], [1, '#4d2110']));
      // The repeated part draws a stitch 24 down and moves 18 right, giving five stitches from -36
      // to 36.
      c.line(
        `M-48 -22H48M-36 -34${'v24m18 -24'.repeat(5)}M-86 -52Q-74 0 -86 52M86 -52Q74 0 86 52`,
        '#fff6e8',
        6,
      );
    },
  },
  basketball: {
    ground: '#d9954f',
    players: 10,
    markings: [BORDER, across(0), ring(0, 0.14), ring(-0.6, 0.13), ring(0.6, 0.13), ...boxes(0.4, 0.23)],
    ball(c) {
      sphere(c, '#f07a24');
      c.line('M-99 0H99M0 -99V99M-70 -70Q-18 0 -70 70M70 -70Q18 0 70 70', '#2a1206', 4);
    },
  },
  baseball: {
    ground: '#2c9647',
    players: 9,
    markings: [[-1.1, -0.75, 0, 0.9, 1.1, -0.75], [-0.44, 0.24, 0, -0.42, 0.44, 0.24], ring(0, 0.05)],
    ball(c) {
      sphere(c, '#faf5ea');
      c.line('M-66 -72Q-8 0 -66 72M66 -72Q8 0 66 72', '#d02c35', 12, {
        'stroke-dasharray': '3 8',
        'stroke-linecap': 'butt',
      });
    },
  },
  hockey: {
    ground: '#a9d3ee',
    players: 12,
    markings: [
      BORDER,
      across(0),
      across(-0.3),
      across(0.3),
      ring(0, 0.15),
      ring(-0.68, 0.15),
      ring(0.68, 0.15),
    ],
    ball(c) {
      c.fill(
        'M-105 -20V26A105 44 0 0 0 105 26V-20Z',
        c.fadeAcross([0, '#05070a'], [0.3, '#39424e'], [1, '#05070a']),
      );
      // The top has the same radii as the curved lower edge and is painted second, hiding the
      // straight upper edge of the side.
      c.oval(0, -20, 105, 44, '#222a34', { stroke: '#8fa3b8', 'stroke-width': 2 });
    },
  },
  tennis: {
    ground: '#2a68c0',
    players: 2,
    markings: [
      BORDER,
      across(0),
      [-1, -0.75, 1, -0.75],
      [-1, 0.75, 1, 0.75],
      [-0.54, 0, 0.54, 0],
      ...boxes(0.46, 0.75),
    ],
    ball(c) {
      sphere(c, '#d4ef3a');
      c.line('M-74 -63Q-4 0 -74 63M74 -63Q4 0 74 63', '#ffffff', 7);
    },
  },
} satisfies Record<string, Sport>;

const MANY_SPORTS: Sport = {
  ground: '#23853f',
  players: 0,
  markings: [BORDER, across(0)],
  // Borrows the other sports' balls; the football is last and overlaps the two below it.
  ball(c) {
    c.at(-150, 40, 0.85, () => SPORTS.basketball.ball(c));
    c.at(150, 45, 0.75, () => SPORTS.baseball.ball(c));
    c.at(0, -75, 0.85, () => SPORTS.football.ball(c), -20);
  },
};

function field(c: Canvas, { ground, markings }: Sport, top: number, bottom: number) {
  // Perspective comes from `nearness`, which is 0.5 at the far edge (v = -1) and 1 at the near
  // edge (v = 1). The field is thus 380 to either side of 600 at the back and 760 at the front,
  // and v = 0 lies a third of the way down. v must stay below 3, where the divisor reaches zero.
  // Straight lines stay straight, so projecting their ends is enough.
  const project = (u: number, v: number) => {
    const nearness = 1 / (1.5 - v * 0.5);
    return `${600 + u * 760 * nearness} ${top + 22 + (nearness - 0.5) * 2 * (bottom - top - 50)}`;
  };
  c.rect(
    0,
    top,
    WIDTH,
    bottom - top,
    c.fade([0, blend(ground, c.palette.light, 0.2)], [1, blend(ground, c.palette.ink, 0.5)]),
  );
  // Stripes 0.2 wide start every 0.4, so bands and gaps are equal.
  times(8, (index) => {
    const u = index * 0.4 - 1.5;
    c.fill(
      `M${project(u, -1.1)}L${project(u + 0.2, -1.1)}L${project(u + 0.2, 1.06)}L${project(u, 1.06)}Z`,
      '#ffffff',
      { opacity: 0.06 },
    );
  });
  for (const points of markings) {
    // Takes the flat list two at a time: even positions start a point and odd ones are skipped. A
    // missing last depth counts as 0.
    const corners = points.flatMap((u, index) => (index % 2 ? [] : [project(u, points[index + 1] ?? 0)]));
    c.line(`M${corners.join('L')}`, '#ffffff', 3.5, { opacity: 0.8 });
  }
}

function stands(c: Canvas) {
  c.fill(`M0 210Q600 400 ${WIDTH} 210V560H0Z`, c.fade([0, c.palette.ink], [1, c.palette.middle]));
  times(1500, () => {
    const x = c.between(0, WIDTH);
    // This is the parabola of the stand's upper edge moved down by 11: 316 in the middle against
    // 305, and 221 at the sides against 210. It keeps the spectators below the edge.
    const roof = 316 - ((x - 600) / 600) ** 2 * 95;
    c.dot(x, c.between(roof, 540), c.between(1.4, 3), c.chance(0.3) ? c.palette.light : c.accent(), {
      opacity: c.between(0.2, 0.8),
    });
  });
  c.line(`M0 370Q600 470 ${WIDTH} 370`, c.palette.ink, 12);
  c.line(`M0 378Q600 478 ${WIDTH} 378M0 536H${WIDTH}`, c.accent(), 5);
  for (const x of [130, 380, 820, 1070]) {
    const y = 230 - ((x - 600) / 600) ** 2 * 130;
    c.line(`M${x} ${y}v110`, c.palette.ink, 7);
    // Dividing by 14 leans the outer beams more and the two sides in opposite directions: about
    // -34 at 130 and 34 at 1070.
    beam(c, x, y, (x - 600) / 14, c.palette.light, 200);
    times(8, (index) =>
      lamp(c, x - 30 + (index % 4) * 20, y - Math.floor(index / 4) * 20, 6, c.palette.horizon),
    );
  }
}

function stadium(sport: Sport) {
  return (c: Canvas) => {
    sky(c, 420);
    // The stands follow the field because they reach 560 and cover its top 20 units; the far
    // border line at 562 just clears them.
    field(c, sport, 540, HEIGHT);
    stands(c);
    // Drawn once so that the glow, the ball and the shadow below share one x.
    const [x, y] = [c.between(450, 750), c.between(400, 500)];
    c.glow(x, y, 380, c.palette.light, 0.5);
    c.glow(x, 760, 220, '#000000', 0.6, 0.16);
    c.at(x, y, c.between(1.1, 1.55), () => sport.ball(c), c.between(-35, 20));
    confetti(c, c.count(0, 90));
  };
}

export const STADIUMS = {
  soccer: stadium(SPORTS.soccer),
  football: stadium(SPORTS.football),
  basketball: stadium(SPORTS.basketball),
  baseball: stadium(SPORTS.baseball),
  hockey: stadium(SPORTS.hockey),
  tennis: stadium(SPORTS.tennis),
  manySports: stadium(MANY_SPORTS),
};

function bigScreen(
  c: Canvas,
  sport: Sport,
  x: number,
  y: number,
  width: number,
  show = () => overview(c, sport),
) {
  const [height, rim] = [width * 0.6, width * 0.02];
  // `sport` tints this glow even when `show` paints something else on the screen.
  c.glow(x + width / 2, y + height / 2, width, blend(sport.ground, '#ffffff', 0.4), 0.35);
  c.rect(x - rim, y - rim, width + rim * 2, height + rim * 2, c.palette.ink, { rx: rim });
  // `show` paints as if it had the whole picture; `c.framed` is given the box it belongs in.
  c.framed(x, y, width, height, show);
}

function overview(c: Canvas, sport: Sport) {
  c.rect(0, 0, WIDTH, 300, c.fade([0, c.palette.deep], [1, c.palette.horizon]));
  bokeh(c, 40, 130, 260);
  field(c, sport, 280, HEIGHT);
  // Odd players are white and even ones take the first accent, so 22 players form two sides of 11.
  times(sport.players, (index) => {
    const [x, y] = [c.between(120, 1050), c.between(360, 720)];
    c.oval(x + 14, y + 70, 28, 9, '#000000', { opacity: 0.3 });
    c.rect(x, y, 28, 70, index % 2 ? '#ffffff' : c.palette.accents[0], { rx: 14 });
  });
}

/**
 * Leaving out `left` and `right` puts the main sport on all three screens, as the watch parties
 * do.
 */
function barShowing(main: Sport, left = main, right = main) {
  return (c: Canvas) => {
    room(c, 400);
    bokeh(c, 40, 60, 640);
    bigScreen(c, left, -70, 270, 300);
    bigScreen(c, right, 970, 270, 300);
    // 278 + 644 / 2 = 600 centres this screen between the side ones. It shows the full arena,
    // while they fall back to `overview`.
    bigScreen(c, main, 278, c.between(170, 220), 644, () => stadium(main)(c));
    bunting(c, -30);
    crowd(c, 650, 0.36);
  };
}

export const sportsBar = barShowing(SPORTS.soccer, SPORTS.basketball, SPORTS.football);

export const WATCH_PARTIES = {
  soccer: barShowing(SPORTS.soccer),
  football: barShowing(SPORTS.football),
  basketball: barShowing(SPORTS.basketball),
  baseball: barShowing(SPORTS.baseball),
  hockey: barShowing(SPORTS.hockey),
};

function flag(c: Canvas) {
  c.line('M0 0V-330', c.palette.ink, 5);
  const [first, second] = c.palette.accents;
  // Bands start 36 apart but are 37 high, so they overlap by one unit and leave no seam.
  [first, c.palette.light, second].forEach((color, band) =>
    c.fill(`M0 ${-330 + band * 36}q45 -26 90 0t90 0v37q-45 26 -90 0t-90 0z`, color, { opacity: 0.92 }),
  );
}

export function fanZone(c: Canvas) {
  sky(c, 680);
  skyline(c, 720, 520);
  // The posts come first, so the screen, which reaches down to about 552, hides their tops at 500.
  c.line('M400 720V500M800 720V500', c.palette.ink, 16);
  bigScreen(c, SPORTS.soccer, 348, 250, 504, () => STADIUMS.soccer(c));
  for (const x of [90, 230, 900, 1040])
    c.at(x, c.between(740, 830), c.between(0.8, 1.1), () => flag(c), c.between(-18, 8));
  confetti(c, 170);
  crowd(c, 680, 0.42);
}

export function racing(c: Canvas) {
  sky(c, 520);
  skyline(c, 520, 380);
  c.rect(0, 516, WIDTH, 384, c.fade([0, c.palette.middle], [0.5, c.palette.ink]));
  const bend = c.between(850, 1150);
  times(36, (_, t) => {
    // Starts spread over 60 units at the horizon and ends over 1300 at the bottom, so the trails
    // fan out towards the viewer. The shared `bend` keeps them on one curve.
    const trail = `M${420 + t * 60} 520Q${bend + t * 160} ${590 + t * 30} ${-300 + t * 1300} 930`;
    const color = c.accent();
    // A wide faint stroke under a narrow bright one gives the trail its glow.
    c.line(trail, color, 16, { opacity: 0.1 });
    c.line(trail, blend(color, c.palette.light, c.between(0, 0.7)), c.between(1, 4), {
      opacity: c.between(0.4, 1),
    });
  });
  const chequers = () => {
    c.line('M0 330V0', c.palette.ink, 7);
    // Eight columns by six rows. The shift depends on the column alone, so whole columns move up
    // or down and the flag seems to wave.
    times(48, (index) => {
      const [column, row] = [index % 8, Math.floor(index / 8)];
      c.rect(
        column * 30,
        row * 30 + Math.sin(column) * 9,
        30.5,
        30.5,
        (column + row) % 2 ? '#101216' : '#f6f6f6',
      );
    });
  };
  c.at(170, 250, 1.1, chequers, -12);
}
