import { getSupabaseSafe } from '@/core/backend/client';

/** Whether content linked to the event is visible only to its guests. Rejects if the backend doesn't respond. */
export async function fetchIsForGuestsOnly(eventId: string): Promise<boolean> {
  const request = getSupabaseSafe()?.from('watch_events').select('visibility').eq('id', eventId);
  const answer = await request?.maybeSingle().throwOnError();
  return (answer?.data?.visibility ?? 'public') !== 'public';
}
