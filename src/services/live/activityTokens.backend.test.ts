import { setUpApp } from '@dev/testing/appBackend';

import {
  deactivateCreatorLiveActivityPushToken,
  deactivateLiveActivityPushToken,
  registerCreatorLiveActivityPushToken,
  registerLiveActivityPushToken,
} from './activityTokens';

const app = setUpApp();

test('a match’s card is anyone’s to register, a broadcast’s only its host’s', async () => {
  const ben = await app.backend.createMember();
  const ana = await app.signInNewMember();
  const goLive = async (hostId: string) => {
    const [session] = await app.backend.sql<{ id: string }>(
      "insert into pulse_live_sessions (created_by, title, city_key) values ($1, 'Soundcheck', 'miami') returning id",
      [hostId],
    );
    return session?.id ?? '';
  };
  const [own, other] = [await goLive(ana.id), await goLive(ben.id)];

  expect(await registerLiveActivityPushToken('token', ' wc2026-104 ', 'card')).toMatchObject({ ok: true });
  expect(await registerLiveActivityPushToken(' ', 'wc2026-104', 'card')).toMatchObject({
    error: { code: 'VALIDATION_ERROR' },
  });
  expect(await registerCreatorLiveActivityPushToken(own, 'card', 'token')).toMatchObject({ ok: true });
  expect(await registerCreatorLiveActivityPushToken(other, 'card', 'token')).toMatchObject({ ok: false });

  await deactivateLiveActivityPushToken('wc2026-104');
  await deactivateCreatorLiveActivityPushToken(own);
  expect(
    await app.backend.sql(
      'select subject_id, is_active from private.live_activity_tokens order by subject_type',
    ),
  ).toEqual([
    { subject_id: own, is_active: false },
    { subject_id: 'wc2026-104', is_active: false },
  ]);
});
