import { randomUUID } from 'node:crypto';

import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { MINUTE_MS } from '../time/durations';
import { fetchActivityLogForUser, logActivityAsync } from './activityLog';
import { startAppSessionTracking, stopAppSessionTracking } from './appSessionTelemetryService';
import { recordAppState } from './appStateTelemetryService';
import { flushImpressionQueue, trackImpression } from './interactionTrackingService';
import { touchSession } from './sessionTouch';

const app = setUpApp();

afterEach(() => jest.restoreAllMocks());

describe('app sessions', () => {
  afterEach(stopAppSessionTracking);

  async function expectSessions(userId: string, states: string[]): Promise<void> {
    await eventually(async () => {
      const rows = await app.backend.sql<{ state: string }>(
        `select platform || case when ended_at is null then ' open' else ' ended' end as state
         from app_sessions where user_id = $1 order by started_at`,
        [userId],
      );
      expect(rows.map((row) => row.state)).toEqual(states);
    });
  }

  test('leaving the app or signing out ends a session, and returning or signing in starts a new one', async () => {
    const ana = await app.signInNewMember();
    startAppSessionTracking();
    for (const state of ['inactive', 'active', 'background', 'active'] as const) device.setAppState(state);
    await expectSessions(ana.id, ['ios ended', 'ios open']);

    await stopAppSessionTracking();
    await app.signOut();
    const ben = await app.signInNewMember();
    await expectSessions(ana.id, ['ios ended', 'ios ended']);
    await expectSessions(ben.id, ['ios open']);
  });

  test('a heartbeat is retried after a network error, and paused after a server error', async () => {
    await app.signInNewMember();
    await stopAppSessionTracking();
    device.requests = [];
    device.interceptNextRequest('touch_app_session', () =>
      Promise.reject(new TypeError('Network request failed')),
    );
    device.interceptNextRequest('touch_app_session', async () =>
      Response.json({ message: 'busy' }, { status: 500 }),
    );

    await touchSession('heartbeat');
    await touchSession('heartbeat');
    expect(device.countRequests('touch_app_session')).toBe(2);

    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + MINUTE_MS);
    await touchSession('heartbeat');
    expect(device.countRequests('touch_app_session')).toBe(3);
  });
});

test('opening the app is recorded at most once an hour, and a failed record is repeated at the next opening', async () => {
  const member = await app.signInNewMember();
  app.goOffline();
  await recordAppState('open', { now: 0 });
  app.goOnline();
  for (const minutes of [1, 60, 61]) await recordAppState('open', { now: minutes * MINUTE_MS });

  expect(device.countRequests('record_app_state')).toBe(3);
  expect(await app.backend.sql('select * from app_installs where user_id = $1', [member.id])).toMatchObject([
    { platform: 'ios', app_version: '1.0.0', update_id: 'embedded', last_signed_in_at: null },
  ]);
});

describe('impressions', () => {
  const impressionsOf = (userId: string) =>
    app.backend.sql('select entity_id from user_interactions where user_id = $1', [userId]);
  const show = (userId: string, eventId: string = randomUUID()) =>
    trackImpression({ userId, eventId, source: 'home' });

  test('impressions are sent in batches, without repeats, and survive a lost connection', async () => {
    const member = await app.signInNewMember();
    const events = Array.from({ length: 25 }, () => randomUUID());
    for (const eventId of [...events, ...events, 'demo-event']) show(member.id, eventId);
    await flushImpressionQueue();
    expect(await impressionsOf(member.id)).toHaveLength(20);

    app.goOffline();
    await flushImpressionQueue();
    app.goOnline();
    device.setAppState('background');
    await eventually(async () => expect(await impressionsOf(member.id)).toHaveLength(25));
    expect(device.countRequests('user_interactions')).toBe(3);
  });

  test("one member's unsent impressions don't block the next member's batch", async () => {
    const ana = await app.signInNewMember();
    show(ana.id);
    const ben = await app.signInNewMember();
    show(ben.id);
    await flushImpressionQueue();

    expect(await impressionsOf(ana.id)).toHaveLength(0);
    expect(await impressionsOf(ben.id)).toHaveLength(1);
  });
});

test('activity is logged for the signed-in member only, and read back by type', async () => {
  const { id: userId } = await app.signInNewMember();
  logActivityAsync({ userId: randomUUID(), activityType: 'follow', entityType: 'user' });
  logActivityAsync({ userId, activityType: 'follow', entityType: 'user' });
  logActivityAsync({
    userId,
    activityType: 'rsvp_going',
    entityType: 'event',
    metadata: { intent: 'going' },
  });

  await eventually(async () =>
    expect(await fetchActivityLogForUser(userId)).toHaveProperty('data.length', 2),
  );
  expect(device.countRequests('POST /rest/v1/user_activity_log')).toBe(2);
  expect(await fetchActivityLogForUser(userId, { activityTypes: ['rsvp_going'] })).toMatchObject({
    data: [{ entityType: 'event', metadata: { intent: 'going' } }],
  });
});
