/*
 * Tests realtime channels through the real Supabase client: row changes, broadcasts, presence and
 * private channels. Each test gets two new members and an empty `notes` table, while the schema is
 * made once. The helpers join a channel and return an array that its listeners go on filling.
 * Deliveries arrive later, so the tests poll that array with `eventually`.
 */
import type { RealtimeChannel } from '@supabase/supabase-js';

import type { Member } from '../testing/backendKit';
import { joinChannel } from '../testing/channels';
import { eventually } from '../testing/eventually';
import { extendSchema } from '../testing/scratchSchema';
import { setUpTestBackend } from '../testing/testBackend';

const backend = setUpTestBackend();
let ana: Member;
let ben: Member;

// `notes` has a row policy and a column, `secret`, that members can't select. `unpublished` stays
// out of the publication. In a topic `den:<a>:<b>`, both members match the read policy, but the
// write policy wants the id right after `den:`, so only the first may send.
beforeAll(() =>
  extendSchema(
    backend,
    `create table notes (id int primary key, owner uuid, stars int, body text, secret text default 'hush');
     alter table notes enable row level security;
     create policy own on notes to authenticated using (owner = auth.uid());
     revoke select on notes from authenticated;
     grant select (id, owner, stars, body) on notes to authenticated;
     alter publication supabase_realtime add table notes;
     create table unpublished (id int primary key);
     create policy den_read on realtime.messages for select to authenticated
       using (realtime.topic() like 'den:%' || auth.uid() || '%');
     create policy den_write on realtime.messages for insert to authenticated
       with check (realtime.topic() like 'den:' || auth.uid() || '%')`,
  ),
);

beforeEach(async () => {
  [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  await backend.sql('truncate notes');
});

const addNote = (id: number, { id: owner }: Member, stars = 0, body = '') =>
  backend.sql('insert into notes values ($1, $2, $3, $4)', [id, owner, stars, body]);

/**
 * The returned array is live: changes are pushed into it after the function has returned. A
 * deletion has no new row, so its old one is recorded.
 */
async function watchNotes({ client }: Member, filter?: string, table = 'notes') {
  const changes: object[] = [];
  const channel = client
    .channel(`${table}:${filter}`)
    .on('postgres_changes', { event: '*', schema: 'public', table, filter }, (change) =>
      changes.push({ type: change.eventType, row: change.eventType === 'DELETE' ? change.old : change.new }),
    );
  await joinChannel(channel);
  return changes;
}

/**
 * What is heard is kept as bare text, so a test can compare it with a list of words. `say`
 * resolves to the status of the sending.
 */
async function listen(channel: RealtimeChannel) {
  const heard: unknown[] = [];
  await joinChannel(channel.on('broadcast', { event: 'say' }, ({ payload }) => heard.push(payload.text)));
  return {
    heard,
    say: (text: string) => channel.send({ type: 'broadcast', event: 'say', payload: { text } }),
  };
}

describe('subscriptions to row changes', () => {
  test('deliver only the rows and columns that the subscriber may read, even if they are large', async () => {
    const changes = await watchNotes(ana);
    // A Postgres notification carries less than 8000 bytes by default, so this body couldn't
    // travel in one.
    const body = 'x'.repeat(20_000);

    await addNote(1, ben);
    await addNote(2, ana, 1, body);
    // This also changes Ben's note, which must not show up in Ana's list.
    await backend.sql(`update notes set stars = 5, body = 'short'`);
    await eventually(() => expect(changes).toHaveLength(2));
    await backend.sql('delete from notes where id = 2');

    await eventually(() =>
      expect(changes).toEqual([
        { type: 'INSERT', row: { id: 2, owner: ana.id, stars: 1, body } },
        { type: 'UPDATE', row: { id: 2, owner: ana.id, stars: 5, body: 'short' } },
        { type: 'DELETE', row: { id: 2 } },
      ]),
    );
  });

  // As texts, "10" sorts before "9", so `gt.9` passes only if the numbers are compared as numbers.
  // The note with 9 stars fails each of the three filters.
  test.each(['stars=eq.10', 'stars=gt.9', 'stars=in.(3,10)'])('apply the filter %s', async (filter) => {
    const changes = await watchNotes(ana, filter);
    await addNote(1, ana, 9);
    await addNote(2, ana, 10);
    await eventually(() => expect(changes).toMatchObject([{ row: { id: 2 } }]));
  });

  test('are refused for a hidden column, a missing column or an unpublished table, and the last two are recorded as schema errors', async () => {
    await expect(watchNotes(ana, 'secret=eq.hush')).rejects.toThrow('Permission denied');
    await expect(watchNotes(ana, 'missing=eq.1')).rejects.toThrow('"missing" does not exist');
    await expect(watchNotes(ana, undefined, 'unpublished')).rejects.toThrow('not in the publication');
    // The hidden column is refused as `forbidden`, not as an unfit subscription, so it isn't among
    // the recorded errors.
    expect(await backend.takeSchemaErrors()).toHaveLength(2);
  });

  test('end with the session', async () => {
    const changes = await watchNotes(ana);
    await backend.sql('delete from auth.sessions where user_id = $1', [ana.id]);
    // Ana owns this note and could read it, but it is written after her session is gone and must
    // not arrive.
    await addNote(1, ana);
    await eventually(() => expect(ana.client.getChannels()).toEqual([]));
    expect(changes).toEqual([]);
  });
});

test('a broadcast from a socket or a request reaches the others in the channel', async () => {
  const sender = await listen(ana.client.channel('plaza'));
  const listener = await listen(backend.guest().channel('plaza'));

  // The sender doesn't hear its own word, since the channel doesn't ask for that with `self`. A
  // posted message has no sending socket to leave out, so both hear it.
  await sender.say('olá');
  await eventually(() => expect(listener.heard).toEqual(['olá']));
  await ben.client.channel('plaza').httpSend('say', { text: 'posted' });

  await eventually(() => expect([sender.heard, listener.heard]).toEqual([['posted'], ['olá', 'posted']]));
});

test('presence shows who is there, their updates and lost connections', async () => {
  const enter = ({ id, client }: Member) =>
    joinChannel(
      client
        .channel('hall', { config: { presence: { key: id } } })
        .on('presence', { event: 'sync' }, () => {}),
    );
  const first = await enter(ana);
  await first.track({ mood: 'calm' });
  const second = await enter(ben);
  await eventually(() => expect(second.presenceState()).toMatchObject({ [ana.id]: [{ mood: 'calm' }] }));

  // Tracking again replaces the entry: the expected list has one item, not a calm and a loud one.
  await first.track({ mood: 'loud' });
  await eventually(() => expect(second.presenceState()).toMatchObject({ [ana.id]: [{ mood: 'loud' }] }));

  // No untrack is sent here. The closed socket alone must remove Ana from the list.
  await ana.client.realtime.disconnect();
  await eventually(() => expect(second.presenceState()).toEqual({}));
});

test("a private channel's policies decide who can join it and who can send messages", async () => {
  // Ana comes first in the topic and may write; Ben may only read. The stranger's id isn't in it
  // at all.
  const topic = `den:${ana.id}:${ben.id}`;
  // With `ack`, sending waits for the server's reply, so a refused message shows up as `error`.
  const config = { private: true, broadcast: { ack: true } };
  const stranger = await backend.createMember();
  const host = await listen(ana.client.channel(topic, { config }));
  const visitor = await listen(ben.client.channel(topic, { config }));
  // This guest joins a public channel with the same name, which must stay silent throughout.
  const namesake = await listen(backend.guest().channel(topic));

  await expect(listen(stranger.client.channel(topic, { config }))).rejects.toThrow('Unauthorized');
  await expect(stranger.client.channel(topic, { config }).httpSend('say', {})).rejects.toThrow(
    'Unauthorized',
  );
  expect(await visitor.say('unasked')).toBe('error');
  expect(await host.say('welcome')).toBe('ok');
  await backend.sql(`select realtime.send('{"text": "from sql"}', 'say', $1)`, [topic]);

  await eventually(() =>
    expect([host.heard, visitor.heard]).toEqual([['from sql'], ['welcome', 'from sql']]),
  );
  expect(namesake.heard).toEqual([]);
});
