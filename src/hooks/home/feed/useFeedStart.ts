import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatList, LayoutChangeEvent } from 'react-native';

import type { FeedListRow } from '@/domain/home/feed/feedRows';

import { useHomeFilter } from '../homeFilterContext';
import type { EventsFeedView } from './useEventsFeedView';

/**
 * Another city or other filters are another list, which starts afresh. Results, and the reason why there are
 * none, start under the welcome: on a small screen it would hide them.
 */
export function useFeedStart({ listKey, isNarrowed, status }: EventsFeedView) {
  const { searchQuery } = useHomeFilter();
  const listRef = useRef<FlatList<FeedListRow>>(null);
  const [listHeight, setListHeight] = useState(0);
  const [welcomeHeight, setWelcomeHeight] = useState(0);
  // A search has already taken the welcome's place.
  const skipsWelcome = !searchQuery.trim() && (isNarrowed || status === 'error' || status === 'empty');

  const goToStart = useEffectEvent(() =>
    listRef.current?.scrollToOffset({ offset: skipsWelcome ? welcomeHeight : 0, animated: false }),
  );

  const isMade = useRef(false);
  useEffect(() => {
    // A new list stands there already, and a scroll would have the browser lay it out before its events have come.
    if (isMade.current) goToStart();
    isMade.current = true;
  }, [listKey, skipsWelcome]);

  const onListLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    setListHeight(nativeEvent.layout.height);
  }, []);
  const onWelcomeLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    setWelcomeHeight(nativeEvent.layout.height);
  }, []);

  // A shorter list could be scrolled by a part of the welcome only, and would cut it in two.
  const minHeight = skipsWelcome ? listHeight + welcomeHeight : undefined;
  return { listRef, minHeight, onListLayout, onWelcomeLayout };
}
