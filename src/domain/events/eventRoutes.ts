import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

type RoutedEvent = { id: string; backendEventId?: string | null };

/** Null if neither id is a UUID, as for a demo event. */
export function getNavigableEventId(event: RoutedEvent): string | null {
  return [event.backendEventId, event.id].find((id) => isUuid(id)) ?? null;
}

/** Demo events use their own id. Only accounts that may use demo data can open them. */
export function resolveEventRouteId(event: RoutedEvent, { allowMockIds = false } = {}): string | null {
  return getNavigableEventId(event) ?? (allowMockIds && event.id.trim() ? event.id : null);
}

/** Adds the event's picture to the route, so that the page can show it before the event has loaded. */
export function withEventDetailHeroParams<Params extends object>(
  params: Params,
  imageUrl: string | null | undefined,
): Params & { heroImageUrl?: string } {
  const heroImageUrl = trimToNull(imageUrl);
  return heroImageUrl ? { ...params, heroImageUrl } : params;
}
