import type { ImperativeRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';

/** From a screen above the tabs. It returns to them where they are open, so that home keeps its state. */
export function goHome(router: Pick<ImperativeRouter, 'dismissTo'>): void {
  router.dismissTo(AUTH_ROUTES.tabs);
}

/** From anywhere. Pushed over another screen, a tab would bring a second home, and the first would take what home is asked for. */
export function openTab(
  router: Pick<ImperativeRouter, 'canDismiss' | 'dismissTo' | 'navigate'>,
  tab: RouteHref,
): void {
  if (router.canDismiss()) router.dismissTo(tab);
  else router.navigate(tab);
}

/** A screen that a link or a reload opened may have nothing under it. */
export function goBackOrHome(router: Pick<ImperativeRouter, 'canGoBack' | 'back' | 'dismissTo'>): void {
  if (router.canGoBack()) router.back();
  else goHome(router);
}

/** From a finished sign-in. The event that asked for it may still be open underneath, and is not opened twice. */
export function leaveSignIn(
  router: Pick<ImperativeRouter, 'dismissTo' | 'replace'>,
  route: RouteHref | null,
): void {
  if (typeof route === 'object' && route?.pathname === '/event/[id]') router.dismissTo(route);
  else router.replace(route ?? AUTH_ROUTES.recovery);
}
