import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';
import { fetchPartnerEvents, PartnerFailure } from './partner.ts';

type Env = Record<string, string | undefined>;

type DueSync = { sync_id: string; organizer_id: string; token: string };

/** The organizers' tokens are sent only to the ticketing partner. */
export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ error: 'forbidden' }, { status: 403 });

  const client = openServiceClient(env);
  const { data: due }: { data: DueSync[] } = await client.rpc('claim_ticketing_syncs').throwOnError();
  let kept = 0;
  for (const { sync_id: p_sync_id, organizer_id: organizerId, token } of due) {
    try {
      const p_events = await fetchPartnerEvents(env, { organizerId, token });
      const { data } = await client.rpc('keep_ticketing_events', { p_sync_id, p_events }).throwOnError();
      kept += Number(data);
    } catch (cause) {
      // Don't log the cause itself, because it might contain the request.
      const p_code = cause instanceof PartnerFailure ? cause.code : 'answer_unreadable';
      console.error(`A ticketing sync failed: ${p_code}.`);
      await client.rpc('fail_ticketing_sync', { p_sync_id, p_code }).throwOnError();
    }
  }
  return Response.json({ synced: due.length, kept });
}
