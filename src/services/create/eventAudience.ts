import { getSupabaseSafe } from '@/core/backend/client';

/** Whether only its guests see what is tied to an event. Rejects without an answer. */
export async function fetchIsForGuestsOnly(eventId: string): Promise<boolean> {
  const request = getSupabaseSafe()?.from('watch_events').select('visibility').eq('id', eventId);
  const answer = await request?.maybeSingle().throwOnError();
  return (answer?.data?.visibility ?? 'public') !== 'public';
}
