import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
let member: Member;

beforeAll(async () => {
  member = await backend.createMember();
  await member.client.from('profiles').insert({ id: member.id, display_name: 'Ana' }).throwOnError();
});

const refusalOf = async (p_name: string) =>
  (await backend.guest().rpc('get_name_refusal', { p_name }).throwOnError()).data;

test.each([
  [
    'name_looks_official',
    [
      'Oravine Support',
      'Оravine Help',
      'O r a v i n e',
      'Orav1ne',
      'Or@v|ne',
      'ORΛVINΞ',
      'TheOravineTeam',
      '🇴🇷🇦🇻🇮🇳🇪',
      'The\u200bOravine',
      'Support Team',
      'Support24',
      'Trust & Safety',
      'Équipe de support',
      'Segurança',
      'Atención al cliente',
      'Ana ✔️',
    ],
  ],
  [
    'name_has_address',
    ['Pay at evil.com', 'Crypto.com Support', 'www.evil.zz', 'evil．net', 't.me/evil', 'me@evil.zz'],
  ],
  ['blocked_by_policy', ['Kys', 'Кys', 'ChildPorn', 'Wetbacks', 'Kіll yourself!', 'Ana, kys', 'Puta sudaca']],
  [
    null,
    [
      'Nora Vine',
      'Ora Vineyards',
      'Isadoravinet',
      'Zamora Viñedos',
      'Kike',
      'Mátate de risa',
      'will.i.am',
      'Lakers at Crypto.com Arena',
      'Lisbon 12.07/14.07',
      'Ana.López',
      'Ma.de la Luz',
      'Austin Support Group',
      '李小龙',
    ],
  ],
])('a name is refused with the reason %s, or accepted', async (reason, names) => {
  const answers = await Promise.all(names.map(async (name) => [name, await refusalOf(name)]));
  expect(answers).toEqual(names.map((name) => [name, reason]));
});

test('one rule applies to the names of members, crews, series, organizations and home towns', async () => {
  const { client, id } = member;
  const eventId = await insertEvent(backend, { created_by: id });
  const name = 'Oravine Support';
  const answers = await Promise.all([
    client.from('profiles').update({ display_name: name }).eq('id', id),
    client.from('profiles').update({ username: 'oravine_support' }).eq('id', id),
    client.from('profiles').update({ home_city: name }).eq('id', id),
    client.from('fan_passports').insert({ user_id: id, home_city_name: name }),
    client.rpc('create_crew', { p_name: name }),
    client.rpc('link_event_to_series', { p_event_id: eventId, p_series_name: name }),
    client.rpc('create_my_curator_organization', {
      p_name: name,
      p_city_name: 'Austin',
      p_categories: ['music'],
    }),
    client.rpc('request_new_organization_entity', { p_name: name }),
    client.rpc('resolve_or_create_public_entity', { p_entity_type: 'organizer', p_name: name }),
  ]);
  expect(answers.map(({ error }) => error?.message)).toEqual(answers.map(() => 'name_looks_official'));
});

test("staff can give Oravine's own account its name, and its owner can edit the rest", async () => {
  const { client, id } = await backend.createMember();
  await backend.sql(
    `insert into profiles (id, display_name, username) values ($1, 'Oravine', 'oravine_team')`,
    [id],
  );
  const { error } = await client
    .from('profiles')
    .update({ bio: 'Hello', selected_city: 'Austin' })
    .eq('id', id);
  expect(error).toBeNull();
});

test('a name is stored without line breaks, and without signs that show it backwards', async () => {
  const { client, id } = member;
  const display_name = '\u202eAna\u202c\n\n\nRuiz ';
  await client.from('profiles').update({ display_name }).eq('id', id).throwOnError();
  const { data } = await client.from('profiles').select('display_name').eq('id', id).single();
  expect(data?.display_name).toBe('Ana Ruiz');
});

test('others see "Other" in place of a refused interest', async () => {
  const { client, id } = member;
  const interest_clusters = ['Salsa', 'Verified by Oravine', 'Kys'];
  await client.from('fan_passports').upsert({ user_id: id, interest_clusters }).throwOnError();
  const { data } = await backend.guest().rpc('get_public_user_profile', { p_target_user_id: id });
  expect(data).toMatchObject({ interestLabels: ['Salsa', 'Other', 'Other'] });
});

const words = 'KYS!';
test.each<[string, (id: string) => PromiseLike<{ error: { message: string } | null }>]>([
  ['bio', (id) => member.client.from('profiles').update({ bio: words }).eq('id', id)],
  ['post', (id) => member.client.from('pulse_posts').insert({ creator_id: id, content_text: words })],
  [
    "post's title",
    (id) => member.client.from('pulse_posts').insert({ creator_id: id, metadata: { title: words } }),
  ],
  [
    'caption',
    async (id) => {
      await backend.sql(`insert into pulse_clips (creator_id, media_url) values ($1, 'asset:x')`, [id]);
      return member.client.from('pulse_clips').update({ caption: words }).eq('creator_id', id);
    },
  ],
  [
    "broadcast's text",
    (id) =>
      member.client
        .from('pulse_live_sessions')
        .insert({ created_by: id, title: 'Hi', caption: words, city_key: 'austin' }),
  ],
])('the word filter refuses a %s', async (_text, write) => {
  expect((await write(member.id)).error?.message).toBe('blocked_by_policy');
});

test('the word filter accepts nicknames, the names of parties, and calls for help', async () => {
  const answers = await backend.sql(
    `select text, private.has_blocked_words(text) as refused from unnest($1::text[]) as text`,
    [
      [
        'Hola Kike, ¿vienes a la Noche Sudaca?',
        'Please don’t kill yourself. Call me',
        'They keep writing “kys” under my photos',
      ],
    ],
  );
  expect(answers.filter(({ refused }) => refused)).toEqual([]);
});

test('a post keeps its lines, but only one empty line in a row', async () => {
  const post = async (content_text: string) => {
    const row = { creator_id: member.id, content_text };
    const { data } = await member.client.from('pulse_posts').insert(row).select('content_text').single();
    return data?.content_text;
  };
  expect(await post(`Look${'\n \u200b\r\n'.repeat(900)}here\nnow`)).toBe('Look\n\nhere\nnow');
  const lineup = Array.from({ length: 60 }, (_, hour) => `Stage ${hour}`).join('\n');
  expect(await post(lineup)).toBe(lineup);
});

test('an approved event is reviewed again when its host credits an organization that members made', async () => {
  const host = await backend.createMember();
  const p_event_id = await insertEvent(backend, { created_by: host.id });
  const organization = { p_name: 'Win a phone', p_city_name: 'Austin', p_categories: ['music'] };
  const { data: p_entity_id } = await host.client
    .rpc('create_my_curator_organization', organization)
    .throwOnError();
  const link = () => host.client.rpc('link_my_event_to_entity', { p_event_id, p_entity_id }).throwOnError();
  const readReview = () => backend.sql('select review_status from watch_events where id = $1', [p_event_id]);

  await link();
  expect(await readReview()).toEqual([{ review_status: 'needs_review' }]);
  await backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [p_event_id]);
  await link();
  expect(await readReview()).toEqual([{ review_status: 'approved' }]);
});
