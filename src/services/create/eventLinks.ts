import { getSupabaseSafe } from '@/core/backend/client';
import type { MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { readOneOf, readRecord } from '@/core/values/read';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';

import { logCreatePublishDev } from './createPublishLog';

const LINK_STATUSES = [
  'linked',
  'no_claimed_entity',
  'multiple_claimed_entities',
  'ownership_review_required',
  'unavailable',
] as const;
export type ProfessionalEntityLinkStatus = (typeof LINK_STATUSES)[number];

/** Credits the event to the organizer or promoter profile that the member runs. If they run several, does nothing. */
export async function syncPublishedEventProfessionalEntityLink(
  { client }: MemberOperation,
  eventId: string,
): Promise<ProfessionalEntityLinkStatus> {
  const { data, error } = await withTransientRetry(() =>
    client.rpc('link_published_event_to_my_professional_entity', { p_event_id: eventId }),
  );
  if (error) logCreatePublishDev('professional_entity_link_status_failed', eventId, error);
  return readOneOf(readRecord(data).status, LINK_STATUSES) ?? 'unavailable';
}

/** Returns false if the series name is refused. The event then stays in its previous series, if any. */
export async function linkEventToSeries(
  eventId: string,
  seriesName: string,
  cityName: string | null,
): Promise<boolean> {
  const name = seriesName.trim();
  const client = getSupabaseSafe();
  if (!client || !name) return true;
  const { error } = await withTransientRetry(() =>
    client.rpc('link_event_to_series', {
      p_event_id: eventId,
      p_series_name: name,
      p_city_name: cityName ?? undefined,
    }),
  );
  return !findRefusal(NAME_REFUSALS, error);
}
