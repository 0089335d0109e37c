import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { keepSessionFreshInForeground } from '@/services/shell/startup/foregroundSession';

import { subscribeToRetryTimes } from '../realtime/reconnection';
import { createSupabaseAuthStorage, resolveSupabaseAuthStorageKeyCandidates } from '../storage/authStorage';
import { HOUR_MS, SECOND_MS } from '../time/durations';
import { parseJson, readRecord } from '../values/read';
import { getSupabase } from './client';

const app = setUpApp();
const { backend } = app;
const storage = createSupabaseAuthStorage();
const getKey = () => resolveSupabaseAuthStorageKeyCandidates()[0] ?? '';

const readStored = async () => readRecord(parseJson(await storage.getItem(getKey())));
const countRenewals = () => device.countRequests('grant_type=refresh_token');

async function letTokenExpireIn(seconds: number): Promise<void> {
  const expires_at = Math.floor(Date.now() / SECOND_MS) + seconds;
  await storage.setItem(getKey(), JSON.stringify({ ...(await readStored()), expires_at }));
}

afterEach(async () => {
  jest.restoreAllMocks();
  await backend.refuse({});
});

test('an expired session survives a busy, restricted or paused backend, and is renewed soon after', async () => {
  const { id } = await app.signInNewMember();
  jest.spyOn(Math, 'random').mockReturnValue(0);
  const before = countRenewals();
  await letTokenExpireIn(-HOUR_MS / SECOND_MS);

  await backend.refuse({ renewals: 402 });
  const session = getSupabase().auth.getSession();
  const onRecovery = jest.fn();
  const stop = subscribeToRetryTimes(onRecovery);
  let asked = before + 1;
  for (const renewals of [429, 540, 544]) {
    await eventually(() => expect(countRenewals()).toBe(asked));
    await backend.refuse({ renewals });
    asked += 1;
  }
  await eventually(() => expect(countRenewals()).toBe(asked));
  expect((await readStored()).refresh_token).toBeTruthy();
  expect(onRecovery).not.toHaveBeenCalled();

  await backend.refuse({});
  expect((await session).data.session?.user.id).toBe(id);
  expect(onRecovery).toHaveBeenCalledTimes(1);
  expect(countRenewals()).toBe(asked + 1);
  stop();
}, 30_000);

test('a valid token stays in use while its renewal is refused, and is renewed soon after', async () => {
  await app.signInNewMember();
  jest.spyOn(Math, 'random').mockReturnValue(0);
  await letTokenExpireIn(60);
  const before = countRenewals();
  const { access_token } = await readStored();

  await backend.refuse({ renewals: 503 });
  const stop = keepSessionFreshInForeground();
  const reads = Array.from({ length: 5 }, () => getSupabase().auth.getSession());
  for (const { data } of await Promise.all(reads)) expect(data.session?.access_token).toBe(access_token);
  expect(countRenewals()).toBe(before + 1);

  await backend.refuse({});
  await eventually(async () => expect((await readStored()).access_token).not.toBe(access_token));
  stop();
});

test.each([
  [400, true],
  [401, true],
  [403, true],
  [403, false],
])('a %i response ends an expired session only if it comes from Auth: %s', async (status, isFromAuth) => {
  await app.signInNewMember();
  jest.spyOn(Math, 'random').mockReturnValue(0);
  await letTokenExpireIn(-1);
  if (isFromAuth) await backend.refuse({ renewals: status });
  else
    device.interceptNextRequest(
      'grant_type=refresh_token',
      async () => new Response('<h1>Blocked by the firewall</h1>', { status }),
    );

  await getSupabase().auth.getSession();
  expect('refresh_token' in (await readStored())).toBe(!isFromAuth);
});

test.each([-2, 2])('a device clock that is %i hours wrong causes no extra renewals', async (hours) => {
  const now = Date.now;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + hours * HOUR_MS);
  const member = await backend.createMember();
  const { auth } = getSupabase();
  const before = countRenewals();

  const { email, password } = member;
  await auth.signInWithPassword({ email, password });
  expect((await auth.getSession()).data.session?.user.id).toBe(member.id);
  await auth.refreshSession();
  expect((await auth.getSession()).data.session?.user.id).toBe(member.id);
  expect(countRenewals()).toBe(before + 1);
});
