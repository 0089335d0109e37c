import { readString } from '@/core/values/read';

import type { NotificationItem } from './notificationItem';

export const INTELLIGENCE_SUGGESTION_ID_PREFIX = 'intel_suggestion:';

/** A quiet tip that the device made. It is read from the start, and never counts. */
export function isIntelligenceSuggestionItem({ id, metadata }: NotificationItem): boolean {
  return (
    id.startsWith(INTELLIGENCE_SUGGESTION_ID_PREFIX) ||
    metadata?.pipeline_type === 'notification_intelligence'
  );
}

export function readIntelligenceNotificationKey({ metadata }: NotificationItem): string | null {
  return readString(metadata?.notification_key) || null;
}
