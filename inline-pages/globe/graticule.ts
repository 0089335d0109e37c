import type { ProviderMap } from '../common/providerMap';

const SPACING_DEGREES = 15;
const STEP_DEGREES = 3;

function range(from: number, to: number, step: number): number[] {
  return Array.from({ length: (to - from) / step + 1 }, (_, index) => from + index * step);
}

/** Draws faint meridians and parallels, which make the open ocean look curved. */
export function drawGraticule(map: ProviderMap): void {
  const meridians = range(-180, 165, SPACING_DEGREES).map((lng) =>
    range(-84, 84, STEP_DEGREES).map((lat) => [lng, lat]),
  );
  const parallels = range(-75, 75, SPACING_DEGREES).map((lat) =>
    range(-180, 180, STEP_DEGREES).map((lng) => [lng, lat]),
  );

  map.addLayer({
    id: 'graticule',
    type: 'line',
    source: { type: 'geojson', data: { type: 'MultiLineString', coordinates: [...meridians, ...parallels] } },
    paint: { 'line-color': '#9bfad0', 'line-width': 0.5, 'line-opacity': 0.09 },
  });
}
