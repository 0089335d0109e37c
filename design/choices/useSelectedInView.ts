import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView, View } from 'react-native';

import { afterLayout } from '../layout/afterLayout';
import { useReducedMotion } from '../motion/useReducedMotion';

/** Spread `scroller` on the scroll view, and pass `selectedRef` only to the chosen item. */
export function useSelectedInView(selected: string | undefined) {
  const ref = useRef<ScrollView>(null);
  const selectedRef = useRef<View>(null);
  const placedWidth = useRef(0);
  const [visibleWidth, setVisibleWidth] = useState(0);
  const glides = !useReducedMotion();

  useEffect(() => {
    if (selected === undefined || visibleWidth === 0) return;
    // Scroll without an animation when the row appears or gets another width.
    const animated = glides && placedWidth.current === visibleWidth;
    placedWidth.current = visibleWidth;
    selectedRef.current?.measure((left, _top, width) => {
      const x = Math.max(0, left + (width - visibleWidth) / 2);
      afterLayout(() => ref.current?.scrollTo({ x, animated }));
    });
  }, [selected, visibleWidth, glides]);

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setVisibleWidth(nativeEvent.layout.width);
  return { scroller: { ref, onLayout }, selectedRef };
}
