import { router } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';

import { currentSessionOwnerId } from '@/core/session/account';
import { captureError } from '@/core/telemetry/captureError';
import { isAuthLinkScreen, type RouteSegments } from '@/domain/auth/routing/routeSegments';
import { resolveSharedGlobeDestinationFromUrl } from '@/domain/globe/sharedGlobeLinks';
import type { PlainHref } from '@/domain/shell/routeHref';
import { getLaunchUrl, subscribeToIncomingLinks } from '@/platform/links/incomingLinks';
import { consumePendingPasswordRecovery } from '@/services/auth/recovery/recoveryFlags';
import { isOnboardingEmailResumeUrl, routeAuthDeepLink } from '@/services/shell/navigation/authDeepLinks';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

const INITIAL_LINK_LIMIT_MS = 2500;

/** An auth link waits until the navigator that can open its screen is mounted. */
export function useIncomingLinks(segments: RouteSegments, isSessionRestored: boolean) {
  const [isChecked, setChecked] = useState(false);
  const [isOpenedByLink, setOpenedByLink] = useState(false);
  const [hasEmailResumeLink, setHasEmailResumeLink] = useState(false);
  const [authLinkRoute, setAuthLinkRoute] = useState<PlainHref | null>(null);
  const isOnLinkScreen = isAuthLinkScreen(segments);

  const apply = useEffectEvent((url: string) => {
    const globe = resolveSharedGlobeDestinationFromUrl(url);
    if (globe) {
      const isInApp = isChecked && currentSessionOwnerId() && useOnboardingStore.getState().onboarded;
      // If the member is already in the app, the link's own route opens the map.
      if (!isInApp)
        useHomeNavigationStore.getState().requestHomeMapScope('global', globe.city, globe.collection);
      return;
    }
    if (isOnboardingEmailResumeUrl(url)) setHasEmailResumeLink(true);
    routeAuthDeepLink({ replace: setAuthLinkRoute }, url);
  });

  useEffect(() => {
    let isListening = true;
    const finishCheck = () => setChecked(true);
    const timer = setTimeout(finishCheck, INITIAL_LINK_LIMIT_MS);
    const unsubscribe = subscribeToIncomingLinks((url) => apply(url));

    getLaunchUrl()
      .then((url) => {
        if (!isListening || !url) return;
        setOpenedByLink(true);
        apply(url);
      })
      .catch((error: unknown) =>
        captureError(error, { feature: 'auth', source: 'useOnboardingRedirect.getInitialURL' }),
      )
      .finally(finishCheck);

    return () => {
      isListening = false;
      clearTimeout(timer);
      unsubscribe();
    };
  }, []);

  const canNavigate = isChecked && isSessionRestored;
  useEffect(() => {
    if (canNavigate && authLinkRoute) router.replace(authLinkRoute);
  }, [canNavigate, authLinkRoute]);

  // Forget the link when the person leaves its screen, so that it isn't opened again.
  const [wasOnLinkScreen, setWasOnLinkScreen] = useState(isOnLinkScreen);
  if (wasOnLinkScreen !== isOnLinkScreen) {
    setWasOnLinkScreen(isOnLinkScreen);
    if (!isOnLinkScreen) setAuthLinkRoute(null);
  }

  // If a password recovery was abandoned, clear it, so that it doesn't block the redirects.
  const isFollowingAuthLink = authLinkRoute !== null || isOnLinkScreen;
  useEffect(() => {
    if (canNavigate && !isFollowingAuthLink) consumePendingPasswordRecovery();
  }, [canNavigate, isFollowingAuthLink]);

  return { isChecked, isOpenedByLink, hasEmailResumeLink, isFollowingAuthLink };
}
