import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

type RoutedEvent = { id: string; backendEventId?: string | null };

/** Null for an event that only this device knows. */
export function getNavigableEventId(event: RoutedEvent): string | null {
  return [event.backendEventId, event.id].find((id) => isUuid(id)) ?? null;
}

/** A demo event opens under its own id, for an account that may use demo data. */
export function resolveEventRouteId(event: RoutedEvent, { allowMockIds = false } = {}): string | null {
  return getNavigableEventId(event) ?? (allowMockIds && event.id.trim() ? event.id : null);
}

/** Lets the event's page draw its picture before the event has loaded. */
export function withEventDetailHeroParams<Params extends object>(
  params: Params,
  imageUrl: string | null | undefined,
): Params & { heroImageUrl?: string } {
  const heroImageUrl = trimToNull(imageUrl);
  return heroImageUrl ? { ...params, heroImageUrl } : params;
}
