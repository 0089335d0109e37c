import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type LayoutRectangle,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';

import { afterLayout } from '@design/layout/afterLayout';

export type FullScreenPagerHandle = { show: (index: number) => void };

interface FullScreenPagerProps {
  ref?: Ref<FullScreenPagerHandle>;
  count: number;
  initialIndex: number;
  horizontal?: boolean;
  onIndexChange: (index: number) => void;
  renderPage: (index: number) => ReactNode;
}

export function FullScreenPager(props: FullScreenPagerProps) {
  const [size, setSize] = useState<LayoutRectangle>();
  return (
    <View
      style={styles.frame}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      testID="full-screen-pager"
    >
      {size && <Pages {...props} size={size} />}
    </View>
  );
}

function Pages({
  ref,
  count,
  initialIndex,
  horizontal = false,
  onIndexChange,
  renderPage,
  size: { width, height },
}: FullScreenPagerProps & { size: LayoutRectangle }) {
  const scroller = useRef<ScrollView>(null);
  const shownIndex = useRef(initialIndex);
  const offsetOf = (index: number) => (horizontal ? { x: index * width, y: 0 } : { x: 0, y: index * height });
  const [initialOffset] = useState(() => offsetOf(initialIndex));

  useImperativeHandle(ref, () => ({
    show: (index) => scroller.current?.scrollTo({ ...offsetOf(index), animated: true }),
  }));

  function follow({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) {
    const index = Math.round(horizontal ? contentOffset.x / width : contentOffset.y / height);
    if (index === shownIndex.current || index < 0 || index >= count) return;
    shownIndex.current = index;
    onIndexChange(index);
  }

  return (
    <ScrollView
      ref={scroller}
      horizontal={horizontal}
      pagingEnabled
      directionalLockEnabled
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      contentOffset={initialOffset}
      onScroll={follow}
      // Scroll to the shown page again: browsers ignore `contentOffset`, and turning the phone moves every
      // page.
      onContentSizeChange={() => {
        // Read the page now. The new layout can scroll to another one.
        const offset = offsetOf(shownIndex.current);
        afterLayout(() => scroller.current?.scrollTo({ ...offset, animated: false }));
      }}
    >
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={{ width, height }}>
          {renderPage(index)}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });
