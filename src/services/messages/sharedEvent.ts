import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { parseInstant } from '@/core/time/instants';
import { toZonedIso } from '@/core/time/zones';
import { type EventLifecycle, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';

export interface SharedEventNow {
  title: string;
  venue?: string;
  /** In the venue's time zone. */
  startsAt?: string;
  lifecycle: EventLifecycle;
}

/** Null if the member can't open the event. */
export async function fetchSharedEvent(eventId: string): Promise<BackendResult<SharedEventNow | null>> {
  const read = beginRead({ feature: 'messages', action: 'fetchSharedEvent' });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const { data, error } = await client
    .from('watch_events')
    .select('title, venue_name, starts_at, effective_ends_at, status, is_festival_hub, timezone, city_key')
    .eq('id', eventId)
    .maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error);
  if (!data) return createBackendSuccess(null);

  const { starts_at: startTime, effective_ends_at: endTime, status, is_festival_hub: isFestivalHub } = data;
  const start = parseInstant(startTime);
  const timeZone = resolveEventTimeZone({ timeZone: data.timezone, cityKey: data.city_key });
  return createBackendSuccess({
    title: data.title,
    venue: data.venue_name ?? undefined,
    startsAt: start === null ? undefined : toZonedIso(start, timeZone),
    lifecycle: resolveEventLifecycle({ startTime, endTime, status, isFestivalHub }),
  });
}
