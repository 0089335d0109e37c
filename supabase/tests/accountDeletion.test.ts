import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
const HOME = { venue_name: 'Casa Ana', venue_address: '12 Cherry Lane', lat: 30.26723, lng: -97.74312 };

async function runDeletions() {
  await backend.sql(`update account_deletion_requests set requested_at = now() - interval '10 minutes'`);
  await backend.runJob('delete-accounts');
}

test('deletes a member with their files, and leaves their guests the event without its host and address', async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const past = await insertEvent(backend, { ...HOME, created_by: ana.id, starts_at: hoursFromNow(-30) });
  const next = await insertEvent(backend, { ...HOME, created_by: ana.id, starts_at: hoursFromNow(30) });
  await insertEvent(backend, { created_by: ana.id, status: 'draft' });
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status) values ($1, $3, 'going'), ($2, $3, 'going')`,
    [past, next, ben.id],
  );
  const photo = `${ana.id}/photo.jpg`;
  const { storage } = backend.service();
  await storage.from('avatars').upload(photo, new Blob(['photo'], { type: 'image/jpeg' }));

  const ask = (userId: string) =>
    ana.client
      .from('account_deletion_requests')
      .insert({ user_id: userId, email: 'other@example.com', reason: ' ', status: 'processing' })
      .select('email, reason, status');
  expect((await ask(ben.id)).error?.code).toBe('42501');
  expect((await ask(ana.id)).data).toEqual([{ email: ana.email, reason: null, status: 'requested' }]);
  expect((await ask(ana.id)).error?.code).toBe('23505');
  expect((await ben.client.from('account_deletion_requests').select()).data).toEqual([]);

  await runDeletions();
  expect(await backend.sql('select id from auth.users where id = $1', [ana.id])).toEqual([]);
  expect((await storage.from('avatars').exists(photo)).data).toBe(false);

  const events = await backend.sql(
    `select id, status, created_by, venue_address, lat from watch_events where id in ($1, $2) order by starts_at`,
    [past, next],
  );
  expect(events).toMatchObject([
    { id: past, status: 'published', created_by: null, venue_address: null, lat: 30.27 },
    { id: next, status: 'cancelled', created_by: null, venue_address: null },
  ]);
  // What used to bring the address back: the next change of an event that nobody made.
  await backend.sql(`update watch_events set venue_name = venue_name, lat = lat where id = $1`, [past]);
  expect(JSON.stringify(await backend.sql('select * from watch_events where id = $1', [past]))).not.toContain(
    'Cherry',
  );
  expect(
    await backend.sql('select count(*)::int as guests from event_rsvps where user_id = $1', [ben.id]),
  ).toEqual([{ guests: 2 }]);
});
