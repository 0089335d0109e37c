/*
 * Finds the event behind a pasted link and reports the outcome as a status, also when a query
 * fails. A link with a shared event id is looked up by that id alone; other links are compared, in
 * their variants, with the columns that hold external links. The rows are merged by event id, and
 * one distinct event makes a match. A matched event can still be closed to lists, which its
 * closedBy tells.
 */
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { uniqueBy } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';
import { listLinkVariants, readSharedEventId } from '@/domain/curated/curatorLinks';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { DEFAULT_SHARE_BASE_URL, SHARE_BASE_URL } from '@/domain/share/shareUrls';

export type CuratorEventCandidate = {
  id: string;
  title: string;
  startTime: string;
  venueName: string | null;
  /** The reason why the event can't be added to a list now. Null if it can. */
  closedBy: 'ended' | 'cancelled' | 'postponed' | null;
};

export type CuratorEventLinkMatch = { url: string } & (
  | { status: 'matched'; event: CuratorEventCandidate }
  | { status: 'ambiguous' | 'not_found' | 'invalid' | 'unavailable' }
);

/**
 * The columns that can contain an event's external links: the page that it was imported from, the host's link, and the
 * ticket page.
 */
const LINK_COLUMNS = ['source_url', 'source_payload->>eventLink', 'ticket_url'] as const;
const CLOSED_LIFECYCLES = ['ended', 'cancelled', 'postponed'] as const;

/**
 * Reads at most three rows, since the caller only tells none, one and several events apart. A
 * failed query throws, so that the caller reports unavailable and not not_found.
 */
async function findByColumn(
  client: BackendClient,
  column: 'id' | (typeof LINK_COLUMNS)[number],
  values: string[],
): Promise<CuratorEventCandidate[]> {
  const { data } = await client
    .from('public_event_cards')
    .select('id, title, starts_at, effective_ends_at, status, venue_name')
    .in(column, values)
    .limit(3)
    .throwOnError();
  return data.flatMap((row) => {
    const title = row.title?.trim();
    if (!row.id || !title) return [];
    const startTime = row.starts_at ?? '';
    const lifecycle = resolveEventLifecycle({
      startTime,
      endTime: row.effective_ends_at,
      status: row.status,
    });
    // Any other lifecycle gives null, which means that the event can be added.
    const closedBy = isOneOf(lifecycle, CLOSED_LIFECYCLES) ? lifecycle : null;
    return [{ id: row.id, title, startTime, venueName: row.venue_name, closedBy }];
  });
}

export async function matchCuratorEventLink(link: string): Promise<CuratorEventLinkMatch> {
  const url = link.trim();
  const variants = listLinkVariants(url);
  if (variants.length === 0) return { url, status: 'invalid' };
  const client = getSupabaseSafe();
  if (!client) return { url, status: 'unavailable' };

  try {
    const sharedId = readSharedEventId(url, [SHARE_BASE_URL, DEFAULT_SHARE_BASE_URL]);
    const found = sharedId
      ? await findByColumn(client, 'id', [sharedId])
      : (await Promise.all(LINK_COLUMNS.map((column) => findByColumn(client, column, variants)))).flat();
    // One event can turn up through several columns, so distinct ids are counted: rows A, A leave
    // one match, while A, A, B leave two events and are ambiguous.
    const [event, ...others] = uniqueBy(found, ({ id }) => id);
    if (!event) return { url, status: 'not_found' };
    return others.length > 0 ? { url, status: 'ambiguous' } : { url, status: 'matched', event };
  } catch {
    return { url, status: 'unavailable' };
  }
}
