import { once } from 'node:events';
import http from 'node:http';
import net from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';

import { WebSocket } from 'ws';

import { eventually } from '../testing/eventually';
import { setUpTestBackend } from '../testing/testBackend';

const TOKEN_SECONDS = 4;

const backend = setUpTestBackend({ accessTokenSeconds: TOKEN_SECONDS });

function call(path: string, token = backend.address.publishableKey, init: RequestInit = {}) {
  const { url, publishableKey } = backend.address;
  return fetch(url + path, {
    ...init,
    headers: { apikey: publishableKey, authorization: `Bearer ${token}` },
  });
}

async function openSocket(key = backend.address.publishableKey) {
  const socket = new WebSocket(`${backend.address.url}/realtime/v1/websocket?vsn=2.0.0&apikey=${key}`);
  await once(socket, 'open');
  return socket;
}

async function ask(socket: WebSocket, event: string, payload: unknown): Promise<string> {
  socket.send(JSON.stringify(['1', '1', 'realtime:hall', event, payload]));
  const [reply] = await once(socket, 'message');
  return JSON.parse(String(reply))[4].status;
}

async function admittedBy(token: string) {
  const socket = await openSocket();
  const realtime = (await ask(socket, 'phx_join', { access_token: token, config: {} })) === 'ok';
  socket.close();
  return {
    realtime,
    rest: (await call('/rest/v1/profiles?select=id', token)).status !== 401,
    auth: (await call('/auth/v1/user', token)).ok,
    storage: (await call('/storage/v1/object/list/any', token, { method: 'POST', body: '{}' })).ok,
    functions: (await call('/functions/v1/any', token)).status !== 401,
  };
}

const everywhere = (admitted: boolean) => ({
  realtime: admitted,
  rest: admitted,
  auth: admitted,
  storage: admitted,
  functions: admitted,
});

test('every service refuses a forged, unsigned, signed-out or expired token', async () => {
  const [staying, leaving] = await Promise.all([backend.createMember(), backend.createMember()]);
  let token = '';
  await eventually(async () => {
    // Retry, because on a slow machine a token may expire before all services have answered.
    token = (await backend.signIn(staying)).session.access_token;
    expect(await admittedBy(token)).toEqual(everywhere(true));
  });
  const [header, claims, signature] = token.split('.');
  const forged = [header, leaving.session.access_token.split('.')[1], signature].join('.');
  const unsigned = `${Buffer.from('{"alg":"none"}').toString('base64url')}.${claims}.`;

  await backend.service().auth.admin.signOut(leaving.session.access_token, 'local');
  for (const bad of [leaving.session.access_token, forged, unsigned]) {
    expect(await admittedBy(bad)).toEqual(everywhere(false));
  }
  await sleep(TOKEN_SECONDS * 1000);
  expect(await admittedBy(token)).toEqual(everywhere(false));
});

test('an unknown API key is refused', async () => {
  const response = await fetch(`${backend.address.url}/rest/v1/profiles`, { headers: { apikey: 'guess' } });
  expect(response.status).toBe(401);
  await expect(openSocket('guess')).rejects.toThrow('401');
});

test.each([
  ['/auth/v1/token?grant_type=password', '{"email":'],
  ['/auth/v1/token?grant_type=constructor', '{}'],
  ['/auth/v1/token?grant_type=password', '{"email": ["a"], "password": 1}'],
  ['/auth/v1/otp', '{"email": "a@example.com", "data": {"name": "\\u0000"}}'],
  ['/auth/v1/verify', 'null'],
  ['/rest/v1/profiles', '{"id":'],
  ['/storage/v1/object/sign/any', '[]'],
  ['/storage/v1/object/%00/name', 'x'],
  ['/realtime/v1/api/broadcast', '{"messages": [7]}'],
])('a malformed request to %s gets a client error', async (path, body) => {
  expect((await call(path, undefined, { method: 'POST', body })).status).toBe(400);
});

test("malformed bytes and socket frames don't stop the gateway", async () => {
  const raw = net.connect(Number(new URL(backend.address.url).port), '127.0.0.1').end('NOT HTTP\r\n\r\n');
  expect(String(await once(raw, 'data'))).toContain('400');

  for (const frame of ['{', '[1, 2]', Buffer.from([3, 255, 255, 255, 255, 255, 1]), Buffer.alloc(2 ** 21)]) {
    const socket = (await openSocket()).on('error', () => {});
    socket.send(frame);
    await new Promise((resolve) => socket.once('close', resolve));
  }

  const socket = await openSocket();
  expect(await ask(socket, 'phx_join', { config: 7 })).toBe('error');
  expect(await ask(socket, 'broadcast', {})).toBe('error');
  expect(await ask(socket, 'heartbeat', {})).toBe('ok');
  socket.close();
});

test('the inbox page shows codes on this machine, but not to other sites', async () => {
  const { inboxUrl } = backend.address;
  await backend.guest().auth.signInWithOtp({ email: 'reader@example.com' });

  const page = await fetch(inboxUrl, { headers: { origin: 'https://evil.example' } });
  const [rebound] = await once(http.get(inboxUrl, { headers: { host: 'evil.example' } }), 'response');

  expect(await page.text()).toContain((await backend.lastMessage('reader@example.com')).code);
  expect(page.headers.has('access-control-allow-origin')).toBe(false);
  expect(rebound.resume().statusCode).toBe(403);
  expect((await call('/dev/messages')).status).toBe(403);
});

test('the map provider accepts requests from any origin', async () => {
  const response = await fetch(
    `${backend.address.url}/map-provider/search/geocode/v6/forward?q=Miami&access_token=any`,
  );
  expect([response.status, response.headers.get('access-control-allow-origin')]).toEqual([200, '*']);
});
