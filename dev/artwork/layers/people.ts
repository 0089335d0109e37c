import { blend, type Canvas, HEIGHT, times, WIDTH } from '../canvas';

/** The origin is at the neck. */
function bust(c: Canvas, color: string, cheering: number) {
  c.oval(0, -24, 17, 21, color);
  const hair = c.pick(['long', 'bun', 'curls', 'short', 'short']);
  if (hair === 'long') c.fill('M-18 -30Q-27 0 -22 16H22Q27 0 18 -30Z', color);
  if (hair === 'bun') c.dot(c.between(-8, 8), -47, 9, color);
  if (hair === 'curls') c.dot(0, -31, 23, color);
  c.fill('M-8 -8V4Q-40 10 -43 34L-48 260H48L43 34Q40 10 8 4V-8Z', color);

  for (const side of [-1, 1]) {
    if (!c.chance(cheering)) continue;
    const [elbow, hand, height] = [side * c.between(48, 62), side * c.between(30, 72), c.between(-100, -76)];
    c.line(`M${side * 32} 26L${elbow} -28`, color, 18);
    c.line(`M${elbow} -28L${hand} ${height}`, color, 12.5);
    c.oval(hand, height - 8, 8.5, 12, color);
  }
}

/** `cheering` is the share of arms that are raised. */
export function crowd(c: Canvas, top: number, cheering = 0.3) {
  const rows = 4;
  times(rows, (_, depth) => {
    const color = blend(blend(c.palette.middle, c.palette.ink, 0.35), c.palette.ink, depth ** 0.7);
    const scale = 0.42 + depth * 0.95;
    const y = top + (HEIGHT - top - 45) * depth ** 1.35;
    c.glow(WIDTH / 2, y - 10, 900, c.palette.horizon, 0.3 - depth * 0.1, 0.13);
    for (let x = c.between(-30, 20); x < WIDTH + 50; x += scale * c.between(70, 112)) {
      c.at(
        x,
        y + scale * c.between(-14, 16),
        scale * c.between(0.9, 1.1),
        () => bust(c, color, cheering),
        c.between(-5, 5),
      );
    }
  });
}

/** The feet are at the origin. The height is 300 units at scale 1. */
export function figure(c: Canvas, x: number, ground: number, scale: number, color = c.palette.ink) {
  c.at(x, ground, scale, () => {
    c.oval(0, -278, 17, 21, color);
    if (c.chance(0.45)) c.fill('M-17 -286Q-26 -255 -20 -240H20Q26 -255 17 -286Z', color);
    c.fill(
      'M-7 -262V-250Q-33 -246 -34 -226L-24 -172L-28 -130H28L24 -172L34 -226Q33 -246 7 -250V-262Z',
      color,
    );
    if (c.chance(0.35)) c.fill('M-24 -174L-42 -84H42L24 -174Z', color);
    for (const side of [-1, 1]) {
      const stance = side * c.between(10, 24);
      c.line(`M${side * 14} -134L${stance} -72`, color, 26);
      c.line(`M${stance} -72L${stance * 1.1} -8`, color, 17);
      const hand = c.chance(0.35) ? `${side * 66} -222` : `${side * 38} -136`;
      c.line(`M${side * 29} -232L${side * 44} -184L${hand}`, color, 13);
    }
  });
}

export function passersBy(c: Canvas, count: number, ground: number, scale: number) {
  times(count, (_, t) =>
    figure(
      c,
      110 + t * (WIDTH - 220) + c.between(-65, 65),
      ground + c.between(0, 22),
      scale * c.between(0.9, 1.08),
    ),
  );
}
