import { installMarkerTap, trackMapGestures } from './markerTaps';
import { addMarker, type ProviderMap, type ProviderMarker } from './providerMap';

type MarkerItem = { id: string; lng: number; lat: number };

type MarkerLayerOptions<Item> = {
  /** Draws the marker's content. The layer puts it inside a button. */
  draw: (item: Item) => HTMLElement;
  label: (item: Item) => string;
  zIndex?: (item: Item) => number;
  onTap: (item: Item) => void;
};

type DrawnMarker<Item> = { item: Item; drawnFrom: string; marker: ProviderMarker };

export function createMarkerLayer<Item extends MarkerItem>(
  map: ProviderMap,
  { draw, label, zIndex, onTap }: MarkerLayerOptions<Item>,
): (items: readonly Item[]) => void {
  const markers = new Map<string, DrawnMarker<Item>>();
  trackMapGestures(map);

  function add(item: Item): DrawnMarker<Item> {
    const button = Object.assign(document.createElement('button'), { type: 'button', className: 'marker' });
    button.dataset.id = item.id;
    // Mapbox GL would make it an image.
    button.setAttribute('role', 'button');
    const entry = { item, drawnFrom: '', marker: addMarker(map, button, [item.lng, item.lat]) };
    installMarkerTap(map, button, () => onTap(entry.item));
    markers.set(item.id, entry);
    return entry;
  }

  return (items) => {
    const wanted = new Set(items.map(({ id }) => id));
    for (const [id, { marker }] of markers) {
      if (wanted.has(id)) continue;
      marker.remove();
      markers.delete(id);
    }

    for (const item of items) {
      const entry = markers.get(item.id) ?? add(item);
      const drawnFrom = JSON.stringify(item);
      if (entry.drawnFrom === drawnFrom) continue;

      Object.assign(entry, { item, drawnFrom });
      const button = entry.marker.setLngLat([item.lng, item.lat]).getElement();
      button.setAttribute('aria-label', label(item));
      button.style.zIndex = String(zIndex?.(item) ?? 0);
      button.replaceChildren(draw(item));
    }
  };
}
