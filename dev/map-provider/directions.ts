import { Hono } from 'hono';

import { haversineDistanceKm } from '@/core/geo/distance';

const WALKING_METERS_PER_SECOND = 1.35;
const BLOCKS = 4;

type Point = { lat: number; lng: number };

function parsePoint(text: string): Point {
  const [lng = NaN, lat = NaN] = text.split(',').map(Number);
  return { lat, lng };
}

/** There is no street data, so the route follows a grid of imaginary blocks. */
function walkBlocks(from: Point, to: Point): Point[] {
  const at = (east: number, north: number) => ({
    lng: from.lng + ((to.lng - from.lng) * east) / BLOCKS,
    lat: from.lat + ((to.lat - from.lat) * north) / BLOCKS,
  });
  return [from, ...Array.from({ length: BLOCKS }, (_, n) => [at(n, n + 1), at(n + 1, n + 1)]).flat()];
}

export const directions = new Hono().get('/walking/:ends', (context) => {
  const [from, to] = context.req.param('ends').split(';').map(parsePoint);
  if (!from || !to || ![from.lat, from.lng, to.lat, to.lng].every(Number.isFinite)) {
    return context.json({ code: 'InvalidInput', message: 'Two coordinates are required' }, 422);
  }

  const points = walkBlocks(from, to);
  const distance = points.reduce(
    (sum, point, n) => sum + haversineDistanceKm(points[n - 1] ?? point, point) * 1000,
    0,
  );
  const geometry = { type: 'LineString', coordinates: points.map(({ lng, lat }) => [lng, lat]) };
  return context.json({
    code: 'Ok',
    routes: [{ geometry, distance, duration: distance / WALKING_METERS_PER_SECOND }],
  });
});
