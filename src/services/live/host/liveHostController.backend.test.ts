import { featureFlags } from '@config/featureFlags';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { buildLiveDraft } from '@/domain/create/composer/captureDraft';

import { startPulseLiveSession } from '../liveSessionWrites';
import { endLiveHostBroadcast, startLiveHostFromDraft } from './liveHostController';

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

test('only a start that comes up in time leaves a live session', async () => {
  await app.signInNewMember();

  // There is no media server.
  expect(await startLiveHostFromDraft(draft)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);

  featureFlags.enableLiveStreaming = false;
  const attempt = new AbortController();
  device.interceptNextRequest('POST /rest/v1/pulse_live_sessions', (send) => {
    attempt.abort();
    return send();
  });
  expect(await startLiveHostFromDraft(draft, attempt.signal)).toMatchObject({ ok: false });
  expect(await readSessions()).toMatchObject([{ status: 'ended' }]);

  const refused = await startPulseLiveSession({ title: 'Kill yourself', cityKey: 'austin' });
  expect(refused).toMatchObject({ error: { userMessage: 'Some of these words are not allowed here.' } });

  const started = await startLiveHostFromDraft(draft);
  expect(await readSessions()).toEqual([{ title: 'Live now', visibility: 'followers', status: 'live' }]);
  expect(started.ok && (await endLiveHostBroadcast(started.session.id))).toEqual({ ok: true });
});
