import type { GlobeDayNightPhase } from '@/domain/globe/localEvening';

import { element } from '../common/elements';
import type { ProviderMap } from '../common/providerMap';

const STAR_COUNT = 170;
/** The atmosphere's diameter in the style sheet. It is scaled to the size of the globe. */
const DRAWN_DIAMETER_PX = 400;
const FADE_ZOOMS = { from: 2.4, to: 3.6 };
const HORIZON_DEGREES = { from: 40, to: 90 };

export function drawStars(phase: GlobeDayNightPhase): void {
  const stars = Array.from({ length: STAR_COUNT }, () => {
    const star = element('star');
    const brightness = Math.random() ** 3;
    Object.assign(star.style, {
      left: `${Math.random() * 100}%`,
      top: `${Math.random() * 100}%`,
      width: `${1 + brightness}px`,
      opacity: String(0.18 + 0.7 * brightness),
    });
    return star;
  });
  document.body.dataset.phase = phase;
  document.body.prepend(element('sky', ...stars));
}

/** Finds the globe's edge by testing points on the middle meridian, because no provider reports the edge. */
export function measureGlobe(map: ProviderMap): { x: number; y: number; diameter: number } {
  const center = map.getCenter();
  const heights: number[] = [];
  for (let angle = HORIZON_DEGREES.from; angle <= HORIZON_DEGREES.to; angle += 2) {
    for (const lat of [center.lat + angle, center.lat - angle]) {
      const isPastPole = Math.abs(lat) > 90;
      heights.push(
        map.project(isPastPole ? [center.lng + 180, Math.sign(lat) * 180 - lat] : [center.lng, lat]).y,
      );
    }
  }
  const top = Math.min(...heights);
  const bottom = Math.max(...heights);
  return { x: map.project(center).x, y: (top + bottom) / 2, diameter: bottom - top };
}

/** Draws light and shade on the globe and a glow around it, between the map and its markers. */
export function drawAtmosphere(map: ProviderMap): void {
  // The fog of Mapbox's styles would cover the page's stars.
  map.setFog?.(null);
  const atmosphere = element('atmosphere');
  map.getCanvas().after(atmosphere);

  function follow() {
    const opacity = Math.min(1, (FADE_ZOOMS.to - map.getZoom()) / (FADE_ZOOMS.to - FADE_ZOOMS.from));
    atmosphere.hidden = opacity <= 0;
    if (atmosphere.hidden) return;

    const { x, y, diameter } = measureGlobe(map);
    atmosphere.style.opacity = String(opacity);
    atmosphere.style.transform = `translate(${x}px, ${y}px) scale(${diameter / DRAWN_DIAMETER_PX})`;
  }
  map.on('render', follow);
}
