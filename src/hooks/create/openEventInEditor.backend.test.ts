import { router } from 'expo-router';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { showAppAlert } from '@/platform/feedback/alerts';
import { clearUserOwnedAppData } from '@/stores/auth/userDataPurges';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';
import { selectUnfinishedEvent, useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { openEventInEditor } from './openEventInEditor';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const app = setUpApp();
const flow = () => useCreateFlowStore.getState();

async function findEvent(eventId: string) {
  await useCreateEventsStore.getState().syncFromServer();
  const event = useCreateEventsStore
    .getState()
    .events.find(({ backendEventId }) => backendEventId === eventId);
  if (!event) throw new Error('The event is not listed');
  return event;
}

test('the editor starts from what another device saved, and an unfinished new event waits meanwhile', async () => {
  const member = await app.signInNewMember();
  const eventId = await insertEvent(app.backend, { created_by: member.id, title: 'Old title' });
  const listed = await findEvent(eventId);
  await member.client.from('watch_events').update({ title: 'New title' }).eq('id', eventId).throwOnError();

  await flow().hydrate();
  flow().updateDraft({ title: 'Unfinished' });
  expect(await openEventInEditor(listed)).toBe(true);
  expect(router.push).toHaveBeenCalledWith('/create/event-canvas');
  expect(flow().draft).toMatchObject({
    title: 'New title',
    backendEventId: eventId,
    canvasMode: 'EDIT_PUBLISHED',
  });
  expect(selectUnfinishedEvent(flow())?.title).toBe('Unfinished');

  device.interceptNextRequest('watch_events', async () => new Response('{}', { status: 400 }));
  expect(await openEventInEditor(listed)).toBe(false);
  expect(showAppAlert).toHaveBeenCalledWith('Could not sync', expect.any(String));

  await clearUserOwnedAppData({ userId: member.id });
  expect([...device.storage.values()].join()).not.toContain('Unfinished');
  expect(selectUnfinishedEvent(flow())).toBeUndefined();
});

test('a co-host is told that only the owner edits', async () => {
  const host = await app.signInNewMember();
  const eventId = await insertEvent(app.backend);
  await app.backend
    .service()
    .from('event_hosts')
    .insert({ event_id: eventId, user_id: host.id, can_manage_guests: true })
    .throwOnError();

  expect(await openEventInEditor(await findEvent(eventId))).toBe(false);
  expect(showAppAlert).toHaveBeenLastCalledWith('Only the owner can edit', expect.any(String));
});
