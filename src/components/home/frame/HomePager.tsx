import { useEffect, useRef } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View } from 'react-native';

import { afterLayout } from '@design/layout/afterLayout';
import { useResponsive } from '@design/layout/useResponsive';

import { resolveHomeScrollCompletion } from '@/domain/home/homeViews';

import type { HomePagerProps } from './homePagerProps';

export function HomePager({ views, currentView, onSwipe, renderView }: HomePagerProps) {
  const { width } = useResponsive();
  const scroller = useRef<ScrollView>(null);
  const requestedIndex = useRef<number>(null);
  const selectedIndex = views.indexOf(currentView);

  useEffect(() => {
    requestedIndex.current = selectedIndex;
    afterLayout(() => scroller.current?.scrollTo({ x: selectedIndex * width, animated: false }));
  }, [selectedIndex, width]);

  function settle({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const settledIndex = Math.round(nativeEvent.contentOffset.x / width);
    const pages = { pendingProgrammaticIndex: requestedIndex.current, settledIndex, selectedIndex };
    requestedIndex.current = null;
    const view = views[settledIndex];
    if (view && resolveHomeScrollCompletion(pages) === 'user_change') onSwipe(view);
  }

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      scrollsToTop={false}
      // On the map, a sideways drag moves the map instead.
      scrollEnabled={currentView !== 'map'}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentOffset={{ x: selectedIndex * width, y: 0 }}
      onMomentumScrollEnd={settle}
    >
      {views.map((view) => (
        <View key={view} aria-hidden={view !== currentView} style={{ width }} testID={`home-page-${view}`}>
          {renderView(view)}
        </View>
      ))}
    </ScrollView>
  );
}
