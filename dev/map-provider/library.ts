import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { Hono } from 'hono';

import { readPackageFile } from './packageFiles';

/** The folder `dist` of Mapbox GL. Without it, the map pages get MapLibre. */
const { ORAVINE_MAPBOX_GL_DIR: MAPBOX_GL_DIR } = process.env;

/** Gives MapLibre the constructors and addresses of Mapbox GL, which the map pages use. */
const MAPBOX_INTERFACE = `
window.mapboxgl = {
  Marker: class extends maplibregl.Marker {
    constructor(options) {
      super({ opacityWhenCovered: '0', ...options });
    }
  },
  Map: class extends maplibregl.Map {
    constructor({ projection, accessToken, language, ...options }) {
      const transformRequest = (address) => {
        const path = address.replace('mapbox://styles', '/styles/v1').replace('mapbox://tiles', '/v4');
        return { url: path === address ? address : mapboxgl.baseApiUrl + path + '?access_token=' + accessToken };
      };
      super({ attributionControl: false, transformRequest, ...options });
      this.once('style.load', () => this.setProjection({ type: projection }));
    }
  },
};`;

const headers = (type: string) => ({
  'Content-Type': `${type}; charset=utf-8`,
  'Cache-Control': 'max-age=3600',
});

function readLibraryFile(extension: string) {
  return MAPBOX_GL_DIR
    ? readFile(join(MAPBOX_GL_DIR, `mapbox-gl.${extension}`), 'utf8')
    : readPackageFile(`maplibre-gl/dist/maplibre-gl.${extension}`);
}

export const library = new Hono()
  .get('/mapbox-gl.js', async (context) => {
    const baseApiUrl = JSON.stringify(new URL('..', context.req.url).href.slice(0, -1));
    const script = [
      await readLibraryFile('js'),
      MAPBOX_GL_DIR ? '' : MAPBOX_INTERFACE,
      `mapboxgl.baseApiUrl = ${baseApiUrl};`,
    ];
    return context.body(script.join('\n'), 200, headers('text/javascript'));
  })
  .get('/mapbox-gl.css', async (context) =>
    context.body(await readLibraryFile('css'), 200, headers('text/css')),
  );
