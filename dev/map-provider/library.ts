import { Hono } from 'hono';

import { readPackageFile } from './packageFiles';

/** Gives MapLibre the constructors of Mapbox GL, which the map pages call. */
const MAPBOX_INTERFACE = `
window.mapboxgl = {
  Marker: class extends maplibregl.Marker {
    constructor(options) {
      super({ opacityWhenCovered: '0', ...options });
    }
  },
  Map: class extends maplibregl.Map {
    constructor({ projection, accessToken, language, ...options }) {
      super({ attributionControl: false, ...options });
      this.once('style.load', () => this.setProjection({ type: projection }));
    }
  },
};`;

const headers = (type: string) => ({
  'Content-Type': `${type}; charset=utf-8`,
  'Cache-Control': 'max-age=3600',
});

export const library = new Hono()
  .get('/mapbox-gl.js', async (context) => {
    const script = await readPackageFile('maplibre-gl/dist/maplibre-gl.js');
    return context.body(script + MAPBOX_INTERFACE, 200, headers('text/javascript'));
  })
  .get('/mapbox-gl.css', async (context) =>
    context.body(await readPackageFile('maplibre-gl/dist/maplibre-gl.css'), 200, headers('text/css')),
  );
