import { useCallback, useMemo, useRef, useState } from 'react';
import type { LayoutRectangle, View } from 'react-native';

import { isLowMap, type MapBox, type MapFrame } from '@/domain/map/mapLayout';

const measureInWindow = (view: View) =>
  new Promise<LayoutRectangle>((resolve) =>
    view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })),
  );

/** Not `measureLayout`: on phones, it fails unless the view is inside the page. */
async function measureIn(page: View, view: View): Promise<MapBox> {
  const [origin, { x, y, width, height }] = await Promise.all([measureInWindow(page), measureInWindow(view)]);
  const [left, top] = [x - origin.x, y - origin.y];
  return { left, top, right: left + width, bottom: top + height };
}

/** In a wide window, the map also extends behind the bars above and below the app's column. */
const listBars = ({ column, page }: MapFrame): MapBox[] => [
  { ...column, top: 0, bottom: column.top },
  { ...column, top: column.bottom, bottom: page.height },
];

export function useMapOverlays() {
  const pageRef = useRef<View>(null);
  const columnRef = useRef<View>(null);
  const [views] = useState(() => new Set<View>());
  // Stored as JSON, so that an equal measurement causes no re-render.
  const [frameJson, setFrameJson] = useState('null');
  const [coversJson, setCoversJson] = useState('[]');

  const measure = useCallback(async () => {
    const ground = pageRef.current;
    if (!ground || !columnRef.current) return;
    const [whole, column, ...boxes] = await Promise.all(
      [ground, columnRef.current, ...views].map((view) => measureIn(ground, view)),
    );
    // While another view of the home tab is shown, the map has no size. So keep the previous measurement.
    if (!whole || !column || column.right <= column.left) return;

    const frame: MapFrame = { page: { width: whole.right, height: whole.bottom }, column };
    setFrameJson(JSON.stringify(frame));
    setCoversJson(JSON.stringify([...listBars(frame), ...boxes]));
  }, [views]);

  const frame = useMemo((): MapFrame | null => JSON.parse(frameJson), [frameJson]);
  const isLow = frame !== null && isLowMap(frame);
  const overlays = useMemo(
    () => ({
      isLow,
      measure,
      add(view: View) {
        views.add(view);
        return () => {
          views.delete(view);
          void measure();
        };
      },
    }),
    [isLow, measure, views],
  );
  return { pageRef, columnRef, overlays, frame, coversJson };
}
