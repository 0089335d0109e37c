import { type Canvas, HEIGHT, times, WIDTH } from '../canvas';

export function sky(c: Canvas, horizon = HEIGHT) {
  const { deep, middle } = c.palette;
  c.rect(
    0,
    0,
    WIDTH,
    HEIGHT,
    c.fade([0, deep], [(horizon / HEIGHT) * 0.58, middle], [horizon / HEIGHT, c.palette.horizon]),
  );
}

export function room(c: Canvas, lightY = 430) {
  c.rect(0, 0, WIDTH, HEIGHT, c.palette.deep);
  c.glow(c.between(450, 750), lightY, 1150, c.palette.middle);
  c.glow(c.between(500, 700), lightY + 80, 640, c.palette.horizon, 0.75);
}

export function sun(c: Canvas, x: number, y: number, radius: number) {
  c.glow(x, y, radius * 5.5, c.palette.horizon, 0.9);
  c.glow(x, y, radius * 2.4, c.palette.light, 0.8);
  c.dot(x, y, radius, c.fade([0, c.palette.light], [0.55, c.palette.light], [1, c.palette.horizon]));
}

export function clouds(c: Canvas, bottom: number) {
  times(14, () => {
    const color = c.chance(0.5) ? c.palette.horizon : c.palette.light;
    c.glow(c.between(0, WIDTH), c.between(60, bottom), c.between(200, 420), color, c.between(0.2, 0.5), 0.1);
  });
}

export function sparks(c: Canvas, count: number, bottom: number) {
  times(count, () =>
    c.dot(c.between(0, WIDTH), c.between(0, bottom), c.between(0.6, 2), c.palette.light, {
      opacity: c.between(0.2, 0.8),
    }),
  );
}

export function bokeh(c: Canvas, count: number, top: number, bottom: number) {
  times(count, () => {
    const color = c.accent();
    const disc = c.radial([0, color, 0.6], [0.82, color, 0.85], [1, color, 0]);
    c.dot(c.between(0, WIDTH), c.between(top, bottom), c.between(10, 52), disc, {
      opacity: c.between(0.08, 0.34),
    });
  });
}

/** At 0 degrees, the light points straight down. */
export function beam(c: Canvas, x: number, y: number, degrees: number, color: string, spread = 110) {
  const haze = c.fade([0, color, 0.75], [0.35, color, 0.25], [1, color, 0]);
  const cone = () =>
    times(4, (step) => {
      const half = spread * (1 - step * 0.2);
      c.fill(`M-6 0H6L${half} 900H${-half}Z`, haze, { opacity: 0.32 });
    });
  c.at(x, y, 1, cone, degrees);
  lamp(c, x, y, 9, color);
}

export function lamp(c: Canvas, x: number, y: number, radius: number, color: string) {
  c.glow(x, y, radius * 7, color, 0.85);
  c.dot(x, y, radius, c.palette.light);
}

/** Calls `hang` at equal distances along a wire that sags across the picture. */
function wire(c: Canvas, top: number, count: number, hang: (x: number, y: number, index: number) => void) {
  const [left, right, sag] = [top + c.between(-70, 50), top + c.between(-70, 50), top + c.between(150, 260)];
  c.line(`M0 ${left}Q${WIDTH / 2} ${sag} ${WIDTH} ${right}`, c.palette.ink, 2.5);
  times(count, (index, t) =>
    hang(t * WIDTH, (1 - t) ** 2 * left + 2 * t * (1 - t) * sag + t ** 2 * right, index),
  );
}

export function stringLights(c: Canvas, top: number) {
  wire(c, top, c.count(14, 19), (x, y) => lamp(c, x, y + 9, 6.5, '#ffc766'));
}

export function bunting(c: Canvas, top: number) {
  const colors = [...c.palette.accents, c.palette.light];
  wire(c, top, 22, (x, y, index) =>
    c.at(
      x,
      y,
      1,
      () => c.fill('M-22 0H22L0 54Z', colors[index % colors.length] ?? c.palette.light),
      (WIDTH / 2 - x) / 36,
    ),
  );
}

export function confetti(c: Canvas, count: number) {
  times(count, () => {
    const piece = () =>
      c.rect(-6, -2.5, 12, 5, c.chance(0.4) ? c.palette.light : c.accent(), { opacity: 0.8 });
    c.at(c.between(0, WIDTH), c.between(0, 700), c.between(0.3, 1.2), piece, c.between(0, 180));
  });
}

export function firework(c: Canvas, x: number, y: number, radius: number) {
  const color = c.accent();
  c.glow(x, y, radius * 1.7, color, 0.55);
  times(54, (index) => {
    const reach = radius * c.between(0.55, 1);
    const trail = () => {
      c.line(`M${reach * 0.35} 0H${reach}`, color, 1.8, { opacity: 0.8 });
      c.dot(reach, 0, 2.4, c.palette.light);
    };
    c.at(x, y, 1, trail, index * (360 / 54));
  });
}

export function vignette(c: Canvas) {
  c.rect(-200, -150, WIDTH + 400, HEIGHT + 300, c.radial([0.5, c.palette.ink, 0], [1, c.palette.ink, 0.6]));
}
