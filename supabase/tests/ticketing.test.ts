import { Hono } from 'hono';

import { openHttpServer } from '@dev/backend/gateway/httpServer';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const HOUR_MS = 3_600_000;
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();

let listed: object[] = [];
let partner: Awaited<ReturnType<typeof openHttpServer>>;
beforeAll(async () => {
  partner = await openHttpServer(0);
  partner.serve(new Hono().get('*', (c) => c.json({ data: listed })));
});
afterAll(() => partner.stop());
const backend = setUpTestBackend(() => ({ functionEnv: { TICKETING_PARTNER_URL: partner.url } }));

async function sync(events: object[]) {
  listed = events.map((event) => ({ publishedAt: inHours(-99), ...event }));
  await backend.sql('update private.ticketing_connections set next_sync_at = now()');
  await backend.runJob('sync-ticketing');
  return backend.sql(
    "select title, status, effective_ends_at from watch_events where source_name = 'Shotgun' order by title",
  );
}

test('a sync can cancel, extend or shorten a known event after its start, but doesn’t add a new event after its start', async () => {
  const owner = await backend.createMember();
  const [profile] = await backend.sql<{ id: string }>(
    `insert into public_entities (entity_type, name, claimed_by_user_id) values ('organizer', 'Night Shift', $1)
     returning id`,
    [owner.id],
  );
  await owner.client
    .rpc('connect_shotgun_organizer', {
      p_public_entity_id: profile?.id ?? '',
      p_shotgun_organizer_id: '1',
      p_api_token: 'token',
    })
    .throwOnError();
  const names = ['Cancelled', 'Cut short', 'Extended'];
  const planned = { startTime: inHours(1), endTime: inHours(5) };
  expect(await sync(names.map((name) => ({ id: name, name, ...planned })))).toHaveLength(3);
  await backend.sql("update watch_events set review_status = 'approved' where source_name = 'Shotgun'");

  const started = { startTime: inHours(-2), endTime: inHours(2) };
  const [early, late] = [inHours(-1), inHours(6)];
  const events = [
    { ...started, cancelledAt: inHours(0) },
    { ...started, endTime: early },
    { ...started, endTime: late },
  ].map((event, index) => ({ id: names[index], name: names[index], ...event }));
  expect(await sync([...events, { id: 'new', name: 'New', ...started }])).toEqual([
    { title: 'Cancelled', status: 'cancelled', effective_ends_at: new Date(started.endTime) },
    { title: 'Cut short', status: 'published', effective_ends_at: new Date(early) },
    { title: 'Extended', status: 'published', effective_ends_at: new Date(late) },
  ]);
});
