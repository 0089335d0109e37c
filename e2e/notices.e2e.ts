import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectText } from './support/entry';
import { test } from './support/journey';
import { uniqueName } from './support/members';

test('a host is notified of RSVPs and comments, and gets a new reminder when the event gets a new start time', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  const title = uniqueName('Rooftop Vinyl');
  const eventId = await insertEvent(backend, { title, starts_at: hoursFromNow(2), created_by: member.id });

  await page.goto('/notifications');
  await expectText(page, 'Welcome to Oravine');
  await ana.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: ana.id, status: 'going' })
    .throwOnError();
  await ana.client
    .from('content_comments')
    .insert({ user_id: ana.id, content_type: 'event', content_id: eventId, body: 'See you there' })
    .throwOnError();
  await expectText(page, `${name} joined the guest list of ${title}`);
  await expectText(page, `${name} commented on ${title}`);

  await backend.runJob('remind-of-starts');
  await expectText(page, '2 HR');
  await backend.sql("update watch_events set starts_at = now() + interval '5 hours' where id = $1", [
    eventId,
  ]);
  await backend.runJob('remind-of-starts');
  await expectText(page, '5 HR');
});
