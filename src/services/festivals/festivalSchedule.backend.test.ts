import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { createEventRoomPlan, fetchEventRoomPlans } from '@/services/event-room/roomPlans';

import { fetchFestivalSessionsForParent, toggleFestivalSessionSave } from './festivalSchedule';

const app = setUpApp();

async function insertSet({ id, parentEventId }: { id: string; parentEventId: string }) {
  await app.backend.sql(
    `insert into festival_sessions (id, parent_event_id, title, artist_name, festival_day, starts_at, ends_at, stage_name, stage_type)
     values ($1, $2, 'Ana', 'Ana', '2026-08-07', '2026-08-07 20:00Z', '2026-08-07 21:00Z', 'Main Stage', 'main')`,
    [id, parentEventId],
  );
}

test('a festival set stays saved if the member saves it again after a lost reply, can be read offline, and is saved for no other member', async () => {
  const parentEventId = await insertEvent(app.backend);
  const set = { id: randomUUID(), parentEventId, saved: false };
  await insertSet(set);
  const read = (userId: string | null) => fetchFestivalSessionsForParent({ parentEventId, userId });
  expect(await read(null)).toMatchObject({
    sessions: [{ saved: false, timezone: 'America/Tijuana', socialRoomId: expect.any(String) }],
  });

  const member = await app.signInNewMember();
  await read(member.id);
  device.loseReplies('POST /rest/v1/festival_session_saves', 1);
  expect([await toggleFestivalSessionSave(set), await toggleFestivalSessionSave(set)]).toMatchObject([
    { ok: true },
    { ok: true },
  ]);
  app.goOffline();
  expect(await read(member.id)).toMatchObject({ fromCache: true, sessions: [{ saved: true }] });
  app.goOnline();
  expect(await read(member.id)).toMatchObject({ fromCache: false, sessions: [{ saved: true }] });

  const other = await app.signInNewMember();
  expect(await read(member.id)).toMatchObject({ error: 'account_changed', sessions: [] });
  expect(await read(other.id)).toMatchObject({ sessions: [{ saved: false }] });
});

test.each(['cancelled', 'postponed'])('when a festival is %s, so are its sets', async (status) => {
  const parentEventId = await insertEvent(app.backend, { status });
  await insertSet({ id: randomUUID(), parentEventId });
  const { id: userId } = await app.signInNewMember();
  expect(await fetchFestivalSessionsForParent({ parentEventId, userId })).toMatchObject({
    sessions: [{ status }],
  });
});

test('the plans for a festival set are listed even if the festival has newer plans without a set', async () => {
  const parentEventId = await insertEvent(app.backend);
  const set = { id: randomUUID(), parentEventId };
  await insertSet(set);
  await app.signInNewMember();
  const plan = { eventId: parentEventId, planType: 'other', visibility: 'event' } as const;
  await createEventRoomPlan({ ...plan, title: 'Front row', festivalSessionId: set.id });
  await createEventRoomPlan({ ...plan, title: 'Lunch' });

  expect(await fetchEventRoomPlans(parentEventId, 1, set.id)).toMatchObject({
    data: [{ title: 'Front row' }],
  });
});
