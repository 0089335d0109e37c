import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatList, LayoutChangeEvent } from 'react-native';

import { afterLayout } from '@design/layout/afterLayout';

import type { FeedListRow } from '@/domain/home/feed/feedRows';

import { useHomeFilter } from '../homeFilterContext';
import type { EventsFeedView } from './useEventsFeedView';

/**
 * Scrolls the feed to its start. For filtered results, errors and an empty list, the start is below the welcome section,
 * because that section can fill a small screen.
 */
export function useFeedStart({ listKey, isNarrowed, status }: EventsFeedView) {
  const { searchQuery } = useHomeFilter();
  const listRef = useRef<FlatList<FeedListRow>>(null);
  const [listHeight, setListHeight] = useState(0);
  const [welcomeHeight, setWelcomeHeight] = useState(0);
  // During a search, the welcome section isn't shown.
  const skipsWelcome = !searchQuery.trim() && (isNarrowed || status === 'error' || status === 'empty');

  const goToStart = useEffectEvent(() => {
    const offset = skipsWelcome ? welcomeHeight : 0;
    afterLayout(() => listRef.current?.scrollToOffset({ offset, animated: false }));
  });

  const isMade = useRef(false);
  useEffect(() => {
    // A new list is already at its start. Scrolling it would make the browser lay it out before its events have loaded.
    if (isMade.current) goToStart();
    isMade.current = true;
  }, [listKey, skipsWelcome]);

  const onListLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    setListHeight(nativeEvent.layout.height);
  }, []);
  const onWelcomeLayout = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    setWelcomeHeight(nativeEvent.layout.height);
  }, []);

  // Make the list tall enough to scroll the whole welcome section out of view.
  const minHeight = skipsWelcome ? listHeight + welcomeHeight : undefined;
  return { listRef, minHeight, onListLayout, onWelcomeLayout };
}
