import { router, useSegments } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { captureMessage } from '@/core/telemetry/captureError';
import {
  isNeutralStartupIndex,
  isOnboardingSegment,
  shouldHoldStartupReveal,
} from '@/domain/auth/routing/routeSegments';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { createStartupRedirectGuard, evaluateStartupRedirect } from '@/domain/shell/redirectGuard';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { logBootMarker } from '@/services/shell/startup/bootMarkers';
import { hideSplashScreen } from '@/services/shell/startup/splash';

import { useOnboardingRedirect } from './useOnboardingRedirect';
import { useReturnTarget } from './useReturnTarget';

const TABS = ['(tabs)'];

export function useStartupNavigation(loadedAt: number) {
  const routerSegments = useSegments();
  const [hasOnboarding, setHasOnboarding] = useState(true);
  // The router reports the tabs only after home has rendered. Until then, use the segments of the tabs.
  const isOnTabs = !hasOnboarding && isNeutralStartupIndex(routerSegments);
  const segments = isOnTabs ? TABS : routerSegments;
  const [retries, setRetries] = useState(0);
  const redirect = useOnboardingRedirect(segments, retries);
  useReturnTarget(segments, redirect);
  const { isReady, href, mayEnterApp, isOpenedByLink } = redirect;
  const position = segments.join('/');

  // The router starts in the onboarding group, which members don't need. Removing the group makes the stack start on
  // the tabs, so that no onboarding screen is rendered first. On a phone, the router has no position at first. It is
  // then about to open onboarding, unless a link opened the app.
  const isAtEntrance = position
    ? isOnboardingSegment(segments) && isNeutralStartupIndex(segments)
    : !isOpenedByLink;
  const skipsOnboarding = isAtEntrance && href === AUTH_ROUTES.tabs;
  // Also remove onboarding after a sign-in. Otherwise, Android's Back button would return to it instead of leaving the
  // app.
  const hasLeftOnboarding = mayEnterApp && segments[0] === TABS[0];
  if (hasOnboarding ? skipsOnboarding || hasLeftOnboarding : !mayEnterApp) setHasOnboarding(!hasOnboarding);

  const guard = useRef(createStartupRedirectGuard());
  const [isLooping, setLooping] = useState(false);
  useEffect(() => {
    // A phone's router has no position until its first navigator is mounted. A redirect before that would replace the
    // page of the link that started the app.
    if (!href || !position || isLooping || skipsOnboarding) return;
    const { allow, next } = evaluateStartupRedirect(guard.current, Date.now());
    guard.current = next;

    if (!allow) {
      const context = { feature: 'app', source: 'RootLayoutNav.redirectGuard', route: position };
      captureMessage(`redirect_loop ${href}`, 'UNKNOWN_RUNTIME_ERROR', context);
      setLooping(true);
    } else if (href === AUTH_ROUTES.tabs) goHome(router);
    else router.replace(href);
  }, [href, position, isLooping, skipsOnboarding]);

  const isAtStart = shouldHoldStartupReveal(isReady, segments);
  const [isRevealed, setRevealed] = useState(false);
  if (!isRevealed && !isAtStart && !href) setRevealed(true);

  useEffect(() => logBootMarker('[BOOT 04] Navigation host mounted'), []);
  useEffect(() => {
    if (isReady) logBootMarker('[BOOT 05] Session restored', { elapsedMs: Date.now() - loadedAt });
  }, [isReady, loadedAt]);
  useEffect(() => {
    if (!isRevealed) return;
    logBootMarker('[BOOT 06] First route settled', { elapsedMs: Date.now() - loadedAt });
    void hideSplashScreen('firstRoute');
  }, [isRevealed, loadedAt]);

  function retry() {
    logBootMarker('[BOOT 07] Start-up tried again');
    guard.current = createStartupRedirectGuard();
    setLooping(false);
    setRetries(retries + 1);
  }

  return {
    segments,
    isReady,
    mayEnterApp,
    hasOnboarding,
    isCovered: !isRevealed || isAtStart || isLooping,
    isLooping,
    retry,
  };
}
