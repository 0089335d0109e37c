import type { ImperativeRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';

/** Returns to the existing tabs instead of creating new ones, so that the home tab keeps its state. */
export function goHome(router: Pick<ImperativeRouter, 'dismissTo'>): void {
  router.dismissTo(AUTH_ROUTES.tabs);
}

export type TabRouter = Pick<ImperativeRouter, 'canDismiss' | 'dismissTo' | 'navigate'>;

/**
 * Pushing a tab over another screen would create a second home tab. The first home tab would then receive requests
 * meant for the visible one.
 */
export function openTab(router: TabRouter, tab: RouteHref): void {
  if (router.canDismiss()) router.dismissTo(tab);
  else router.navigate(tab);
}

export function goBackOrHome(router: Pick<ImperativeRouter, 'canGoBack' | 'back' | 'dismissTo'>): void {
  if (router.canGoBack()) router.back();
  else goHome(router);
}

/**
 * If an event's page asked for the sign-in, that page may still be in the stack. It must not be opened a second time.
 */
export function leaveSignIn(
  router: Pick<ImperativeRouter, 'dismissTo' | 'replace'>,
  route: RouteHref | null,
): void {
  if (typeof route === 'object' && route?.pathname === '/event/[id]') router.dismissTo(route);
  else router.replace(route ?? AUTH_ROUTES.recovery);
}
