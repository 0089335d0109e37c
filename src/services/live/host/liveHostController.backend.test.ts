import { featureFlags } from '@config/featureFlags';
import { liveSettings } from '@config/live';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { buildLiveDraft } from '@/domain/create/composer/captureDraft';
import { beginPublicationAttempt, withdrawPublication } from '@/services/pulse/content/publications';

import { startPulseLiveSession } from '../liveSessionWrites';
import { endLiveHostBroadcast, resumeLiveHostSession, startLiveHostFromDraft } from './liveHostController';

const mockOnAir: string[] = [];

jest.mock('@/platform/live/liveKit', () => {
  const open = (kind: string) => async () => ({ kind, stop: () => undefined });
  return {
    importLiveKit: async () => ({
      Room: class {
        on = () => this;
        connect = async () => undefined;
        disconnect = async () => undefined;
        localParticipant = { publishTrack: async ({ kind }: { kind: string }) => void mockOnAir.push(kind) };
      },
      createLocalVideoTrack: open('camera'),
      createLocalAudioTrack: open('microphone'),
    }),
  };
});

const app = setUpApp();

const draft = buildLiveDraft({
  route: {},
  city: { cityKey: 'austin', cityName: 'Austin' },
  visibility: 'unlisted',
});

const readSessions = () =>
  app.backend.sql(
    'select title, visibility, status from pulse_live_sessions order by created_at desc limit 1',
  );

test('a failed or cancelled start leaves no running live session', async () => {
  await app.signInNewMember();

  // There is no media server.
  expect(await startLiveHostFromDraft(draft)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);

  featureFlags.enableLiveStreaming = false;
  const attempt = new AbortController();
  device.interceptNextRequest('start_pulse_live_session', (send) => {
    attempt.abort();
    return send();
  });
  expect(await startLiveHostFromDraft(draft, attempt.signal)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);

  const refused = await startPulseLiveSession({ title: 'kys', cityKey: 'austin' });
  expect(refused).toMatchObject({ error: { userMessage: 'Some of these words are not allowed here.' } });

  const started = await startLiveHostFromDraft(draft);
  expect(await readSessions()).toEqual([{ title: 'Live now', visibility: 'followers', status: 'live' }]);
  expect(started.ok && (await endLiveHostBroadcast(started.session.id))).toEqual({ ok: true });
});

test('a live session ends when it is withdrawn after a lost response, and a late request does not start another one', async () => {
  await app.signInNewMember();
  const attempt = beginPublicationAttempt();
  device.loseReplies('start_pulse_live_session', 2);
  expect(await startLiveHostFromDraft(draft, undefined, attempt)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'live' }]);
  await withdrawPublication(attempt);
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);
  expect(await startLiveHostFromDraft(draft, undefined, attempt)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);
});

test('a resumed broadcast uses the newly chosen audience, or else its previous one', async () => {
  await app.signInNewMember();
  const started = await startPulseLiveSession({ title: 'From the roof', cityKey: 'austin' });
  if (!started.ok) throw new Error(started.error.message);
  // There is no media server in this test, so only the first steps work.
  await resumeLiveHostSession(started.data.session);
  expect(await readSessions()).toMatchObject([{ visibility: 'public' }]);
  await resumeLiveHostSession(started.data.session, undefined, 'unlisted');
  expect(await readSessions()).toMatchObject([{ visibility: 'followers', status: 'live' }]);
});

test('a broadcast can be ended while it is still reconnecting, and the camera then stays off', async () => {
  await app.signInNewMember();
  const started = await startPulseLiveSession({ title: 'From the roof', cityKey: 'austin' });
  if (!started.ok) throw new Error(started.error.message);
  const { session } = started.data;
  featureFlags.enableLiveStreaming = true;
  liveSettings.livekitUrl = 'wss://media.example';
  let ending: unknown;
  device.interceptNextRequest('get-live-join-token', async () => {
    ending = await endLiveHostBroadcast(session.id);
    return Response.json({
      ok: true,
      data: { token: 'token', url: 'wss://media.example', roomName: 'room' },
    });
  });

  expect(await resumeLiveHostSession(session)).toMatchObject({ ok: false });
  expect(ending).toEqual({ ok: true });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);
  expect(mockOnAir).toEqual([]);
});
