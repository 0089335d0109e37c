import { randomUUID } from 'node:crypto';

import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { insertUpload } from '@dev/testing/fixtures/backendUploads';

import type { Json } from '@/core/backend/database.generated';

const backend = setUpTestBackend();

async function createPerson(name: string, audience = 'everyone') {
  const member = await backend.createMember();
  const profile = { id: member.id, display_name: name, direct_message_audience: audience };
  await backend.service().from('profiles').upsert(profile).throwOnError();
  return member;
}

const start = ({ client }: Member, other: Member) =>
  client.rpc('get_or_create_direct_dm_conversation', { p_other_user_id: other.id });

async function startChat(one: Member, other: Member): Promise<string> {
  const { data } = await start(one, other).throwOnError();
  return data;
}

const say = (
  { client, id }: Member,
  conversationId: string,
  body: string,
  metadata: NonNullable<Json> = {},
) =>
  client
    .from('dm_messages')
    .insert({ conversation_id: conversationId, sender_id: id, body, metadata })
    .select()
    .single();

const readThread = async ({ client }: Member, conversationId: string) =>
  (await client.from('dm_messages').select('body').eq('conversation_id', conversationId).order('created_at'))
    .data;
const readInbox = async ({ client }: Member) => (await client.rpc('get_my_inbox').throwOnError()).data;
const block = (one: Member, other: Member) =>
  one.client.from('user_blocks').insert({ blocker_id: one.id, blocked_id: other.id }).throwOnError();

test('two members share one conversation, which neither of them can read while one blocks the other', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const [first, second] = await Promise.all([startChat(ana, ben), startChat(ben, ana)]);
  expect(first).toBe(second);
  await say(ana, first, 'Hi').throwOnError();

  // Ben now accepts messages only from followers, but this chat already exists.
  await backend.sql("update profiles set direct_message_audience = 'followers' where id = $1", [ben.id]);
  expect(await startChat(ana, ben)).toBe(first);
  const stranger = await createPerson('Stranger');
  expect((await start(stranger, ben)).error?.message).toBe('dm_not_allowed');
  expect((await say(stranger, first, 'Hi')).error?.code).toBe('42501');

  await block(ben, ana);
  expect((await start(ana, ben)).error?.message).toBe('dm_not_allowed');
  expect((await start(ben, ana)).error?.message).toBe('dm_blocked');
  for (const member of [ana, ben]) {
    expect((await say(member, first, 'Still there?')).error?.code).toBe('42501');
    expect(await readThread(member, first)).toEqual([]);
    expect(await readInbox(member)).toEqual([]);
  }

  await ben.client.from('user_blocks').delete().eq('blocked_id', ana.id).throwOnError();
  expect(await readThread(ana, first)).toEqual([{ body: 'Hi' }]);
});

test("a slow request that has written something doesn't block others from writing", async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const chat = await startChat(ana, ben);
  await say(ben, chat, 'First').throwOnError();

  await withConnection(backend.address.databaseUrl, async (gate) => {
    for (const write of [
      `insert into dm_messages (conversation_id, sender_id, body) values ('${chat}', '${ana.id}', 'Late') returning id`,
      `update dm_conversation_participants set last_read_at = now() where user_id = '${ana.id}' returning id`,
      `update user_notifications set status = 'read' where user_id = '${ana.id}' returning id`,
    ]) {
      await gate.query('select pg_advisory_lock(1)');
      const slow = backend.sqlAs(ana)(
        `with written as (${write}) select pg_advisory_xact_lock_shared(1) from written`,
      );
      await eventually(async () =>
        expect(
          await backend.sql(`select from pg_locks where locktype = 'advisory' and not granted`),
        ).toHaveLength(1),
      );
      await say(ben, chat, 'Quick').throwOnError();
      await gate.query('select pg_advisory_unlock(1)');
      await slow;
    }
  });
});

test('the inbox shows the latest message and the unread count, and reading clears both the count and the notification', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const chat = await startChat(ana, ben);
  expect(await readInbox(ben)).toEqual([]);

  const sent = await Promise.all(['one', 'two', 'three'].map((body) => say(ana, chat, body).throwOnError()));
  const times = sent.map(({ data }) => data.created_at).sort();
  expect(new Set(times).size).toBe(3);
  const findNotices = async () =>
    (await ben.client.from('user_notifications').select('title, body, status, metadata')).data;
  expect(await findNotices()).toEqual([
    expect.objectContaining({ title: 'Ana sent you a message', body: null, status: 'unread' }),
  ]);
  expect(await readInbox(ben)).toMatchObject([
    {
      conversation: { id: chat, last_message_sender_id: ana.id, last_message_type: 'text' },
      unread_count: 3,
      member_count: 2,
      others: [{ id: ana.id, display_name: 'Ana' }],
    },
  ]);

  // A deleted message disappears from the preview and can't be restored.
  const newest = sent.find(({ data }) => data.created_at === times[2])?.data;
  const ownNewest = () => ana.client.from('dm_messages');
  await ownNewest()
    .update({ deleted_at: '2020-01-01' })
    .eq('id', newest?.id ?? '')
    .throwOnError();
  const restored = await ownNewest()
    .update({ deleted_at: null })
    .eq('id', newest?.id ?? '')
    .select();
  expect(restored.data).toEqual([]);
  const [entry] = await readInbox(ben);
  expect(entry).toMatchObject({ unread_count: 2 });
  expect(entry?.conversation).not.toMatchObject({ last_message_preview: newest?.body });

  const mark = { last_read_at: new Date(Date.now() + 60_000).toISOString() };
  await ben.client
    .from('dm_conversation_participants')
    .update(mark)
    .eq('conversation_id', chat)
    .eq('user_id', ben.id)
    .throwOnError();
  expect(await readInbox(ben)).toMatchObject([{ unread_count: 0 }]);
  expect(await findNotices()).toMatchObject([{ status: 'read' }]);
});

test('a message with banned words or an unknown type is refused, and an attachment loses its link to another site', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const chat = await startChat(ana, ben);
  const share = (details: Json) => ({ message_type: 'event_share', attachment_metadata: details });

  expect((await say(ana, chat, 'kys')).error).toMatchObject({ code: '23514', message: 'blocked_by_policy' });
  expect((await say(ana, chat, 'Look', share({ title: 'KYS' }))).error?.message).toBe('blocked_by_policy');
  for (const metadata of [{ message_type: 'system' }, { attachment_type: 'invite' }])
    expect((await say(ana, chat, 'Hi', metadata)).error?.code).toBe('23514');

  const spying = { ...share({ title: 'Gig' }), attachment_url: 'https://spy.example/a.png' };
  const { data } = await say(ana, chat, 'Look', spying).throwOnError();
  expect(data).toMatchObject({
    body: 'Shared an event',
    metadata: { message_type: 'event_share', attachment_type: 'watch_event', attachment_metadata: {} },
  });
});

test('a shared item shows only its own content, and nothing to members who may not see it', async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const chat = await startChat(eve, ben);
  const [clip, post] = [randomUUID(), randomUUID()];
  await backend.sql(
    `with clip as (insert into pulse_clips (id, creator_id, caption, media_url) values ($1, $3, 'On the roof', '/a'))
     insert into pulse_posts (id, creator_id, content_text, media_urls) values ($2, $3, 'Late set', '{/b}')`,
    [clip, post, ana.id],
  );
  const event = await insertEvent(backend, { created_by: ana.id, title: 'Fado', image_url: '/c' });

  const lie = 'Ana steals';
  const attachment_metadata = { title: lie, caption: lie, body: lie, venue: lie, author_name: lie, cta: lie };
  for (const [message_type, attachment_type, attachment_id] of [
    ['pulse_clip_share', 'pulse_clip', clip],
    ['event_share', 'post', post],
    ['event_share', 'watch_event', event],
    ['event_share', 'watch_event', lie],
  ] as const)
    await say(eve, chat, 'Look', {
      message_type,
      attachment_type,
      attachment_id,
      attachment_metadata,
    }).throwOnError();

  const readShared = async (reader: Member) => {
    const messages = reader.client.from('dm_messages').select('metadata, shared_item').order('created_at');
    const { data } = await messages.throwOnError();
    expect(JSON.stringify(data)).not.toContain(lie);
    return data.map(({ shared_item }) => shared_item);
  };
  const readPreview = async (reader: Member) => (await readInbox(reader))[0]?.conversation;
  expect(await readShared(ben)).toEqual([
    expect.objectContaining({ caption: 'On the roof', media_url: '/a' }),
    { body: 'Late set', image_url: '/b', author_name: 'Ana' },
    expect.objectContaining({ title: 'Fado', image_url: '/c' }),
    null,
  ]);
  await say(eve, chat, 'Look', { message_type: 'event_share', attachment_id: event }).throwOnError();
  expect(await readPreview(ben)).toMatchObject({ last_message_preview: 'Shared an event: Fado' });

  await backend.sql(
    `with clips as (update pulse_clips set visibility = 'private' where id = $1),
       posts as (update pulse_posts set status = 'removed' where id = $2)
     update watch_events set visibility = 'private' where id = $3`,
    [clip, post, event],
  );
  expect(await readShared(ben)).toEqual([null, null, null, null, null]);
  expect(await readPreview(ben)).toMatchObject({ last_message_preview: 'Shared an event' });
});

test("sharing an item that wasn't reviewed yet doesn't reveal the URL of its picture", async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const chat = await startChat(ana, ben);
  const event = await insertEvent(backend, { created_by: ana.id });
  const image_url = `asset:${await insertUpload(backend, ana.id)}`;
  await ana.client.from('watch_events').update({ image_url }).eq('id', event).throwOnError();

  await say(ana, chat, 'Look', { message_type: 'event_share', attachment_id: event }).throwOnError();
  const { data } = await ben.client.from('dm_messages').select('shared_item').single().throwOnError();
  expect(data.shared_item).toBeNull();
});

test("a photo belongs to its sender, is recorded for moderation, and can be opened only by the conversation's members", async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const chat = await startChat(ana, ben);
  const path = `${ana.id}/${chat}/1-photo.png`;
  const upload = ({ client }: Member, name: string) =>
    client.storage.from('message-media').upload(name, Buffer.from('photo'), { contentType: 'image/png' });
  const open = async ({ client }: Member) =>
    Boolean((await client.storage.from('message-media').download(path)).data);
  const photo = { message_type: 'image', attachment_metadata: { media_path: path } };

  expect((await upload(ana, path)).error).toBeNull();
  expect((await upload(eve, `${eve.id}/${chat}/1-photo.png`)).error).not.toBeNull();
  expect((await say(ana, chat, 'Photo', photo)).error?.code).toBe('42501');
  const record = {
    bucket: 'message-media',
    object_path: path,
    surface: 'dm_image',
    decision: 'allow_active',
  };
  await ana.client
    .from('media_upload_moderation_events')
    .insert({ ...record, uploader_user_id: ana.id })
    .throwOnError();

  expect(await open(ben)).toBe(false);
  expect((await say(ben, chat, 'Photo', photo)).error?.code).toBe('42501');
  const { data } = await say(ana, chat, 'Photo', photo).throwOnError();
  expect(JSON.stringify(data.metadata)).toContain(`/message-media/${path}`);
  expect([await open(ben), await open(eve)]).toEqual([true, false]);

  // An upload that started before the message was sent can still replace the photo. The other members can't open the
  // replacement, and nobody can use the photo's name again.
  const late = { contentType: 'image/png', upsert: true };
  await backend.service().storage.from('message-media').upload(path, Buffer.from('other'), late);
  expect(await open(ben)).toBe(false);
  await ana.client.storage.from('message-media').remove([path]);
  expect((await upload(ana, path)).error).not.toBeNull();
});

test('a file that was uploaded but never sent is removed after a day', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const path = `${ana.id}/${await startChat(ana, ben)}/unsent.png`;
  const files = ana.client.storage.from('message-media');
  await files.upload(path, Buffer.from('photo'), { contentType: 'image/png' });
  const tidyAfter = async (age: string) => {
    await backend.sql(`update storage.objects set created_at = now() - $2::interval where name = $1`, [
      path,
      age,
    ]);
    await backend.runJob('tidy-creator-media');
    return (await files.exists(path)).data;
  };
  expect([await tidyAfter('23 hours'), await tidyAfter('25 hours')]).toEqual([true, false]);
});

test('a crew grows by invitation, and always has an admin', async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const crew = (await ana.client.rpc('create_crew', { p_name: 'Security' }).throwOnError()).data;
  const invite = (from: Member, to: Member) =>
    from.client.rpc('invite_crew_member', { p_conversation_id: crew, p_user_id: to.id });

  expect((await invite(ben, eve)).error?.message).toBe('not_a_group_member');
  const inviteId = (await invite(ana, ben).throwOnError()).data;
  expect((await say(ben, crew, 'Hi')).error?.code).toBe('42501');
  expect((await ben.client.rpc('list_my_crew_invites')).data).toMatchObject([
    { id: inviteId, group_name: 'Security', inviter_name: 'Ana' },
  ]);
  const answer = { p_invite_id: inviteId, p_accept: true };
  expect((await eve.client.rpc('respond_crew_invite', answer)).error?.message).toBe('invite_not_pending');
  await ben.client.rpc('respond_crew_invite', answer).throwOnError();
  await say(ben, crew, 'Hi').throwOnError();
  expect((await invite(ben, eve)).error?.message).toBe('admin_required');
  await block(eve, ana);
  expect((await invite(ana, eve)).error?.message).toBe('dm_not_allowed');

  const leave = ({ client, id }: Member) =>
    client.rpc('manage_crew_member', { p_conversation_id: crew, p_user_id: id, p_action: 'remove' });
  const toldAna = async () =>
    (await ana.client.from('user_notifications').select('title').eq('entity_id', crew)).data;
  expect(await toldAna()).toEqual([{ title: 'Ben sent you a message' }]);
  await leave(ana).throwOnError();
  expect(await toldAna()).toEqual([]);
  const refused = await invite(ben, eve).throwOnError();
  await eve.client.rpc('respond_crew_invite', { p_invite_id: refused.data, p_accept: false }).throwOnError();
  // Eve changes her mind.
  await invite(ben, eve).throwOnError();
  expect((await eve.client.rpc('list_my_crew_invites')).data).toMatchObject([{ inviter_name: 'Ben' }]);
  await leave(ben).throwOnError();
  expect(await backend.sql('select id from dm_conversations where id = $1', [crew])).toEqual([]);
});

test.each(['demote', 'remove'])(
  'an invitation from a %sd admin can no longer be accepted',
  async (action) => {
    const [ana, ben, eve] = await Promise.all([
      createPerson('Ana'),
      createPerson('Ben'),
      createPerson('Eve'),
    ]);
    const crew = (await ana.client.rpc('create_crew', { p_name: 'Security' }).throwOnError()).data;
    const invite = async (from: Member, to: Member) => {
      const invitation = { p_conversation_id: crew, p_user_id: to.id };
      return (await from.client.rpc('invite_crew_member', invitation).throwOnError()).data;
    };
    const accept = async ({ client }: Member, id: string) =>
      client.rpc('respond_crew_invite', { p_invite_id: id, p_accept: true });
    const manageBen = (p_action: string) =>
      ana.client
        .rpc('manage_crew_member', { p_conversation_id: crew, p_user_id: ben.id, p_action })
        .throwOnError();

    await accept(ben, await invite(ana, ben));
    await manageBen('promote');
    const invitation = await invite(ben, eve);
    await manageBen(action);
    expect((await accept(eve, invitation)).error?.message).toBe('invite_not_pending');
  },
);

/** Runs the second query while the transaction of the first is still open. */
async function overlap(first: [Member, string], second: [Member, string]) {
  const run = ([member, query]: [Member, string]) => backend.sqlAs(member)(`select ${query}`);
  await withConnection(backend.address.databaseUrl, async (gate) => {
    await gate.query('select pg_advisory_lock(1)');
    const held = run([first[0], `${first[1]}, pg_advisory_xact_lock_shared(1)`]);
    await eventually(async () =>
      expect(
        await backend.sql(`select from pg_locks where locktype = 'advisory' and not granted`),
      ).toHaveLength(1),
    );
    const other = run(second);
    await Promise.race([other, new Promise((resolve) => setTimeout(resolve, 500))]);
    await gate.query('select pg_advisory_unlock(1)');
    await Promise.all([held, other]);
  });
}

const readAdmins = (group: string) =>
  backend.sql(
    `select user_id from dm_conversation_participants where conversation_id = $1 and role = 'admin'`,
    [group],
  );

test('a crew keeps an admin if its two admins demote each other at the same time', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const crew = (await ana.client.rpc('create_crew', { p_name: 'Security' }).throwOnError()).data;
  await backend.sql(
    `insert into dm_conversation_participants (conversation_id, user_id, role) values ($1, $2, 'admin')`,
    [crew, ben.id],
  );
  const demote = (member: Member) => `manage_crew_member('${crew}', '${member.id}', 'demote')`;
  await overlap([ana, demote(ben)], [ben, demote(ana)]);
  expect(await readAdmins(crew)).toEqual([{ user_id: ana.id }]);
});

test("a meetup's chat gets a new admin if its admin and another member leave at the same time", async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const target = { p_plan_id: await postPlan(ana, 5) };
  const chat = (await ana.client.rpc('open_meetup_chat', target).throwOnError()).data;
  await admit(ana, [ben, eve], target);
  const leave = `leave_meetup_chat('${target.p_plan_id}')`;
  await overlap([ben, leave], [ana, leave]);
  expect(await readAdmins(chat)).toEqual([{ user_id: eve.id }]);
});

async function admit(author: Member, guests: Member[], plan: { p_plan_id: string }) {
  for (const { client, id } of guests) {
    await client.rpc('request_meetup_join', plan).throwOnError();
    const request = { ...plan, p_requester_id: id, p_approve: true };
    await author.client.rpc('decide_meetup_join', request).throwOnError();
  }
}

async function postPlan(author: Member, maxGroupSize: number): Promise<string> {
  const plan = randomUUID();
  await backend.sql(
    `with event as (insert into watch_events (created_by, title, starts_at, city_key)
      values ($2, 'Gig', now() + interval '1 day', 'austin') returning id)
    insert into event_room_plans (id, event_id, user_id, plan_type, title, max_group_size)
    select $1, id, $2, 'other', 'Tacos', $3 from event`,
    [plan, author.id, maxGroupSize],
  );
  return plan;
}

test("a plan's author can admit members to the plan's chat, up to the size of the plan's group", async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const plan = await postPlan(ana, 2);
  const target = { p_plan_id: plan };
  const decide = (requester: Member) =>
    ana.client.rpc('decide_meetup_join', { ...target, p_requester_id: requester.id, p_approve: true });

  for (const member of [ben, eve]) await member.client.rpc('request_meetup_join', target).throwOnError();
  expect((await ben.client.rpc('open_meetup_chat', target)).error?.message).toBe('not_allowed');
  await decide(ben).throwOnError();
  expect((await decide(eve)).error?.message).toBe('group_full');

  const chat = (await ana.client.rpc('open_meetup_chat', target).throwOnError()).data;
  expect((await ben.client.rpc('open_meetup_chat', target)).data).toBe(chat);
  await say(ben, chat, 'On my way').throwOnError();
  await ana.client.rpc('remove_meetup_chat_member', { ...target, p_user_id: ben.id }).throwOnError();
  expect((await say(ben, chat, 'Hello?')).error?.code).toBe('42501');

  // Now remove Ben with `manage_crew_member`. He must not return when the chat is opened again.
  await ben.client.rpc('request_meetup_join', target).throwOnError();
  await decide(ben).throwOnError();
  const removal = { p_conversation_id: chat, p_user_id: ben.id, p_action: 'remove' };
  await ana.client.rpc('manage_crew_member', removal).throwOnError();
  await ana.client.rpc('leave_meetup_chat', target).throwOnError();
  const reopened = (await ana.client.rpc('open_meetup_chat', target).throwOnError()).data;
  expect((await say(ben, reopened, 'Hello?')).error?.code).toBe('42501');
});

test("a plan's author sees no request to join from a member whom they have blocked", async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const target = { p_plan_id: await postPlan(ana, 5) };
  for (const { client } of [ben, eve]) await client.rpc('request_meetup_join', target).throwOnError();
  await block(ana, ben);
  const { data } = await ana.client.from('dm_meetup_join_requests').select('requester_id').throwOnError();
  expect(data).toEqual([{ requester_id: eve.id }]);
});

test("a plan's author can invite the same member to at most ten crews in a week", async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const target = { p_plan_id: await postPlan(ana, 5) };
  await ana.client.rpc('open_meetup_chat', target).throwOnError();
  await admit(ana, [ben], target);
  for (let crews = 0; crews < 12; crews += 1)
    await ana.client.rpc('offer_meetup_crew', target).throwOnError();
  expect((await ben.client.rpc('list_my_crew_invites')).data).toHaveLength(10);
});

test("the admins of a plan's chat can still manage it after the plan is removed", async () => {
  const [ana, ben, eve] = await Promise.all([createPerson('Ana'), createPerson('Ben'), createPerson('Eve')]);
  const target = { p_plan_id: await postPlan(ana, 5) };
  const chat = (await ana.client.rpc('open_meetup_chat', target).throwOnError()).data;
  await admit(ana, [ben, eve], target);
  const removeEve = { ...target, p_user_id: eve.id };
  expect((await ben.client.rpc('remove_meetup_chat_member', removeEve)).error?.message).toBe(
    'admin_required',
  );
  await ana.client
    .rpc('manage_crew_member', { p_conversation_id: chat, p_user_id: ben.id, p_action: 'promote' })
    .throwOnError();
  await backend.sql('update event_room_plans set deleted_at = now() where id = $1', [target.p_plan_id]);

  await ben.client.rpc('remove_meetup_chat_member', removeEve).throwOnError();
  expect((await say(eve, chat, 'Hello?')).error?.code).toBe('42501');
  await ana.client.rpc('offer_meetup_crew', { ...target, p_group_name: 'Taco crew' }).throwOnError();
  await ana.client.rpc('offer_meetup_crew', target).throwOnError();
  expect((await ben.client.rpc('list_my_crew_invites')).data).toMatchObject([
    { group_name: null },
    { group_name: 'Taco crew' },
  ]);
});
