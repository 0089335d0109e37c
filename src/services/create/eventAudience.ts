import { getSupabaseSafe } from '@/core/backend/client';

export async function fetchIsForGuestsOnly(eventId: string): Promise<boolean> {
  const request = getSupabaseSafe()?.from('watch_events').select('visibility').eq('id', eventId);
  const answer = await request?.maybeSingle().throwOnError();
  return (answer?.data?.visibility ?? 'public') !== 'public';
}
