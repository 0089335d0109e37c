import type { MapBox } from '@/domain/map/mapLayout';

import { exposeToApp } from './bridge';
import { overlaps } from './overlaps';
import type { ProviderMap } from './providerMap';

let covers: MapBox[] = [];

export function isSeenWhole(box: MapBox): boolean {
  const isInPage =
    box.left >= 0 && box.top >= 0 && box.right <= window.innerWidth && box.bottom <= window.innerHeight;
  return isInPage && !covers.some((cover) => overlaps(cover, box));
}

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
