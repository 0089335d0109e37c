/*
 * Runs the error log against a test backend and a simulated device, with the connection switched
 * on and off. The tests read the client_error_logs table to see what was delivered, and cover the
 * queue for reports made offline, the separation of owners, duplicates and the removal of private
 * data.
 */
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { startBackgroundSync } from '../../backgroundSync';
import { createRuntimeError, normalizeUnknownError } from '../runtimeError';
import type { ClientErrorLogRow } from './errorLogRow';
import { flushQueueOnce, sendClientErrorLog } from './sendClientErrorLog';

const app = setUpApp();

const send = (message: string) => sendClientErrorLog(createRuntimeError({ code: 'STORAGE_ERROR', message }));
const storedReports = () =>
  app.backend.sql<ClientErrorLogRow>('select * from client_error_logs order by message');

beforeEach(() => app.backend.sql('delete from client_error_logs'));

test('a report that was made offline is sent when its owner signs in again, and contains no private data', async () => {
  const ana = await app.signInNewMember();
  const { access_token: token } = ana.session;
  app.goOffline();
  await sendClientErrorLog(
    normalizeUnknownError(new Error(`ana@example.com sent ${token} to oravine://auth/callback?code=s3cr3t`), {
      feature: 'auth',
      source: 'authLinks.open',
      route: '/u/ana',
      note: 'ana@example.com',
    }),
  );
  const secrets = /ana@|eyJ|s3cr3t|\/u\/ana/;
  // Private data must be gone before the report is stored on the device, not just before it is
  // sent.
  expect([...device.storage.values()].join()).not.toMatch(secrets);

  app.goOnline();
  // Sending as Ben flushes only Ben's queue, so Ana's report must stay on the device.
  const ben = await app.signInNewMember();
  await send('from_ben');
  expect(await storedReports()).toMatchObject([{ user_id: ben.id, message: 'from_ben' }]);

  // Nothing below calls a flush, so the background sync has to send Ana's report after the
  // sign-in.
  const stop = startBackgroundSync();
  await app.signIn(ana);
  await eventually(async () => expect(await storedReports()).toHaveLength(2));
  stop();

  const report = (await storedReports()).find((row) => row.user_id === ana.id);
  expect(report).toMatchObject({
    message: '[REDACTED_EMAIL] sent [REDACTED_TOKEN] to [REDACTED_URL]',
    feature: 'auth',
    device_info: { os: 'ios', source: 'authLinks.open' },
  });
  expect(JSON.stringify(report)).not.toMatch(secrets);
});

test('each waiting report is delivered once, even if the connection is lost half way, and repeated reports are dropped', async () => {
  await app.signOut();
  app.goOffline();
  const messages = Array.from({ length: 15 }, (_, index) => `failure_${String.fromCharCode(97 + index)}`);
  // The second round repeats the same messages at once, so it adds nothing to the queue.
  for (const message of [...messages, ...messages]) await send(message);

  app.goOnline();
  // The connection drops after the first batch of 10 is stored, which leaves 5 of the 15 in the
  // queue.
  device.interceptNextRequest('client_error_logs', (request) => request().finally(app.goOffline));
  await flushQueueOnce();
  expect(await storedReports()).toHaveLength(10);

  app.goOnline();
  await Promise.all([flushQueueOnce(), flushQueueOnce()]);
  expect((await storedReports()).map((row) => row.message)).toEqual(messages);
});

test('the longest report fits into the table, regardless of its characters', async () => {
  // Postgres can't store the NUL, and each emoji takes two UTF-16 units, so 9000 of them make
  // 18,000.
  await sendClientErrorLog(normalizeUnknownError(new Error(`a\0${'🎉'.repeat(9000)}`)));
  expect(await storedReports()).toMatchObject([{ message: expect.stringMatching(/\[truncated\]$/) }]);
});
