import type * as Library from 'maplibre-gl';

import type { MapLinkMessage, MapPageSettings } from '@/domain/map/page/pageHtml';

import { postToApp } from './bridge';
import './page.css';

// The app loads Mapbox GL. Local development loads MapLibre instead, so the pages use only what both libraries have.
export type ProviderMap = Library.Map & {
  /** Only Mapbox GL has fog. */
  setFog?: (fog: null) => void;
};
export type ProviderMarker = Library.Marker;

type ProviderMapOptions = Omit<Library.MapOptions, 'container' | 'style'> & {
  projection: 'globe' | 'mercator';
};

declare const mapboxgl: {
  Map: new (options: Library.MapOptions & { accessToken: string; language: string }) => ProviderMap;
  Marker: typeof Library.Marker;
};

const CLUTTER_LAYER = /poi|transit|airport|road-number|road-exit|traffic|incident|building-number/;

function load(element: HTMLScriptElement | HTMLLinkElement): Promise<unknown> {
  return new Promise((resolve, reject) => {
    element.addEventListener('load', resolve);
    element.addEventListener('error', () => reject(new Error('webview_load_error')));
    document.head.prepend(element);
  });
}

export async function createProviderMap(
  { token, libraryUrl, styleUrl, language }: MapPageSettings,
  options: ProviderMapOptions,
): Promise<ProviderMap> {
  if (!token) throw new Error('mapbox_token_missing');

  document.documentElement.lang = language;
  await Promise.all([
    load(
      Object.assign(document.createElement('link'), {
        rel: 'stylesheet',
        href: `${libraryUrl}/mapbox-gl.css`,
      }),
    ),
    load(Object.assign(document.createElement('script'), { src: `${libraryUrl}/mapbox-gl.js` })),
  ]);

  const map = new mapboxgl.Map({
    ...options,
    container: 'map',
    style: styleUrl,
    accessToken: token,
    language,
  });
  map.on('style.load', () => reduceClutter(map));
  catchUpWithFirstLayout(map);
  map.getContainer().addEventListener('click', openLinkInApp);
  return map;
}

/** A link of the map's credits would replace the page, and a phone has no way back. */
function openLinkInApp(event: MouseEvent): void {
  const link = event.target instanceof Element ? event.target.closest('a') : null;
  if (!link) return;
  event.preventDefault();
  postToApp<MapLinkMessage>({ type: 'LINK_TAPPED', url: link.href });
}

/**
 * A page may create its map before its frame has a size. The provider then assumes 400 by 300 points, and doesn't
 * notice the frame's first real size. So this resizes the map once.
 */
function catchUpWithFirstLayout(map: ProviderMap): void {
  const container = map.getContainer();
  const observer = new ResizeObserver(() => {
    observer.disconnect();
    const { clientWidth, clientHeight } = map.getCanvas();
    if (clientWidth !== container.clientWidth || clientHeight !== container.clientHeight) map.resize();
  });
  observer.observe(container);
}

/** Hides details of the provider's map, such as points of interest and road numbers, which would distract from pins. */
function reduceClutter(map: ProviderMap): void {
  for (const { id } of map.getStyle().layers) {
    if (CLUTTER_LAYER.test(id)) map.setLayoutProperty(id, 'visibility', 'none');
  }
}

export function addMarker(
  map: ProviderMap,
  element: HTMLElement,
  position: [number, number],
): ProviderMarker {
  return new mapboxgl.Marker({ element }).setLngLat(position).addTo(map);
}

export function describeError(error: unknown): string {
  return typeof error === 'object' && error && 'message' in error ? String(error.message) : 'map_error';
}
