import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { setEventSaved } from '@/services/events/saves/saveWrites';

import { selectIsEventSaved, useSavedEventsStore } from './useSavedEventsStore';

const app = setUpApp();
let member: Member;
let eventId: string;

beforeEach(async () => {
  member = await app.signInNewMember();
  eventId = await insertEvent(app.backend);
});

const store = useSavedEventsStore.getState;
const showsSaved = () => selectIsEventSaved(store(), eventId);
const savers = () => app.backend.sql('select user_id from event_saves where event_id = $1', [eventId]);

test('after quick taps the last one counts, and a later sign-in loads that state', async () => {
  const results = await Promise.all(
    [true, false, true, true].map((saved) => store().setSaved(eventId, saved)),
  );
  expect(results.every((result) => result.ok)).toBe(true);

  await app.signOut();
  expect(showsSaved()).toBe(false);
  await app.signIn(member);
  await store().hydrate();
  expect(showsSaved()).toBe(true);

  expect(await setEventSaved(eventId, false, member.id)).toMatchObject({ data: { saved: false } });
  expect(showsSaved()).toBe(false);
  expect(await savers()).toEqual([]);
});

test('a save that was made offline shows at once, and is then undone', async () => {
  app.goOffline();
  const saving = store().setSaved(eventId, true);
  expect(showsSaved()).toBe(true);

  expect(await saving).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
  expect(showsSaved()).toBe(false);
  expect(await savers()).toEqual([]);
});

test('a save whose responses got lost still counts as saved', async () => {
  device.loseReplies('POST /rest/v1/event_saves', 2);
  expect(await store().setSaved(eventId, true)).toMatchObject({ data: { saved: true } });
  expect(showsSaved()).toBe(true);
});

test('an account switch during a save applies nothing to the new account', async () => {
  const next = await app.backend.createMember();
  device.interceptNextRequest('POST /rest/v1/event_saves', async (send) => {
    const response = await send();
    await app.signIn(next);
    return response;
  });

  const results = await Promise.all([store().setSaved(eventId, true), store().setSaved(eventId, true)]);
  expect(results).toMatchObject(results.map(() => ({ error: { code: 'AUTH_SESSION_MISSING' } })));
  expect(showsSaved()).toBe(false);
  expect(await savers()).toEqual([{ user_id: member.id }]);
});
