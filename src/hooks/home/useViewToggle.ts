import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { HOME_SURFACE_DEFAULT_VIEW, type HomeView } from '@/domain/home/homeViews';
import { subscribeToAppState } from '@/platform/app/appState';
import {
  HOME_TAB_WARM_MOUNT_DELAY_MS,
  markHomeTabActivated,
  markHomeTabAppActive,
  markHomeTabScreenFocused,
  runAfterEventsReady,
} from '@/services/home/homeTabTiming';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

function markFocus() {
  markHomeTabScreenFocused(true);
  return () => markHomeTabScreenFocused(false);
}

/** A view stays mounted after it was opened, so it keeps its state. */
export function useViewToggle(offeredViews: readonly HomeView[], initialView: HomeView) {
  // A request for Matchday opens it even if the member has turned off its tab.
  const [isSentToMatchday, setSentToMatchday] = useState(
    () => useHomeNavigationStore.getState().pendingView === 'world_cup',
  );
  // Open the requested view directly, to avoid mounting the default view first.
  const [chosenView, setView] = useState(() => useHomeNavigationStore.getState().pendingView ?? initialView);
  const addsMatchday = isSentToMatchday && chosenView === 'world_cup' && !offeredViews.includes('world_cup');
  const views: readonly HomeView[] = addsMatchday ? [...offeredViews, 'world_cup'] : offeredViews;
  const currentView = views.includes(chosenView) ? chosenView : HOME_SURFACE_DEFAULT_VIEW;

  const [mountedViews, setMountedViews] = useState<ReadonlySet<HomeView>>(new Set([currentView]));
  const mount = useCallback((view: HomeView) => setMountedViews((views) => new Set(views).add(view)), []);
  if (!mountedViews.has(currentView)) mount(currentView);

  // Counts the requests for a view, because `useExpandableSearch` closes the open search for each of them.
  const [viewRequests, setViewRequests] = useState(0);
  useEffect(() => {
    function takeRequest() {
      const { pendingSearchOpen, consumePendingView } = useHomeNavigationStore.getState();
      const view = consumePendingView();
      if (!view) return;
      setView(view);
      setSentToMatchday(view === 'world_cup');
      if (!pendingSearchOpen) setViewRequests((count) => count + 1);
    }
    takeRequest();
    return useHomeNavigationStore.subscribe(takeRequest);
  }, []);

  const isFollowingMounted = mountedViews.has('following');
  useEffect(() => {
    if (!isFollowingMounted)
      return runAfterEventsReady(HOME_TAB_WARM_MOUNT_DELAY_MS, () => mount('following'));
  }, [isFollowingMounted, mount]);

  useFocusEffect(markFocus);
  useEffect(() => subscribeToAppState((state) => markHomeTabAppActive(state === 'active')), []);
  useEffect(() => markHomeTabActivated(currentView), [currentView]);

  return { views, currentView, mountedViews, viewRequests, setView };
}
