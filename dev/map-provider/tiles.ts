import type { GeoJSONVT } from '@maplibre/geojson-vt';
import { Hono } from 'hono';

import { isOutlineName, type OutlineName, readOutline } from './outlines';

/** Above this zoom level, the same tiles are enlarged, because the outlines have no more details. */
export const MAX_TILE_ZOOM: Record<OutlineName, number> = {
  continents: 7,
  world: 7,
  harbours: 12,
  names: 12,
};

const indexes = new Map<OutlineName, Promise<GeoJSONVT>>();

async function createIndex(name: OutlineName): Promise<GeoJSONVT> {
  const [{ GeoJSONVT: Index }, outline] = await Promise.all([
    import('@maplibre/geojson-vt'),
    readOutline(name),
  ]);
  return new Index(outline, { maxZoom: MAX_TILE_ZOOM[name] });
}

export const tiles = new Hono().get('/:name/:z/:x/:file{\\d+\\.vector\\.pbf}', async (context) => {
  const { name, z, x, file } = context.req.param();
  if (!isOutlineName(name)) return context.json({ message: 'Tileset not found' }, 404);

  const index = indexes.get(name) ?? createIndex(name);
  indexes.set(name, index);
  const { fromGeojsonVt } = await import('@maplibre/vt-pbf');
  const tile = (await index).getTile(Number(z), Number(x), parseInt(file, 10));
  const body = fromGeojsonVt(tile ? { [name]: tile } : {}, { version: 2, extent: 4096 });
  return context.body(new Uint8Array(body), 200, {
    'Content-Type': 'application/x-protobuf',
    'Cache-Control': 'max-age=3600',
  });
});
