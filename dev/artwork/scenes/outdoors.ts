/*
 * Paints town and country views from back to front. `openSky` lays the sky, sun and clouds above a
 * given horizon, and the scenes then add land, buildings, water and nearer things over it. It
 * returns the sun's x, which scenes with water pass on to `water` and the others ignore. `park`
 * and `golf` add to a finished `meadow`, while `market` repeats one `stall`.
 */
import { blend, type Canvas, times, WIDTH } from '../canvas';
import { mountains, palm, ridge, skyline, tree, water } from '../layers/land';
import { bunting, clouds, lamp, sky, sparks, stringLights, sun } from '../layers/light';
import { crowd, figure, passersBy } from '../layers/people';

/**
 * The sun's x is drawn once, before painting, so the caller gets the position actually used. A
 * horizon of 650 puts the sun between 320 and 520.
 */
function openSky(c: Canvas, horizon: number) {
  const sunX = c.between(260, 940);
  sky(c, horizon);
  sparks(c, 60, horizon / 3);
  sun(c, sunX, horizon - c.between(130, 330), c.between(60, 125));
  clouds(c, horizon - 140);
  return sunX;
}

export function city(c: Canvas) {
  const sunX = openSky(c, 650);
  skyline(c, 650, c.between(400, 520));
  water(c, 650, sunX);
  // The view is complete here; what follows adds the bridge, with a chance of 0.45.
  if (!c.chance(0.45)) return;

  const x = c.pick([230, 970]);
  c.line(`M0 690H${WIDTH}M${x - 16} 790V400h32V790`, c.palette.ink, 15);
  // Cables leave the tower higher the farther they reach. A `t` of 0 starts at 410 and lands 500
  // to the left, while 0.5 starts at 510 and drops straight down.
  times(17, (_, t) =>
    c.line(`M${x} ${410 + (0.5 - Math.abs(t - 0.5)) * 200}L${x + (t - 0.5) * 1000} 686`, c.palette.ink, 2),
  );
  times(22, (_, t) => lamp(c, t * WIDTH, 679, 2.6, '#ffc766'));
}

export function coastalCity(c: Canvas) {
  const sunX = openSky(c, 640);
  skyline(c, 640, c.between(320, 430));
  water(c, 640, sunX);
  ridge(c, 865, 16, c.palette.ink);
  for (const x of [70, 200, 1120]) palm(c, x + c.between(-40, 40), 900, c.between(1, 1.45));
}

export function mountainCity(c: Canvas) {
  openSky(c, 620);
  // The upper range is mixed with the light colour so that it looks farther away than the plain
  // one painted over it.
  mountains(c, 520, blend(c.palette.middle, c.palette.light, 0.2));
  mountains(c, 620, c.palette.middle);
  skyline(c, 790, 400);
  ridge(c, 790, 12, c.palette.ink);
  times(9, (_, t) => tree(c, t * WIDTH + c.between(-40, 40), 930, c.between(0.4, 0.62), c.palette.deep));
}

export function rooftop(c: Canvas) {
  openSky(c, 690);
  skyline(c, 760, 470);
  c.rect(0, 690, WIDTH, 90, c.palette.horizon, { opacity: 0.3 });
  // Thirteen repeats draw a post 90 down and move 100 right and back up, giving posts from 0 to
  // 1200. Their feet at 780 disappear under the floor, which starts at 775.
  c.line(`M0 690H${WIDTH}M0 690${'v90m100 -90'.repeat(13)}`, c.palette.ink, 6);
  c.rect(0, 775, WIDTH, 125, c.fade([0, c.palette.middle], [0.7, c.palette.ink]));
  passersBy(c, c.count(5, 8), 830, 1.02);
  stringLights(c, 60);
  stringLights(c, 150);
}

export function beach(c: Canvas) {
  // Arguments are evaluated first, so the sky is painted before `water` runs and receives the
  // sun's x.
  water(c, 540, openSky(c, 540));
  ridge(c, 750, 22, blend(c.palette.light, c.palette.horizon, 0.4));
  ridge(c, 768, 18, blend('#e9b877', c.palette.middle, 0.35));
  times(2, (index) => {
    const parasol = () => {
      c.line('M0 0V-190', c.palette.ink, 5);
      c.fill('M-120 -160Q0 -280 120 -160Z', c.accent());
      c.fill('M-42 -160Q0 -280 42 -160Z', c.palette.light);
    };
    c.at(330 + index * 520 + c.between(-50, 50), 830, 0.95, parasol, c.between(-12, 12));
  });
  passersBy(c, 5, 810, 0.55);
  for (const x of [50, 1140]) palm(c, x + c.between(-40, 60), 910, c.between(1.15, 1.5));
}

export function meadow(c: Canvas) {
  openSky(c, 560);
  if (c.chance(0.5)) skyline(c, 590, 270);
  else mountains(c, 570, c.palette.middle);
  // Lower rows take more of the dark green, which makes them look nearer.
  times(3, (row, t) =>
    ridge(c, 575 + row * 85, 30, blend(blend('#58b868', c.palette.horizon, 0.35), '#0f5a3c', t * 0.8)),
  );
  const leaves = c.pick(['#2f9e5b', '#1f8a70', '#e58a3a', '#e87ba4']);
  for (const x of [60, 230, 1010, 1160])
    tree(c, x + c.between(-40, 40), c.between(700, 800), c.between(1, 1.6), leaves);
}

export function park(c: Canvas) {
  meadow(c);
  times(4, (_, t) =>
    c.fill(`M${260 + t * 560} ${c.between(790, 850)}h130l30 34h-150z`, c.accent(), { opacity: 0.9 }),
  );
  passersBy(c, 7, 770, 0.6);
}

export function golf(c: Canvas) {
  meadow(c);
  c.oval(640, 760, 330, 62, '#7fd37f', { opacity: 0.75 });
  c.oval(720, 755, 18, 5, c.palette.ink);
  c.line('M720 755V480', c.palette.light, 5);
  c.fill('M722 482l96 30l-96 32z', c.accent());
  figure(c, 470, 790, 0.85);
  // The club and ball are placed by hand to suit the figure at (470, 790), so moving one means
  // moving all three.
  c.line('M502 672L548 786h16', c.palette.ink, 4);
  c.dot(580, 782, 7, '#ffffff');
}

function stall(c: Canvas) {
  const color = c.accent();
  c.rect(-140, -230, 280, 230, c.fade([0, '#ffd98a'], [1, blend('#ff9a4a', c.palette.middle, 0.5)]));
  figure(c, c.between(-60, 60), 20, 0.66, blend(c.palette.ink, color, 0.2));
  // Two rows of 13: index 13 starts the second row at -80. The counter painted next begins at -76,
  // so it covers the lower part of that row and of the figure.
  times(26, (index) =>
    c.dot(
      -122 + (index % 13) * 20.5,
      index < 13 ? -92 : -80,
      11,
      c.pick(['#ff6b3d', '#ffc93c', '#6cc24a', '#d7263d']),
    ),
  );
  c.rect(-146, -76, 292, 80, blend(color, c.palette.ink, 0.68));
  c.line('M-142 0V-240M142 0V-240', c.palette.ink, 7);
  // Strips are 30 wide at the top and 40 at the bottom, so the awning flares from 240 to 320
  // across.
  times(8, (index) =>
    c.fill(
      `M${-120 + index * 30} -320h30L${-120 + index * 40} -240a20 20 0 0 1 -40 0Z`,
      index % 2 ? c.palette.light : color,
    ),
  );
  lamp(c, c.between(-90, 90), -196, 7, '#fff2c2');
}

export function market(c: Canvas) {
  openSky(c, 560);
  skyline(c, 640, 400);
  c.rect(0, 636, WIDTH, 264, c.fade([0, c.palette.middle], [1, c.palette.ink]));
  const shift = c.between(-80, 80);
  // Stalls stand 340 apart and their awnings are 320 wide, which leaves a gap of 20. The row runs
  // past the right edge whatever the shift.
  times(5, (index) => c.at(shift - 80 + index * 340, 720, 1, () => stall(c)));
  bunting(c, 50);
  stringLights(c, 170);
  crowd(c, 770, 0.02);
}
