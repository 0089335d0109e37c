import { getSupabaseSafe } from '@/core/backend/client';

/** Null if the event is gone, or the member may no longer open it. */
export async function fetchIsForGuestsOnly(eventId: string): Promise<boolean | null> {
  const request = getSupabaseSafe()?.from('watch_events').select('visibility').eq('id', eventId);
  const answer = await request?.maybeSingle().throwOnError();
  return answer?.data ? answer.data.visibility !== 'public' : null;
}
