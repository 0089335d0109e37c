import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView, View } from 'react-native';

/**
 * Keeps the chosen item of a sideways row in sight, also when a link or a sheet chose it.
 * Spread `scroller` on the scroll view, and give `selectedRef` to the chosen item alone.
 */
export function useSelectedInView(selected: string | undefined) {
  const ref = useRef<ScrollView>(null);
  const selectedRef = useRef<View>(null);
  const [visibleWidth, setVisibleWidth] = useState(0);

  useEffect(() => {
    if (selected === undefined || visibleWidth === 0) return;
    selectedRef.current?.measure((x, _y, width) =>
      ref.current?.scrollTo({ x: Math.max(0, x + (width - visibleWidth) / 2), animated: false }),
    );
  }, [selected, visibleWidth]);

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setVisibleWidth(nativeEvent.layout.width);
  return { scroller: { ref, onLayout }, selectedRef };
}
