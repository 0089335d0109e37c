import type { GeoJSONSource } from 'maplibre-gl';

import type { ProviderMap } from '../common/providerMap';

const SOURCE = 'walking-route';
const MINT = '#9bfad0';

export function createRouteLine(map: ProviderMap): (coordinates: [number, number][]) => void {
  const layout = { 'line-cap': 'round', 'line-join': 'round' } as const;
  map.addSource(SOURCE, { type: 'geojson', data: { type: 'MultiLineString', coordinates: [] } });
  map.addLayer({
    id: `${SOURCE}-glow`,
    type: 'line',
    source: SOURCE,
    layout,
    paint: { 'line-color': MINT, 'line-width': 14, 'line-blur': 10, 'line-opacity': 0.35 },
  });
  map.addLayer({
    id: SOURCE,
    type: 'line',
    source: SOURCE,
    layout,
    paint: { 'line-color': MINT, 'line-width': 4 },
  });

  let drawn = '';
  return (coordinates) => {
    if (drawn === coordinates.join()) return;
    drawn = coordinates.join();
    const lines = coordinates.length > 1 ? [coordinates] : [];
    map.getSource<GeoJSONSource>(SOURCE)?.setData({ type: 'MultiLineString', coordinates: lines });
  };
}
