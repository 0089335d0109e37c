import { invalidateOnEventPublish } from '@/core/cache/invalidation';
import { invalidateBackendWatchEventIdCache } from '@/services/events/backendEventIds';
import { emitContentEventPublished } from '@/services/social/contentEvents';

import { invalidatePromotableContent } from './promotableContent';

export function announceEventChange(eventId: string, cityKey: string | null): void {
  invalidateBackendWatchEventIdCache(eventId);
  invalidatePromotableContent();
  invalidateOnEventPublish(cityKey);
  emitContentEventPublished({ eventId, cityKey });
}
