import { randomUUID } from 'node:crypto';

import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
const EVENT = randomUUID();
const FIRST_PARTY = '1'.padStart(32, '0');
const numberedId = 'lpad(n::text, 32, $$0$$)::uuid';

test('the rate limits allow the writes of a busy hour, but refuse a flood of writes', async () => {
  const member = await backend.createMember();
  await insertEvent(backend, { id: EVENT });
  await backend.sql(`insert into auth.users (id) select ${numberedId} from generate_series(1, 600) n`);
  await backend.sql(`insert into watch_events (id, title, starts_at)
    select ${numberedId}, 'Party', now() + interval '1 day' from generate_series(1, 200) n`);
  const add = (rows: string, from: number, to: number) =>
    backend.sqlAs(member)(`insert into ${rows} from generate_series(${from}, ${to}) n`);

  const floods = {
    [`content_comments (id, user_id, content_type, content_id, body)
      select ${numberedId}, auth.uid(), 'event', '${EVENT}', 'Hi'`]: 500,
    [`content_comment_reactions (user_id, comment_id, reaction)
      select auth.uid(), lpad((1 + n / 10)::text, 32, $$0$$)::uuid, chr(128512 + n % 10)`]: 500,
    [`event_rsvps (user_id, event_id, status) select auth.uid(), ${numberedId}, 'maybe'`]: 30,
    [`content_reposts (user_id, original_content_type, original_content_id)
      select auth.uid(), 'event', ${numberedId}`]: 50,
    [`event_room_plans (user_id, event_id, plan_type, title) select auth.uid(), '${EVENT}', 'other', 'Tacos'`]: 20,
    [`user_interactions (user_id, interaction_type, entity_type) select auth.uid(), 'view', 'event'`]: 2500,
    [`user_activity_log (user_id, activity_type, entity_type) select auth.uid(), 'view', 'event'`]: 2500,
    [`user_follows (user_id, subject_type, subject_key) select auth.uid(), 'user', ${numberedId}`]: 150,
    [`user_follows (user_id, subject_type, subject_key) select auth.uid(), 'venue', n`]: 500,
    [`suggestion_dismissals (user_id, subject_type, subject_key) select auth.uid(), 'user', n`]: 500,
    [`media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision)
      select auth.uid(), 'avatar', 'ugc-quarantine', auth.uid() || '/' || n, 'allow_pending_review'`]: 150,
  };
  for (const [rows, busyHour] of Object.entries(floods)) {
    // Add the rows of a whole hour in one request. Normally, the size limit for requests would refuse this.
    await backend.sql(`alter table ${rows.slice(0, rows.indexOf(' '))} disable trigger limit_rows`);
    await add(rows, 1, busyHour);
    await expect(add(rows, busyHour + 1, busyHour * 4)).rejects.toThrow('rate_limited');
  }

  // The number of files in quarantine is limited, because members could share files from there through signed links.
  const photos = `storage.objects (bucket_id, name) select 'ugc-quarantine', auth.uid() || '/profile-review/' || n`;
  await add(photos, 1, 100);
  await expect(add(photos, 101, 101)).rejects.toThrow('row-level security');

  // Announcements and new start times are limited, because every guest is notified of them.
  const party = await insertEvent(backend, { created_by: member.id });
  const announce = `content_comments (user_id, content_type, content_id, body, is_host_announcement)
    select auth.uid(), 'event', '${party}', 'Hi', true`;
  await add(announce, 1, 20);
  const repeat = async (times: number, change: string) => {
    for (let n = 1; n <= times; n++) await backend.sqlAs(member)(change);
  };
  const postpone = `update watch_events set starts_at = starts_at + interval '1 min' where id = '${party}'`;
  await expect(repeat(30, postpone)).rejects.toThrow('rate_limited');

  // Everybody in the event's room gets a live message for each repeated RSVP.
  await expect(
    repeat(
      61,
      `update event_rsvps set status = 'maybe' where user_id = auth.uid() and event_id = '${FIRST_PARTY}'`,
    ),
  ).rejects.toThrow('rate_limited');
});
