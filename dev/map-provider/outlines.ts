import type { Feature, FeatureCollection, Geometry, Position } from 'geojson';
import { feature, mesh } from 'topojson-client';

import { roundTo } from '@/core/values/numbers';

import { GAZETTEER } from './gazetteer';
import { HARBOUR_SHAPES } from './harbours';
import { readPackageFile } from './packageFiles';

type Atlas = Parameters<typeof mesh>[0] & {
  objects: Record<string, NonNullable<Parameters<typeof mesh>[1]>>;
};

const UNITED_STATES_ID = '840';

async function readAtlas(path: string) {
  const atlas: Atlas = JSON.parse(await readPackageFile(path));
  const shapes = (name: string) => {
    const object = atlas.objects[name];
    if (!object) throw new Error(`${path} has no "${name}".`);
    return object;
  };
  return {
    areas: (name: string): Feature[] => {
      const result = feature(atlas, shapes(name));
      return result.type === 'FeatureCollection' ? result.features : [result];
    },
    borders: (name: string) => mesh(atlas, shapes(name), (a, b) => a !== b),
  };
}

/**
 * In the atlases, the longitude jumps from 180 to -180 at the antimeridian. A flat map would draw a line across the
 * world there, so continue beyond 180 instead.
 */
function unwrap(line: Position[]): Position[] {
  let previous = line[0]?.[0] ?? 0;
  return line.map(([lng = 0, lat = 0]) => {
    previous = lng + 360 * Math.round((previous - lng) / 360);
    return [roundTo(previous, 4), roundTo(lat, 4)];
  });
}

/** A ring that doesn't return to its start goes around the South Pole. */
function unwrapRing(ring: Position[]): Position[] {
  const line = unwrap(ring);
  const [[startLng = 0, startLat = 0] = [], [endLng = 0] = []] = [line[0], line.at(-1)];
  if (Math.abs(endLng - startLng) < 180) return line;
  return [...line, [endLng, -90], [startLng, -90], [startLng, startLat]];
}

function flatten(geometry: Geometry): Geometry {
  switch (geometry.type) {
    case 'MultiLineString':
      return { ...geometry, coordinates: geometry.coordinates.map(unwrap) };
    case 'Polygon':
      return { ...geometry, coordinates: geometry.coordinates.map(unwrapRing) };
    case 'MultiPolygon':
      return { ...geometry, coordinates: geometry.coordinates.map((rings) => rings.map(unwrapRing)) };
    default:
      return geometry;
  }
}

function shape(kind: string, geometry: Geometry, name?: string): Feature {
  return { type: 'Feature', properties: { kind, name }, geometry: flatten(geometry) };
}

const OUTLINES = {
  async continents(): Promise<Feature[]> {
    const [world, states] = await Promise.all([
      readAtlas('world-atlas/countries-110m.json'),
      readAtlas('us-atlas/states-10m.json'),
    ]);
    return [
      ...world.areas('countries').map(({ geometry }) => shape('land', geometry)),
      shape('country', world.borders('countries')),
      shape('state', states.borders('states')),
    ];
  },
  async world(): Promise<Feature[]> {
    const [world, states] = await Promise.all([
      readAtlas('world-atlas/countries-50m.json'),
      readAtlas('us-atlas/states-10m.json'),
    ]);
    return [
      ...world
        .areas('countries')
        .flatMap(({ id, geometry }) => (id === UNITED_STATES_ID ? [] : shape('land', geometry))),
      ...states.areas('nation').map(({ geometry }) => shape('land', geometry)),
      shape('country', world.borders('countries')),
      shape('state', states.borders('states')),
    ];
  },
  async harbours(): Promise<Feature[]> {
    return HARBOUR_SHAPES.map(({ kind, ring }) => shape(kind, { type: 'Polygon', coordinates: [ring] }));
  },
  async names(): Promise<Feature[]> {
    return GAZETTEER.map(({ type, name, lng, lat }) =>
      shape(type, { type: 'Point', coordinates: [lng, lat] }, name),
    );
  },
};

export type OutlineName = keyof typeof OUTLINES;

export const isOutlineName = (name: string): name is OutlineName => Object.hasOwn(OUTLINES, name);

export async function readOutline(name: OutlineName): Promise<FeatureCollection> {
  return { type: 'FeatureCollection', features: await OUTLINES[name]() };
}
