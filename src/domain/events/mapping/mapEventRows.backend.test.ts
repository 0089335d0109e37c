import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { buildEventRow, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { getWatchEventPublicFilterRejectReason } from '../access/publicDiscoveryFilter';
import { mapPublicWatchEventRowsToEventsWithStats } from './mapEventRows';

const backend = setUpTestBackend();

async function insertEvent(columns: Record<string, unknown>) {
  const row = buildEventRow({ id: crypto.randomUUID(), ...columns });
  const names = Object.keys(row).join(', ');
  await backend.sql(
    `insert into watch_events (${names}) select ${names} from jsonb_populate_record(null::watch_events, $1)`,
    [row],
  );
  return row.id;
}

test('valid rows of a page become events, and each other row has a reason for its rejection', async () => {
  const original = await insertEvent({ title: 'Good' });
  await insertEvent({ title: 'Swapped', lat: -73.99, lng: 40.73 });
  await insertEvent({ title: 'See Details' });
  await insertEvent({ title: 'Draft', status: 'draft' });
  await insertEvent({ title: 'Private', visibility: 'private' });
  await insertEvent({ title: 'Duplicate', duplicate_of_event_id: original });
  await insertEvent({ title: 'Pass', discovery_entity_kind: 'ticket_offer' });

  // Read with the service role, which also sees the rows that the access rules hide.
  const { data: rows } = await backend
    .service()
    .from('watch_events')
    .select('*')
    .order('title')
    .throwOnError();
  const options = { nowMs: FIXTURE_NOW.getTime() };
  const reasons = rows.map((row) => getWatchEventPublicFilterRejectReason(row, options));
  const page = mapPublicWatchEventRowsToEventsWithStats(
    rows.filter((_, index) => !reasons[index]),
    options,
  );

  expect(reasons.filter(Boolean)).toEqual([
    'status_not_public',
    'duplicate_event',
    'visibility_not_public',
    'junk_row',
  ]);
  expect(page.rejections).toEqual({ entity_ineligible: 1 });
  expect(page.events.map(({ title, venue }) => [title, venue.location.coordinates])).toEqual([
    ['Good', [40.73, -73.99]],
    ['Swapped', [40.73, -73.99]],
  ]);
});
