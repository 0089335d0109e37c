import { setUpApp } from '@dev/testing/appBackend';

import {
  connectShotgunOrganizer,
  disconnectShotgunOrganizer,
  getShotgunConnectionStatus,
} from './ticketingConnection';

const app = setUpApp();
const sql = (text: string, values: unknown[] = []) => app.backend.sql(text, values);
const sync = () => app.backend.runJob('sync-ticketing');

const TOKEN = 'marked-7c1f';
const countSecrets = () => sql(`select count(*)::int from vault.secrets where name like 'ticketing:%'`);
const listEvents = () =>
  sql(
    `select title, event.review_status, credit.role from watch_events event
     join event_entities credit on credit.event_id = event.id where source_name = 'Shotgun' order by starts_at`,
  );

async function createOwnedProfile(ownerId: string): Promise<string> {
  const [row] = await sql(
    `insert into public_entities (entity_type, name, claimed_by_user_id) values ('organizer', 'Night Shift', $1)
     returning id`,
    [ownerId],
  );
  return String(row?.id);
}

test('an owner’s ticketed events are stored once, reviewed, and stay in sync with the partner until disconnected', async () => {
  const owner = await app.signInNewMember();
  const entityId = await createOwnedProfile(owner.id);
  const connection = { entityId, shotgunOrganizerId: ' 4711 ', apiToken: ` ${TOKEN} ` };
  expect(await connectShotgunOrganizer(connection)).toMatchObject({ ok: true });
  await sync();
  await sql(`update private.ticketing_connections set next_sync_at = now()`);
  await sync();

  expect(await getShotgunConnectionStatus(entityId)).toMatchObject({
    data: {
      permissionStatus: 'active',
      shotgunOrganizerId: '4711',
      lastSuccessfulSyncAt: expect.any(String),
    },
  });
  const waiting = { review_status: 'needs_review', role: 'organizer' };
  expect(await listEvents()).toMatchObject([
    { ...waiting, title: 'Warehouse Session 4711' },
    waiting,
    waiting,
  ]);

  // If the partner changes an approved event, it is reviewed again.
  await sql(`update watch_events set review_status = 'approved' where source_name = 'Shotgun'`);
  await sql(
    `update private.ticketing_events set version = version || '{"title": "Old"}' where partner_event_id = '4711-1'`,
  );
  await sql(`update watch_events set title = 'Old' where title = 'Warehouse Session 4711'`);
  await sql(`update private.ticketing_connections set next_sync_at = now()`);
  await sync();
  expect(await listEvents()).toMatchObject([
    { title: 'Warehouse Session 4711', review_status: 'needs_review' },
    { review_status: 'approved' },
    { review_status: 'approved' },
  ]);

  expect(await disconnectShotgunOrganizer(entityId)).toMatchObject({ ok: true });
  expect(await countSecrets()).toEqual([{ count: 0 }]);
  expect(await getShotgunConnectionStatus(entityId)).toMatchObject({ data: { permissionStatus: 'revoked' } });
});

test('only the owner can set a token, an invalid token is reported, and the token is deleted with its owner', async () => {
  const owner = await app.signInNewMember();
  const entityId = await createOwnedProfile(owner.id);
  const connection = { entityId, shotgunOrganizerId: '1', apiToken: `wrong-${TOKEN}` };
  await connectShotgunOrganizer(connection);
  await sync();
  expect(await getShotgunConnectionStatus(entityId)).toMatchObject({
    data: { permissionStatus: 'refused', lastErrorCode: 'partner_refused' },
  });

  await connectShotgunOrganizer({ ...connection, apiToken: TOKEN });
  expect(await countSecrets()).toEqual([{ count: 1 }]);
  const [queued] = await sql(
    `select count(*)::int from net.http_request_queue where body::text like '%marked%'`,
  );
  expect(queued).toEqual({ count: 0 });

  await app.signInNewMember();
  const refusal = { ok: false, error: { userMessage: 'Only the profile owner can manage Shotgun.' } };
  expect(await connectShotgunOrganizer(connection)).toMatchObject(refusal);
  expect(await getShotgunConnectionStatus(entityId)).toMatchObject({ ok: false });

  await sql(`delete from auth.users where id = $1`, [owner.id]);
  expect(await countSecrets()).toEqual([{ count: 0 }]);
});
