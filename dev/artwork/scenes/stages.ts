/*
 * Paints live shows and nightlife, from a concert and a club to a festival. The order runs from
 * backdrop and lights to performers and props, and each scene ends with the crowd, so the audience
 * stands in front. `jazz` and `theatre` share `spotlitStage`, which hangs the curtain and lays the
 * floor and lights before they add their own props.
 */
import { blend, type Canvas, HEIGHT, times, WIDTH } from '../canvas';
import { ridge } from '../layers/land';
import { beam, bokeh, confetti, firework, lamp, room, sky, sparks } from '../layers/light';
import { crowd, figure } from '../layers/people';

/**
 * The line-up of three is listed twice to make it likelier. The 600 in each one matters, because
 * `band` recognises the middle player by it.
 */
const LINE_UPS = [[600], [420, 600, 780], [420, 600, 780], [340, 470, 600, 730, 860]] as const;

function band(c: Canvas, ground: number, scale: number) {
  for (const x of c.pick(LINE_UPS)) {
    c.glow(x, ground - 170 * scale, 260 * scale, c.palette.light, 0.45);
    figure(c, x + c.between(-12, 12), ground, scale);
    c.at(x, ground, scale, () => {
      // Compares the listed x and not the shifted one given to `figure`, so the middle player gets
      // an upright stand and the others an instrument. These props stay put while a figure may
      // shift by up to 12.
      if (x === 600) return c.line('M52 0V-230L28 -266', c.palette.ink, 5);
      c.oval(-16, -150, 42, 27, c.palette.ink);
      c.line('M-10 -152L104 -210', c.palette.ink, 10);
    });
  }
}

export function concert(c: Canvas) {
  room(c, 380);
  const [rig, fan] = [c.between(70, 170), c.pick([-34, -16, 22, 40])];
  const screen = c.accent();
  if (c.chance(0.5)) {
    // Outer rings are thinner and fainter: the first has radius 110, width 9 and opacity 0.9, the
    // fifth 294, 5 and 0.26.
    times(5, (ring) =>
      c.dot(600, 440, 110 + ring * 46, 'none', {
        stroke: screen,
        'stroke-width': 9 - ring,
        opacity: 0.9 - ring * 0.16,
      }),
    );
  } else {
    times(27, (_, t) => {
      const height = c.between(70, 320);
      // Bars grow upwards from 610, and the floor painted later from 606 covers their feet.
      c.rect(200 + t * 780, 610 - height, 20, height, c.fade([0, screen, 0.1], [1, screen, 0.85]));
    });
  }
  // Thirty zigzags, 40 wide and 30 high, span 1200 and just fit between the two rails.
  c.line(
    `M0 ${rig - 14}H${WIDTH}M0 ${rig - 44}H${WIDTH}M0 ${rig - 14}${'l20 -30l20 30'.repeat(30)}`,
    c.palette.ink,
    4,
  );
  // The middle beam hangs at about 0 and the ends at about `fan` either way; a negative `fan`
  // swaps the directions.
  times(c.count(7, 11), (_, t) =>
    beam(c, 70 + t * 1060, rig, (t - 0.5) * 2 * fan + c.between(-7, 7), c.accent()),
  );
  band(c, 612, 0.68);
  c.rect(0, 606, WIDTH, 300, c.fade([0, c.palette.ink], [0.15, c.palette.middle]));
  confetti(c, c.count(0, 170));
  crowd(c, 680, 0.36);
}

function mirrorBall(c: Canvas, x: number, y: number, radius: number) {
  c.line(`M${x} 0V${y}`, c.palette.ink, 4);
  c.glow(x, y, radius * 3.6, c.palette.light, 0.5);
  c.dot(x, y, radius, c.palette.ink);
  // Turns a row and a column into a point on the visible half of a ball, seen from the front. Row
  // 0 is the top and 12 the bottom; column 0 is the left edge, and (6, 6) is the centre. Tiles
  // therefore narrow towards the edge.
  const corner = (row: number, column: number) => {
    const [up, around] = [(row / 12 - 0.5) * Math.PI, (column / 12 - 0.5) * Math.PI];
    return `${x + radius * Math.cos(up) * Math.sin(around)} ${y + radius * Math.sin(up)}`;
  };
  times(144, (index) => {
    const [row, column] = [Math.floor(index / 12), index % 12];
    // Stopping at 0.9 of a step leaves thin gaps where the dark disc shows through.
    const tile = `M${corner(row, column)}L${corner(row, column + 0.9)}L${corner(row + 0.9, column + 0.9)}L${corner(row + 0.9, column)}Z`;
    c.fill(tile, blend(c.accent(), c.palette.light, c.between(0, 1)), { opacity: c.between(0.3, 1) });
  });
}

export function club(c: Canvas) {
  room(c, 470);
  const height = c.between(250, 560);
  for (const x of c.pick([[600], [170, 1030], [300, 600, 900]])) {
    const color = c.accent();
    // The ray is drawn downwards, so 180 turns it straight up. Lights off centre lean: x = 170
    // gives about 228 and x = 1030 about 132.
    const aim = 180 + (x - 600) / -9;
    times(13, (_, t) => {
      const ray = () => {
        c.fill('M0 0L14 1300H-14Z', color, { opacity: 0.16 });
        c.line('M0 0V1300', blend(color, c.palette.light, 0.35), 1.8, { opacity: 0.85 });
      };
      c.at(x, height, 1, ray, aim + (t - 0.5) * 170);
    });
    lamp(c, x, height, 12, color);
  }
  if (c.chance(0.6)) mirrorBall(c, c.between(420, 780), c.between(220, 290), c.between(80, 125));
  bokeh(c, 26, 100, 700);
  c.glow(600, 520, 260, c.palette.light, 0.6);
  figure(c, 600, 700, 0.85);
  // The desk follows the figure and hides its lower half.
  c.rect(440, 580, 320, 140, c.palette.ink);
  c.line('M446 590H754', c.accent(), 4);
  crowd(c, 675, 0.42);
}

function curtain(c: Canvas, from: number, to: number) {
  const { deep, middle, horizon } = c.palette;
  const fold = c.fadeAcross([0, deep], [0.45, blend(middle, horizon, 0.28)], [0.7, middle], [1, deep]);
  // The loop advances by the width just drawn, at least 38, so it ends, though the last fold may
  // run past `to`. The extra unit on the rectangle closes the seam.
  for (let x = from; x < to;) {
    const width = c.between(38, 84);
    c.rect(x, 0, width + 1, 700, fold);
    x += width;
  }
  c.rect(0, 0, WIDTH, 700, c.fade([0, c.palette.ink, 0.8], [0.6, c.palette.ink, 0]));
}

function spotlitStage(c: Canvas) {
  curtain(c, 0, WIDTH);
  c.rect(0, 660, WIDTH, HEIGHT, c.fade([0, c.palette.middle], [0.25, c.palette.ink]));
  c.glow(600, 440, 560, c.palette.horizon, 0.9);
  // The light stays strong up to 0.92 of the radius and then drops to nothing, which gives the
  // spot a firm edge.
  c.dot(
    600,
    440,
    250,
    c.radial([0, c.palette.light, 0.75], [0.92, c.palette.light, 0.42], [1, c.palette.light, 0]),
  );
  c.glow(600, 690, 460, c.palette.light, 0.7, 0.12);
  beam(c, c.between(120, 260), 20, -38, c.accent(), 190);
  beam(c, c.between(940, 1080), 20, 38, c.accent(), 190);
  sparks(c, 60, 650);
}

export function jazz(c: Canvas) {
  const { ink } = c.palette;
  spotlitStage(c);
  c.at(c.between(330, 380), 695, 1, () => {
    c.fill('M-130 -170H170Q200 -170 200 -140V-112H-160V-140H-130ZM-100 -172L170 -330l7 10L-80 -170Z', ink);
    c.line('M-120 -112V0M160 -112V0M110 -170V-285M20 -112V-30', ink, 10);
  });
  figure(c, 760, 700, 1.1);
  const bass = () => {
    c.oval(0, -85, 62, 68, ink);
    c.oval(0, -180, 46, 48, ink);
    c.line('M0 0V-365', ink, 11);
    c.dot(3, -370, 12, ink);
  };
  c.at(690, 700, 1, bass, 8);
  crowd(c, 810, 0);
}

export function theatre(c: Canvas) {
  const { ink } = c.palette;
  spotlitStage(c);
  if (c.chance(0.6)) figure(c, 560, 700, 1.2);
  c.line('M640 695V400L618 372M606 698H674', ink, 7);
  c.oval(612, 364, 12, 14, ink);
  c.line('M716 560H794M730 560L714 698M780 560L796 698M722 640H788', ink, 10);
  // The sine lifts the middle of the row: lamps hang at 86 by the sides and at 42 in the centre.
  times(15, (_, t) => lamp(c, 40 + t * 1120, 86 + Math.sin(t * Math.PI) * -44, 7, '#ffc766'));
  crowd(c, 810, 0.03);
}

function ferrisWheel(c: Canvas, x: number, y: number, radius: number) {
  const color = c.accent();
  c.glow(x, y, radius * 1.7, color, 0.35);
  c.line(`M${x - 110} 720L${x} ${y}L${x + 110} 720`, c.palette.ink, 10);
  for (const size of [1, 0.72]) c.dot(x, y, radius * size, 'none', { stroke: color, 'stroke-width': 4 });
  // Eighteen steps of 20 degrees. Cabins are placed from the computed tip instead of being turned
  // with the spoke, so they hang upright.
  times(18, (index) => {
    const [tipX, tipY] = [
      x + Math.cos((index * Math.PI) / 9) * radius,
      y + Math.sin((index * Math.PI) / 9) * radius,
    ];
    c.line(`M${x} ${y}L${tipX} ${tipY}`, c.palette.light, 1.6, { opacity: 0.7 });
    c.rect(tipX - 12, tipY + 4, 24, 22, c.palette.ink, { rx: 7 });
    lamp(c, tipX, tipY, 4, color);
  });
}

export function festival(c: Canvas) {
  sky(c, 700);
  sparks(c, 90, 400);
  times(c.count(2, 4), () => firework(c, c.between(150, 1050), c.between(150, 330), c.between(80, 160)));
  ridge(c, 630, 35, c.palette.middle);
  // Picked as a pair so that wheel and stage stand 500 apart on opposite sides. The widest wheel
  // with its cabins, 227, and half the stage, 240, still fit between the centres.
  const [wheelX, stageX] = c.pick([
    [290, 790],
    [910, 410],
  ] as const);
  ferrisWheel(c, wheelX, 440, c.between(170, 215));
  // The beams start at 560, inside the outline of the stage roof painted next, so they seem to
  // rise from behind it.
  times(6, (_, t) => beam(c, stageX - 170 + t * 340, 560, 180 + (t - 0.5) * 70, c.accent(), 60));
  c.fill(`M${stageX - 240} 720V600Q${stageX} 380 ${stageX + 240} 600V720Z`, c.palette.ink);
  c.fill(
    `M${stageX - 195} 720V612Q${stageX} 440 ${stageX + 195} 612V720Z`,
    c.radial([0, c.palette.light], [1, c.accent()]),
  );
  crowd(c, 695, 0.34);
}
