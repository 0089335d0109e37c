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

/** Which of the offered views is current, and which are mounted. A view that was opened once keeps its state. */
export function useViewToggle(offeredViews: readonly HomeView[], initialView: HomeView) {
  // Opening on the requested view spares mounting the default one first.
  const [chosenView, setView] = useState(() => useHomeNavigationStore.getState().pendingView ?? initialView);
  const currentView = offeredViews.includes(chosenView) ? chosenView : HOME_SURFACE_DEFAULT_VIEW;

  const [mountedViews, setMountedViews] = useState<ReadonlySet<HomeView>>(new Set([currentView]));
  const mount = useCallback((view: HomeView) => setMountedViews((views) => new Set(views).add(view)), []);
  if (!mountedViews.has(currentView)) mount(currentView);

  useEffect(() => {
    function takeRequest() {
      const view = useHomeNavigationStore.getState().consumePendingView();
      if (view) setView(view);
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

  return { currentView, mountedViews, setView };
}
