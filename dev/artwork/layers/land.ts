import { blend, type Canvas, HEIGHT, times, WIDTH } from '../canvas';

function tower(
  c: Canvas,
  x: number,
  ground: number,
  width: number,
  height: number,
  color: string,
  lit: number,
) {
  const top = ground - height;
  c.rect(x, top, width, height + 2, color);
  c.rect(x, top, width * 0.22, height, c.palette.horizon, { opacity: 0.07 });
  if (c.chance(0.5)) c.rect(x + width * 0.2, top - 18, width * 0.6, 19, color);
  if (height > 260 && c.chance(0.55)) {
    c.fill(
      `M${x + width * 0.25} ${top}L${x + width / 2 - 2} ${top - 50}l2 -60l2 60L${x + width * 0.75} ${top}Z`,
      color,
    );
  }

  let windows = '';
  for (let y = top + 12; y < ground - 10; y += 14) {
    for (let left = x + 7; left < x + width - 9; left += 11)
      if (c.chance(lit)) windows += `M${left} ${y}h5v7h-5z`;
  }
  if (windows) c.fill(windows, c.chance(0.75) ? '#ffd98a' : c.accent(), { opacity: c.between(0.5, 0.9) });
}

export function skyline(c: Canvas, ground: number, tallest: number) {
  const downtown = c.between(380, 820);
  times(3, (_, depth) => {
    const color = blend(blend(c.palette.horizon, c.palette.middle, 0.65), c.palette.ink, 0.15 + depth * 0.72);
    for (let x = -20; x < WIDTH;) {
      const width = c.between(40, 86);
      const rise = 0.3 + 0.7 * Math.exp(-(((x - downtown) / 330) ** 2));
      tower(
        c,
        x,
        ground,
        width,
        tallest * rise * c.between(0.45, 1) * (1 - depth * 0.22),
        color,
        depth * 0.34,
      );
      x += width + c.between(-4, 9);
    }
    c.rect(
      0,
      ground - 170,
      WIDTH,
      170,
      c.fade([0, c.palette.horizon, 0], [1, c.palette.horizon, 0.3 - depth * 0.2]),
    );
  });
}

export function water(c: Canvas, top: number, lightX: number) {
  const { middle, deep, horizon, light } = c.palette;
  c.rect(0, top, WIDTH, HEIGHT - top, c.fade([0, blend(middle, horizon, 0.3)], [1, deep]));
  c.glow(lightX, top + 70, 420, horizon, 0.5, 0.2);
  times(260, () => {
    const depth = c.between(0, 1) ** 1.6;
    const isGlint = c.chance(0.45);
    const x = isGlint ? lightX + c.between(-1, 1) * (50 + depth * 130) : c.between(0, WIDTH);
    c.oval(
      x,
      top + 4 + depth * (HEIGHT - top),
      c.between(12, 40 + depth * 60),
      1 + depth * 2,
      isGlint ? light : c.accent(),
      {
        opacity: c.between(0.1, 0.55) * (1 - depth * 0.6),
      },
    );
  });
}

export function ridge(c: Canvas, y: number, swell: number, color: string) {
  let outline = `M0 ${HEIGHT}V${y}`;
  for (let x = 300; x <= WIDTH; x += 300) {
    const height = y + c.between(-swell, swell);
    outline += `S${x - 130} ${height} ${x} ${height}`;
  }
  c.fill(`${outline}V${HEIGHT}Z`, c.fade([0, color], [1, blend(color, c.palette.ink, 0.55)]));
}

export function mountains(c: Canvas, y: number, color: string) {
  let outline = `M-50 ${HEIGHT}V${y}`;
  for (let x = 0, isPeak = true; x < WIDTH + 150; x += c.between(60, 150), isPeak = !isPeak) {
    outline += `L${x} ${y - (isPeak ? c.between(80, 210) : c.between(10, 80))}`;
  }
  c.fill(`${outline}L${WIDTH + 150} ${HEIGHT}Z`, c.fade([0, color], [0.6, c.palette.horizon]));
}

export function palm(c: Canvas, x: number, ground: number, scale: number) {
  const lean = (x < WIDTH / 2 ? 1 : -1) * c.between(30, 110);
  c.at(x, ground, scale, () => {
    c.fill(`M-13 0Q${lean * 0.1} -260 ${lean - 5} -470h11Q${lean * 0.1 + 18} -260 13 0Z`, c.palette.ink);
    times(11, (_, t) => {
      const angle = Math.PI * (1.14 * t - 0.07 + c.between(-0.03, 0.03));
      const [reachX, reachY] = [Math.cos(angle) * 200, -Math.sin(angle) * 150];
      let frond = '';
      times(20, (__, along) => {
        const [px, py] = [lean + reachX * along, -470 + reachY * along + along ** 2 * 85];
        const leaf = 14 + 42 * Math.sin(Math.PI * (0.15 + along * 0.8));
        frond += `M${px - 6} ${py - 3}l${reachX * 0.1 + 6} ${leaf}L${px + 7} ${py - 3}Z`;
      });
      c.fill(frond, c.palette.ink);
      c.line(`M${lean} -470q${reachX / 2} ${reachY / 2} ${reachX} ${reachY + 85}`, c.palette.ink, 5);
    });
  });
}

export function tree(c: Canvas, x: number, ground: number, scale: number, leaves: string) {
  c.at(x, ground, scale, () => {
    c.line('M0 0V-170M0 -100L-45 -170M0 -120L40 -190', c.palette.ink, 15);
    times(26, (_, t) => {
      const shade = blend(blend(leaves, c.palette.ink, 0.5), blend(leaves, c.palette.horizon, 0.25), t);
      c.dot(
        c.between(-105, 105) * (1 - t * 0.4),
        -180 - t * 110 + c.between(-30, 30),
        c.between(28, 54),
        shade,
      );
    });
  });
}
