import { useCallback, useEffect, useRef } from 'react';
import type { FlatList, LayoutChangeEvent } from 'react-native';

import type { FeedRow } from '@/domain/home/feed/feedRows';

import { useHomeFilter } from '../homeFilterContext';
import type { EventsFeedView } from './useEventsFeedView';

/**
 * Another city or other filters are another list, which starts afresh. Results, and the reason why there are
 * none, start under the welcome: on a small screen it would hide them.
 */
export function useFeedStart({ listKey, isNarrowed, status }: EventsFeedView) {
  const { searchQuery } = useHomeFilter();
  const listRef = useRef<FlatList<FeedRow>>(null);
  const welcomeHeight = useRef(0);
  // A search has already taken the welcome's place.
  const skipsWelcome = !searchQuery.trim() && (isNarrowed || status === 'error' || status === 'empty');

  useEffect(() => {
    listRef.current?.scrollToOffset({ offset: skipsWelcome ? welcomeHeight.current : 0, animated: false });
  }, [listKey, skipsWelcome]);

  const onWelcomeLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    welcomeHeight.current = nativeEvent.layout.height;
  }, []);

  return { listRef, onWelcomeLayout };
}
