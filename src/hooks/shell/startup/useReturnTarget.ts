import { router, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useRef } from 'react';

import {
  isAuthRouteSegment,
  isOnboardingSegment,
  type RouteSegments,
} from '@/domain/auth/routing/routeSegments';
import { mayHaveOtherTabs } from '@/platform/app/otherTabs';
import {
  forgetReturnTarget,
  rememberReturnTarget,
  takeReturnTarget,
} from '@/services/shell/navigation/returnTarget';
import { resumeDelayedAction } from '@/stores/auth/resumePendingAction';
import { useSignInProgress } from '@/stores/auth/signInProgress';

import type { OnboardingRedirect } from './useOnboardingRedirect';

/**
 * After people sign in, returns them to the link that they had opened. If they signed in because of a button, returns
 * them to the screen with that button.
 */
export function useReturnTarget(segments: RouteSegments, redirect: OnboardingRedirect): void {
  const { href, isReady, isSignedIn, mayEnterApp } = redirect;
  const address = useUnstableGlobalHref();
  const isEntrance = isAuthRouteSegment(segments) || isOnboardingSegment(segments);
  const isTurnedAway = href !== null && !isSignedIn && !isEntrance && segments[0] !== '+not-found';

  // Don't remember the screen from which a member signed out, because somebody else may sign in next.
  const memberAddress = useRef<string>(null);
  useEffect(() => {
    if (isSignedIn) memberAddress.current = address;
    else if (isTurnedAway && address !== memberAddress.current && !address.startsWith('/onboarding'))
      void rememberReturnTarget(address);
  }, [address, isSignedIn, isTurnedAway]);

  const guestAddress = useRef<string>(null);
  const wasAsked = useRef(false);
  const isAsked = segments[1] === 'action-prompt';
  useEffect(() => {
    if (isSignedIn) return;
    if (isAsked && guestAddress.current) {
      wasAsked.current = true;
      void rememberReturnTarget(guestAddress.current);
    } else if (!isEntrance) {
      guestAddress.current = address;
      // The guest left the prompt without signing in.
      if (wasAsked.current) void forgetReturnTarget();
      wasAsked.current = false;
    }
  }, [address, isAsked, isEntrance, isSignedIn]);

  /** How many sign-ins had ended in this tab when it was last signed out. Null if the app started signed in. */
  const earlierSignIns = useRef<number>(null);
  useEffect(() => {
    if (isReady && !isSignedIn) earlierSignIns.current = useSignInProgress.getState().ended;
  }, [isReady, isSignedIn]);

  const hasArrived = isSignedIn && mayEnterApp && segments[0] === '(tabs)';
  useEffect(() => {
    // A sign-in signs in all tabs of a browser. Only the tab in which the member signed in may open the link. In another
    // tab, no sign-in has started since it was last signed out.
    const isFromOtherTab =
      mayHaveOtherTabs() && useSignInProgress.getState().started === earlierSignIns.current;
    if (!hasArrived || isFromOtherTab) return;
    void resumeDelayedAction()
      .then(takeReturnTarget)
      .then((target) => target && router.navigate(target));
  }, [hasArrived]);
}
