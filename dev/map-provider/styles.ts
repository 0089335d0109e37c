import { Hono } from 'hono';
import type { FilterSpecification, LayerSpecification, StyleSpecification } from 'maplibre-gl';

import type { OutlineName } from './outlines';
import { MAX_TILE_ZOOM } from './tiles';

type Palette = { water: string; land: string; coast: string; border: string };

const GLOBE: Palette = {
  water: '#0d1f33',
  land: '#2e4054',
  coast: '#4c7a8c',
  border: 'rgba(155, 250, 208, 0.42)',
};
const CITY: Palette = {
  water: '#07131d',
  land: '#151d22',
  coast: '#24505a',
  border: 'rgba(155, 250, 208, 0.3)',
};

const ofKind = (kind: string): FilterSpecification => ['==', ['get', 'kind'], kind];

/** Below this zoom level, rough outlines look the same and are drawn much faster. */
const DETAIL_ZOOM = 3;

function outlineLayers(
  { land, coast, border }: Palette,
  source: OutlineName,
  zooms: { minzoom?: number; maxzoom?: number },
): LayerSpecification[] {
  const layer = (name: string, kind: string) => ({
    id: `${source}-${name}`,
    source,
    'source-layer': source,
    filter: ofKind(kind),
    ...zooms,
  });
  return [
    {
      ...layer('coast', 'land'),
      type: 'line',
      layout: { 'line-join': 'round' },
      paint: { 'line-color': coast, 'line-width': 2, 'line-blur': 1 },
    },
    { ...layer('land', 'land'), type: 'fill', paint: { 'fill-color': land } },
    {
      maxzoom: 8,
      ...layer('states', 'state'),
      type: 'line',
      paint: { 'line-color': border, 'line-width': 0.5, 'line-opacity': 0.45 },
    },
    { ...layer('countries', 'country'), type: 'line', paint: { 'line-color': border, 'line-width': 0.7 } },
  ];
}

function landLayers(palette: Palette): LayerSpecification[] {
  return [
    { id: 'water', type: 'background', paint: { 'background-color': palette.water } },
    ...outlineLayers(palette, 'continents', { maxzoom: DETAIL_ZOOM }),
    ...outlineLayers(palette, 'world', { minzoom: DETAIL_ZOOM }),
  ];
}

function harbourLayers({ water, land, coast }: Palette): LayerSpecification[] {
  const close = { source: 'harbours', 'source-layer': 'harbours', minzoom: 9 };
  const fills = Object.entries({ ground: land, water, island: land, park: '#143026' });
  return [
    ...fills.map(([kind, color]): LayerSpecification => ({
      ...close,
      id: `harbour-${kind}`,
      type: 'fill',
      filter: ofKind(kind),
      paint: { 'fill-color': color },
    })),
    {
      ...close,
      id: 'harbour-shore',
      type: 'line',
      minzoom: 10.5,
      filter: ['in', ['get', 'kind'], ['literal', ['water', 'island']]],
      layout: { 'line-join': 'round' },
      paint: { 'line-color': coast, 'line-width': 1.2 },
    },
  ];
}

/** MapLibre draws these names with the browser's fonts. Mapbox GL doesn't draw them, because it gets no glyphs. */
function nameLayer(kind: string, minzoom: number, size: number, color: string): LayerSpecification {
  return {
    id: `${kind}-names`,
    type: 'symbol',
    source: 'names',
    'source-layer': 'names',
    minzoom,
    filter: ofKind(kind),
    layout: {
      'text-field': ['get', 'name'],
      'text-font': ['system-ui', 'sans-serif'],
      'text-size': size,
      'text-transform': 'uppercase',
      'text-letter-spacing': 0.14,
      'text-padding': 12,
    },
    paint: { 'text-color': color },
  };
}

function buildStyle(names: OutlineName[], layers: LayerSpecification[]): StyleSpecification {
  const source = (name: OutlineName) => ({
    type: 'vector' as const,
    maxzoom: MAX_TILE_ZOOM[name],
    tiles: [`mapbox://tiles/${name}/{z}/{x}/{y}.vector.pbf`],
  });
  return { version: 8, sources: Object.fromEntries(names.map((name) => [name, source(name)])), layers };
}

const STYLES: Record<string, StyleSpecification> = {
  'navigation-night-v1': buildStyle(['continents', 'world'], landLayers(GLOBE)),
  'dark-v11': buildStyle(
    ['harbours', 'names', 'continents', 'world'],
    [
      ...landLayers(CITY),
      ...harbourLayers(CITY),
      nameLayer('neighborhood', 10.5, 10, '#66777f'),
      nameLayer('place', 7, 12, '#8b9da5'),
    ],
  ),
};

export const styles = new Hono().get('/:name', (context) => {
  const style = STYLES[context.req.param('name')];
  if (!style) return context.json({ message: 'Style not found' }, 404);
  // Mapbox GL sends its version as `sdk`. MapLibre doesn't, and refuses a style with fog.
  return context.json(context.req.query('sdk') ? { ...style, fog: {} } : style);
});
