/*
 * Saves a click on an event without making the caller wait. Nothing is sent if there is no client
 * or the event id is malformed. Failures of the insert go to telemetry and not to the caller.
 */
import { getSupabaseSafe } from '@/core/backend/client';
import { captureError } from '@/core/telemetry/captureError';
import { isUuid } from '@/core/text/uuid';

interface EventClick {
  eventId: string;
  userId?: string | null;
  clickType: string;
  source?: string;
}

export function recordEventClickAsync({
  eventId,
  userId,
  clickType,
  source = 'event_detail',
}: EventClick): void {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId)) return;

  const report = (error: unknown) =>
    captureError(error instanceof Error ? error : new Error('event_click_failed'), {
      feature: 'event_clicks',
      source: 'eventClickService.recordEventClickAsync',
      entityId: eventId,
    });
  // The request is sent only once `then` is called, so this call must stay. A database error
  // arrives in the first handler, a rejected promise in the second.
  client
    .from('event_clicks')
    .insert({ event_id: eventId, user_id: isUuid(userId) ? userId : null, click_type: clickType, source })
    .then(({ error }) => error && report(new Error(error.message)), report);
}
