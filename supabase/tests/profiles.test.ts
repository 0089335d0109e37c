import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import type { TablesInsert } from '@/core/backend/database.generated';
import { filterProfileTribeCatalog } from '@/domain/profile/taste/tribeCatalog';
import { CLUB_TEAM_CATALOG } from '@/domain/sports/catalogs/clubTeams';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

const backend = setUpTestBackend();
let ana: Member;
let ben: Member;

beforeAll(async () => {
  [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  await backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [ana.id]);
  await backend.sql('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [ben.id, ana.id]);
});

const DENIED = '42501';
const CONSTRAINT = '23514';

test.each([
  [`update profiles set role = 'admin'`, DENIED],
  [`update profiles set is_verified = true`, DENIED],
  [`update profiles set avatar_url = 'https://example.com/a.png'`, DENIED],
  [`update profiles set cover_url = 'https://example.com/a.png'`, DENIED],
  [`update profiles set privacy_visibility = 'private'`, DENIED],
  [`update fan_passports set travel_revision = 0`, DENIED],
  [`insert into profiles (id) values (:ben)`, DENIED],
  [`insert into fan_passports (user_id) values (:ben)`, DENIED],
  [`update profiles set username = 'abc'`, CONSTRAINT],
  [`update profiles set username = 'Mixed_Case'`, CONSTRAINT],
  [`update profiles set username = 'support'`, CONSTRAINT],
  [`update profiles set website_url = 'javascript:alert(1)'`, CONSTRAINT],
  [`insert into user_blocks (blocker_id, blocked_id) values (:ben, :ana)`, DENIED],
  [`insert into user_mutes (muter_id, muted_id) values (:ben, :ana)`, DENIED],
  [`insert into user_follows (user_id, subject_type, subject_key) values (:ana, 'user', :ben)`, DENIED],
  [`insert into user_follows (user_id, subject_type, subject_key) values (:ana, 'user', :ana)`, CONSTRAINT],
  [`insert into fan_score_totals (user_id, share_points) values (:ana, 999)`, DENIED],
  [`insert into fan_score_ledger (user_id, action_type, subject_key) values (:ana, 'share', 'x')`, DENIED],
  [
    `insert into user_badge_awards (user_id, badge_id, progress_snapshot) values (:ana, 'pulse-legend', 1)`,
    DENIED,
  ],
  [`select from profile_reports`, DENIED],
])('a member cannot %s', async (statement, code) => {
  const text = statement.replaceAll(':ana', `'${ana.id}'`).replaceAll(':ben', `'${ben.id}'`);
  await expect(backend.sqlAs(ana)(text)).rejects.toMatchObject({ code });
});

test('a profile accepts only tribes and teams that the app knows, and only short texts', async () => {
  const tribes = filterProfileTribeCatalog().flatMap((group) => group.tribes.map(({ id }) => id));
  const teams = [
    ...worldCupTeamMetadata2026.map(({ code }) => code),
    ...CLUB_TEAM_CATALOG.map(({ code }) => `club:follow:${code}`),
    'host:miami',
  ];
  const save = (passport: Partial<TablesInsert<'fan_passports'>>) =>
    ana.client.from('fan_passports').upsert({ user_id: ana.id, ...passport });

  await save({ followed_tribes: tribes, world_cup_teams: teams }).throwOnError();
  for (const forged of [
    { followed_tribes: ['tribe-ben-steals'] },
    { followed_tribes: Array<string>(101).fill('tribe-book-club') },
    { world_cup_teams: ['Official partner'] },
    { world_cup_teams: ['club:primary:Official partner'] },
    { interest_clusters: Array<string>(201).fill('Chess') },
    { languages: ['x'.repeat(201)] },
    { home_city_name: 'x'.repeat(201) },
  ])
    expect((await save(forged)).error?.code).toBe(CONSTRAINT);
});

test("the privacy procedure refuses everything that isn't a privacy setting", async () => {
  const { error } = await ana.client.rpc('update_my_privacy_patches', {
    p_profiles: { show_city: false, role: 'admin', is_verified: true },
  });
  expect(error?.message).toBe('unknown_setting: role, is_verified');
  expect(await backend.takeSchemaErrors()).toHaveLength(1);

  expect(await backend.sql('select show_city, role from profiles where id = $1', [ana.id])).toEqual([
    { show_city: true, role: 'member' },
  ]);
});

test("a member who isn't discoverable can't be found for an invitation either", async () => {
  const hidden = await backend.createMember();
  await hidden.client.from('profiles').upsert({ id: hidden.id, username: 'quietly' }).throwOnError();
  const search = async () =>
    (await ana.client.rpc('search_profiles_for_event_invite', { p_query: 'quiet' })).data;
  expect(await search()).toHaveLength(1);

  await hidden.client.rpc('update_my_privacy_patches', { p_profiles: { is_discoverable: false } });
  expect(await search()).toEqual([]);
});

test('the number of reports about profiles is limited', async () => {
  const { client } = await backend.createMember();
  const answers = await Promise.all(
    Array.from({ length: 11 }, (_, index) =>
      client.rpc('enqueue_profile_report', { p_reported_user_id: ben.id, p_reason: `reason ${index}` }),
    ),
  );

  expect(answers.flatMap(({ error }) => error?.code ?? [])).toEqual(['42901']);
});
