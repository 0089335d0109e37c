import { trimToUndefined } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';
import { parseHospitalityEventRouteId } from '@/domain/hospitality/listingRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';
import { compactRouteParams, type RouteParams } from '@/domain/shell/routeParams';

export type PushRouter = { push: (href: RouteHref) => void };

export const ROUTE_TRANSITION_STALE_MS = 3000;
export const CREATOR_STUDIO_ROUTE_KEY = 'creator-studio:manage';

export const eventDetailRouteKey = (id: string) => `event:${id}`;
export const hospitalityEventRouteKey = (id: string) => `hospitality-event:${id}`;
export const matchRouteKey = (id: string) => `match:${id}`;
export const hostStudioRouteKey = (id: string) => `creator-studio:${id}`;
export const eventEditorRouteKey = (id: string) => `edit-event:${id}`;
export const curatedListRouteKey = (id: string) => `curated-list:${id}`;
export const majorSportsRouteKey = (id: string) => `major-sports:${id}`;

const pushStartTimes = new Map<string, number>();

export function isRouteTransitionPending(key: string): boolean {
  const elapsed = Date.now() - (pushStartTimes.get(key) ?? -Infinity);
  const isPending = elapsed >= 0 && elapsed < ROUTE_TRANSITION_STALE_MS;
  if (!isPending) pushStartTimes.delete(key);
  return isPending;
}

export function completeRouteTransition(key: string): void {
  pushStartTimes.delete(key);
}

/** Ignores the second tap of a double tap, which arrives before the first push has taken effect. */
export function pushRouteOnce(router: PushRouter, href: RouteHref, key: string): boolean {
  if (isRouteTransitionPending(key)) return false;

  pushStartTimes.set(key, Date.now());
  try {
    router.push(href);
  } catch (error) {
    completeRouteTransition(key);
    throw error;
  }
  return true;
}

function pickListPlace(params: RouteParams) {
  const { locality, borough, neighborhood, region } = compactRouteParams(params);
  if (neighborhood && locality) return compactRouteParams({ locality, neighborhood, region });
  return neighborhood && borough ? { borough, neighborhood } : {};
}

type DetailRoute = {
  keyOf: (id: string) => string;
  pickParams: (params: Record<string, string | undefined>) => Record<string, string | undefined>;
};

const DETAIL_ROUTES = {
  '/event/[id]': { keyOf: eventDetailRouteKey, pickParams: compactRouteParams },
  '/match/[id]': { keyOf: matchRouteKey, pickParams: () => ({}) },
  '/hospitality-event/[id]': { keyOf: hospitalityEventRouteKey, pickParams: (params) => params },
  '/create/event-studio/[id]': { keyOf: hostStudioRouteKey, pickParams: () => ({}) },
  '/curated-list/[id]': { keyOf: curatedListRouteKey, pickParams: pickListPlace },
} satisfies Record<string, DetailRoute>;

export function pushHrefOnce(router: PushRouter, href: RouteHref): boolean {
  const { pathname, params } = typeof href === 'string' ? { pathname: href, params: {} } : href;
  if (!isKeyOf(DETAIL_ROUTES, pathname)) {
    router.push(href);
    return true;
  }

  const id = trimToUndefined(params.id);
  if (!id) return false;
  const detail = DETAIL_ROUTES[pathname];
  return pushRouteOnce(router, { pathname, params: { ...detail.pickParams(params), id } }, detail.keyOf(id));
}

/** Hospitality listings appear among events but have their own page. */
export function pushEventDetailOnce(
  router: PushRouter,
  { id, ...params }: RouteParams & { id: string },
): boolean {
  const listingId = parseHospitalityEventRouteId(id);
  if (listingId)
    return pushHrefOnce(router, { pathname: '/hospitality-event/[id]', params: { id: listingId } });
  return pushHrefOnce(router, { pathname: '/event/[id]', params: { id, ...compactRouteParams(params) } });
}

export function pushEventEditorOnce(router: PushRouter, eventId: string): boolean {
  return pushRouteOnce(
    router,
    { pathname: '/create/edit/[eventId]', params: { eventId } },
    eventEditorRouteKey(eventId),
  );
}

export function pushCreatorStudioOnce(navigate: () => void): boolean {
  return pushRouteOnce({ push: () => navigate() }, '/create/manage', CREATOR_STUDIO_ROUTE_KEY);
}
