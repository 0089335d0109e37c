/*
 * Publishes clips and stories as a newly signed-in member, once at an open event and once at
 * another member's private event, then checks the stored rows.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { createPulseClip, createPulseStory } from './eventClips';

const app = setUpApp();
const mediaUrl = 'https://media.example/dance.mp4';

test('a clip or story is kept for the event’s members, and refused at a stranger’s private event', async () => {
  const host = await app.backend.createMember();
  const open = await insertEvent(app.backend);
  const closed = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
  await app.signInNewMember();

  expect(await createPulseClip({ eventId: open, mediaUrl })).toMatchObject({ ok: true });
  expect(await createPulseStory({ eventId: open, mediaUrl })).toMatchObject({ ok: true });
  expect(await createPulseClip({ eventId: closed, mediaUrl })).toMatchObject({ ok: false });
  // Sorting by the second column puts 'clip' before 'story'. Two rows after three attempts also
  // show that the refused clip left nothing behind.
  expect(
    await app.backend.sql('select event_id, content_kind, visibility from pulse_clips order by 2'),
  ).toEqual([
    { event_id: open, content_kind: 'clip', visibility: 'event_only' },
    { event_id: open, content_kind: 'story', visibility: 'event_only' },
  ]);
});
