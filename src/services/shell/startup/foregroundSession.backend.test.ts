import { setUpApp } from '@dev/testing/appBackend';

import { getSupabase } from '@/core/backend/client';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';

import { keepSessionFreshInForeground } from './foregroundSession';

const app = setUpApp();

test('after a long time offline, the session is renewed as soon as the connection is back', async () => {
  const member = await app.signInNewMember();
  const stop = keepSessionFreshInForeground();
  const readMemberId = async () => (await getSupabase().auth.getSession()).data.session?.user.id;

  // The access token has expired, and the client soon stops trying to renew it.
  app.goOffline();
  let now = Date.now() + 2 * HOUR_MS;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => (now += MINUTE_MS / 2));
  expect(await readMemberId()).toBeUndefined();

  clock.mockReturnValue(now);
  app.goOnline();
  expect(await readMemberId()).toBe(member.id);
  clock.mockRestore();
  stop();
});
