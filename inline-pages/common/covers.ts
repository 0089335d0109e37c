import type { MapBox } from '@/domain/map/mapLayout';

import { exposeToApp } from './bridge';
import { overlaps } from './overlaps';
import type { ProviderMap } from './providerMap';

let covers: MapBox[] = [];

/** Whether this area is fully visible: it is inside the page, and no control of the app covers it. */
export function isSeenWhole(box: MapBox): boolean {
  const isInPage =
    box.left >= 0 && box.top >= 0 && box.right <= window.innerWidth && box.bottom <= window.innerHeight;
  return isInPage && !covers.some((cover) => overlaps(cover, box));
}

/** Calls `fitMarkers` whenever the map stops moving, and when the controls over the map change. */
export function followCovers(map: ProviderMap, fitMarkers: () => void): void {
  exposeToApp('__setCovers', (boxes: MapBox[]) => {
    covers = boxes;
    fitMarkers();
  });
  map.on('movestart', () => document.body.classList.add('moving'));
  map.on('moveend', () => {
    document.body.classList.remove('moving');
    fitMarkers();
  });
}
