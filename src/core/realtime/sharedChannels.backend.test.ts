import type { Socket } from 'node:net';

import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';

import { getSupabase } from '../backend/client';
import { createSharedChannels, reconnectChannels } from './sharedChannels';

const app = setUpApp();
const subscribe = createSharedChannels<string>();

async function listen() {
  const heard: string[] = [];
  let joined = false;
  const leave = subscribe(
    {
      name: 'lobby',
      bind: (channel, deliver) => channel.on('broadcast', { event: '*' }, ({ event }) => deliver(event)),
    },
    (word) => heard.push(word),
    (status) => (joined = status === 'SUBSCRIBED'),
  );
  await eventually(() => expect(joined).toBe(true));
  return { heard, leave };
}

const say = (word: string) => app.backend.service().channel('lobby').httpSend(word, {});

test('listeners share a channel, which reopens at once after closing and is never shared by two accounts', async () => {
  await app.signInNewMember();
  const [first, second] = await Promise.all([listen(), listen()]);
  expect(getSupabase().getChannels()).toHaveLength(1);

  first.leave();
  first.leave();
  await say('one');
  await eventually(() => expect(second.heard).toEqual(['one']));

  second.leave();
  const reopened = await listen();
  await say('two');
  await eventually(() => expect(reopened.heard).toEqual(['two']));

  await app.signInNewMember();
  const nextMember = await listen();
  reopened.leave();
  await say('three');
  await eventually(() => expect(nextMember.heard).toEqual(['three']));
  expect([first.heard, reopened.heard]).toEqual([[], ['two']]);

  nextMember.leave();
  await eventually(() => expect(getSupabase().getChannels()).toEqual([]));
});

test('a channel receives messages again after its connection was cut silently', async () => {
  const { heard, leave } = await listen();
  const { socketAdapter } = getSupabase().realtime as unknown as {
    socketAdapter: { socket: { conn: { _socket: Socket } } };
  };
  const { _socket: socket } = socketAdapter.socket.conn;
  socket.pause();
  socket.write = () => true;

  await reconnectChannels();
  await eventually(() => expect(getSupabase().getChannels()).toMatchObject([{ state: 'joined' }]));
  await say('back');
  await eventually(() => expect(heard).toEqual(['back']));
  socket.destroy();
  leave();
});

test('a channel that the backend closes is joined again', async () => {
  const { heard, leave } = await listen();
  const [channel] = getSupabase().getChannels();
  // One more call than the backend allows.
  for (let call = 1; call <= 6; call++) void channel?.track({ call });
  await eventually(() => expect(channel?.state).toBe('closed'));

  await eventually(() => expect(getSupabase().getChannels()).toMatchObject([{ state: 'joined' }]));
  await say('back');
  await eventually(() => expect(heard).toEqual(['back']));
  leave();
});
