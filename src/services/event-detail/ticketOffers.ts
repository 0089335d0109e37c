/*
 * Lists the ticket offers that are stored as child events of a festival, sorted by title. A
 * missing client or a blank id gives an empty list without an error. A failed query also gives an
 * empty list, so callers need `error` to tell it from a festival without offers.
 */
import { getSupabaseSafe } from '@/core/backend/client';
import { dedupeFestivalTicketOffers, type FestivalTicketOffer } from '@/domain/event-detail/ticketOffers';

const MAX_OFFERS = 40;

export async function fetchFestivalTicketOffers(
  hubEventId: string,
): Promise<{ offers: FestivalTicketOffer[]; error?: string }> {
  const client = getSupabaseSafe();
  if (!client || !hubEventId.trim()) return { offers: [] };

  const { data, error } = await client
    .from('watch_events')
    .select('id, title, ticket_url, source_url, starts_at, discovery_entity_kind')
    .match({ parent_festival_event_id: hubEventId, discovery_entity_kind: 'ticket_offer' })
    .order('title')
    .limit(MAX_OFFERS);
  if (error) return { offers: [], error: error.message };

  // A blank title becomes 'Ticket'. Duplicates are removed after the limit, so fewer than 40
  // offers may remain even if more are stored.
  const offers = data.map((row) => ({
    id: row.id,
    title: row.title.trim() || 'Ticket',
    ticketUrl: row.ticket_url,
    sourceUrl: row.source_url,
    startsAt: row.starts_at,
  }));
  return { offers: dedupeFestivalTicketOffers(offers) };
}
