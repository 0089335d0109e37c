import type { ImperativeRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';

/** Returns to the open tabs instead of opening new ones, so the home tab keeps its state. */
export function goHome(router: Pick<ImperativeRouter, 'dismissTo'>): void {
  router.dismissTo(AUTH_ROUTES.tabs);
}

/**
 * Pushing a tab over another screen would create a second home tab. The first home tab would then receive requests
 * meant for the visible one.
 */
export function openTab(
  router: Pick<ImperativeRouter, 'canDismiss' | 'dismissTo' | 'navigate'>,
  tab: RouteHref,
): void {
  if (router.canDismiss()) router.dismissTo(tab);
  else router.navigate(tab);
}

export function goBackOrHome(router: Pick<ImperativeRouter, 'canGoBack' | 'back' | 'dismissTo'>): void {
  if (router.canGoBack()) router.back();
  else goHome(router);
}

/** The event that asked for the sign-in may still be open underneath, and must not open twice. */
export function leaveSignIn(
  router: Pick<ImperativeRouter, 'dismissTo' | 'replace'>,
  route: RouteHref | null,
): void {
  if (typeof route === 'object' && route?.pathname === '/event/[id]') router.dismissTo(route);
  else router.replace(route ?? AUTH_ROUTES.recovery);
}
