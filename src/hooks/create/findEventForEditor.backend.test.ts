import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { selectUnfinishedEvent } from '@/domain/create/createFlow';
import { UNTITLED_DRAFT } from '@/domain/create/untitledEvent';
import { clearUserOwnedAppData } from '@/stores/auth/userDataPurges';
import { publishEventDraft } from '@/stores/create/publishing/eventDrafts';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { findEventForEditor } from './findEventForEditor';

const app = setUpApp();
const flow = () => useCreateFlowStore.getState();

async function openEditor(eventId: string) {
  const event = await findEventForEditor(eventId);
  if (typeof event === 'string') throw new Error(event);
  flow().beginCreateCanvas('EDIT_PUBLISHED', event);
}

test('if two devices edit an event at the same time, both changes are kept', async () => {
  const member = await app.signInNewMember();
  const eventId = await insertEvent(app.backend, {
    created_by: member.id,
    title: 'Old title',
    venue_name: 'The Lantern',
    vibe_tags: ['chill', 'indoor'],
  });
  const elsewhere = (changes: { title?: string; venue_name?: string; vibe_tags?: string[] }) =>
    member.client.from('watch_events').update(changes).eq('id', eventId).throwOnError();
  await findEventForEditor(eventId);
  await elsewhere({ title: 'New title' });

  await flow().hydrate();
  flow().updateDraft({ title: 'Unfinished' });
  await openEditor(eventId);
  expect(flow().draft).toMatchObject({ title: 'New title', backendEventId: eventId });
  expect(selectUnfinishedEvent(flow())?.title).toBe('Unfinished');

  await elsewhere({
    title: 'Newest title',
    venue_name: 'The Cellar',
    vibe_tags: ['chill', 'indoor', 'latin'],
  });
  flow().updateDraft({ description: 'Bring a friend', vibeTags: ['indoor'] });
  expect(await publishEventDraft(flow().draft)).toMatchObject({ ok: true });
  const { data } = await member.client.from('watch_events').select().eq('id', eventId).single();
  expect(data).toMatchObject({
    title: 'Newest title',
    venue_name: 'The Cellar',
    description: 'Bring a friend',
    vibe_tags: ['indoor', 'latin'],
  });

  await clearUserOwnedAppData({ userId: member.id });
  expect([...device.storage.values()].join()).not.toContain('Unfinished');
  expect(selectUnfinishedEvent(flow())).toBeUndefined();
});

test('an unnamed draft opens with an empty title', async () => {
  const { id } = await app.signInNewMember();
  const draft = { created_by: id, title: UNTITLED_DRAFT, status: 'draft' };
  await openEditor(await insertEvent(app.backend, draft));
  expect(flow().draft.title).toBe('');
});

test('the reason is returned if an event cannot be edited', async () => {
  const host = await app.signInNewMember();
  const [own, hosted] = await Promise.all([
    insertEvent(app.backend, { created_by: host.id }),
    insertEvent(app.backend),
  ]);
  await app.backend
    .service()
    .from('event_hosts')
    .insert({ event_id: hosted, user_id: host.id, can_manage_guests: true })
    .throwOnError();

  expect(await findEventForEditor(hosted)).toBe('notOwner');
  expect(await findEventForEditor('server_gone')).toBe('missing');
  device.interceptNextRequest('watch_events', async () => new Response('{}', { status: 400 }));
  expect(await findEventForEditor(own)).toBe('unread');
});
