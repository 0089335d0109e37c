// What staff approved is what they saw: whatever its author changes afterwards waits for them again.
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesUpdate } from '@/core/backend/database.generated';

const backend = setUpTestBackend({ functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });
let author: Member;

beforeAll(async () => {
  author = await backend.createMember();
});

test.each<[TablesUpdate<'watch_events'>]>([
  [{ city_key: 'miami' }],
  [{ event_category: 'nightlife' }],
  [{ is_world_cup_event: true }],
])('an event leaves its lists with %j', async (change) => {
  const id = await insertEvent(backend, { created_by: author.id, event_category: 'music' });
  await author.client.from('watch_events').update(change).eq('id', id).throwOnError();
  expect((await backend.guest().from('watch_events').select('id').eq('id', id)).data).toEqual([]);
});

test('an event leaves its lists with the name of another series, but not with the same', async () => {
  const id = await insertEvent(backend, { created_by: author.id });
  const link = async (p_series_name: string) => {
    await author.client.rpc('link_event_to_series', { p_event_id: id, p_series_name }).throwOnError();
    return (await backend.guest().from('watch_events').select('id').eq('id', id)).data?.length;
  };
  expect(await link('Free phones')).toBe(0);
  await backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [id]);
  expect([await link('Free phones'), await link('Win a phone')]).toEqual([1, 0]);
});

test('no member calls an event an official fan zone', async () => {
  const id = await insertEvent(backend, { created_by: author.id });
  const event = author.client.from('watch_events');
  const named = await event.update({ event_category: 'official_fan_zone' }).eq('id', id);
  expect(named.error?.message).toContain('event_form_invalid');
  const source_payload = { event_category: 'official_fan_zone' };
  const hidden = await event.update({ source_payload }).eq('id', id).select('source_payload').single();
  expect(hidden.data?.source_payload).not.toHaveProperty('event_category');
});

test.each([
  ['Shakira', false],
  ['ana rey', true],
])('a verified member who is now called "%s" is still verified: %s', async (display_name, isStill) => {
  const { id, client } = await backend.createMember();
  await backend.sql(`insert into profiles (id, display_name, is_verified) values ($1, 'Ana Rey', true)`, [
    id,
  ]);
  await client.from('profiles').update({ display_name }).eq('id', id).throwOnError();
  const { data } = await backend.guest().rpc('get_profile_cards', { p_ids: [id] });
  expect(data).toMatchObject([{ display_name, is_verified: isStill }]);
});

test.each<[TablesUpdate<'curated_lists'>, boolean]>([
  [{ title: 'Win a phone' }, false],
  [{ description: 'Win a phone' }, false],
  [{ city_key: 'miami' }, false],
  [{ title: 'Weekend picks' }, true],
])('a list with %j is featured and announced: %s', async (change, isStill) => {
  const [list] = await backend.sql<{ id: string }>(
    `with curator as (
       insert into public_entities (entity_type, name, claimed_by_user_id) values ('organization', 'Guides', $1) returning id),
     role as (insert into entity_roles select id, 'curator' from curator)
     insert into curated_lists (title, city_key, published_at, curator_entity_id)
     select 'Weekend picks', 'austin', now(), id from curator returning id`,
    [author.id],
  );
  const decisions = [
    `insert into curated_list_discovery_metadata (list_id, editorial_status) values ($1, 'approved')`,
    `insert into private.roundup_decisions (list_id, is_approved) values ($1, true)`,
  ];
  for (const decision of decisions) await backend.sql(decision, [list?.id]);
  await author.client
    .from('curated_lists')
    .update(change)
    .eq('id', list?.id ?? '')
    .throwOnError();
  const left = await backend.sql(
    `select from curated_list_discovery_metadata where list_id = $1
     union all select from private.roundup_decisions where list_id = $1`,
    [list?.id],
  );
  expect(left).toHaveLength(isStill ? 2 : 0);
});

test('a new organization is its claimant’s alone until it is approved, and a suspended one has no page', async () => {
  const ask = { p_name: 'Zephyr Nights', p_website_url: 'https://evil.example' };
  const { data: id } = await author.client.rpc('request_new_organization_entity', ask).throwOnError();
  const isRead = async (reader = backend.guest()) =>
    (await reader.from('public_entities').select('id').eq('id', id).throwOnError()).data.length > 0;
  expect([await isRead(), await isRead(author.client)]).toEqual([false, true]);

  await backend.sql(`update entity_claims set status = 'approved' where public_entity_id = $1`, [id]);
  expect(await isRead()).toBe(true);
  for (const status of ['suspended', 'active']) {
    await backend.sql(
      `update organizers set submission_status = $2
       where id = (select organizer_id from organizer_public_entities where public_entity_id = $1)`,
      [id, status],
    );
    expect(await isRead()).toBe(status === 'active');
  }
});
