import { useCallback, useMemo, useRef, useState } from 'react';
import type { View } from 'react-native';

import { isLowMap, type MapBox, type MapFrame } from '@/domain/map/mapLayout';

const measureIn = (page: View, view: View) =>
  new Promise<MapBox | null>((resolve) =>
    view.measureLayout(
      page,
      (left, top, width, height) => resolve({ left, top, right: left + width, bottom: top + height }),
      () => resolve(null),
    ),
  );

/** In a wide window the bars above and below the app's column lie over the map too. */
const listBars = ({ column, page }: MapFrame): MapBox[] => [
  { ...column, top: 0, bottom: column.top },
  { ...column, top: column.bottom, bottom: page.height },
];

/** Where the map's page and all that floats over it lie, measured again whenever one of them changes. */
export function useMapOverlays() {
  const pageRef = useRef<View>(null);
  const columnRef = useRef<View>(null);
  const [views] = useState(() => new Set<View>());
  // Kept as text, so that an equal measurement draws nothing again.
  const [frameJson, setFrameJson] = useState('null');
  const [coversJson, setCoversJson] = useState('[]');

  const measure = useCallback(async () => {
    const ground = pageRef.current;
    if (!ground || !columnRef.current) return;
    const [whole, column, ...boxes] = await Promise.all(
      [ground, columnRef.current, ...views].map((view) => measureIn(ground, view)),
    );
    // Nothing has a size while another view of the home tab is shown.
    if (!whole || !column || column.right <= column.left) return;

    const frame: MapFrame = { page: { width: whole.right, height: whole.bottom }, column };
    setFrameJson(JSON.stringify(frame));
    setCoversJson(JSON.stringify([...listBars(frame), ...boxes].filter(Boolean)));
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
