import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { buildFullProfile } from '@dev/testing/fixtures/profiles';

import { getSupabase } from '@/core/backend/client';

import { checkIsBlocked, countBlockedUsers, fetchBlockedUsers, loadBlockedUserIds } from './blockedUsers';
import { sendProfileLike } from './profileLikes';
import { fetchPublicUserProfile } from './publicProfileRead';
import { reportProfileUser } from './reportProfile';
import { saveProfile } from './saveProfile';

const app = setUpApp();
const members = new Map<string, Member>();
let ownerId = '';

const changeOwner = (columns: string) =>
  app.backend.sql(`update profiles set ${columns} where id = $1`, [ownerId]);
const answerNextProfileRead = (body: object, status: number) =>
  device.interceptNextRequest('rpc/get_public_user_profile', async () => Response.json(body, { status }));

async function viewAs(name: string): Promise<string | undefined> {
  const member = members.get(name);
  await (member ? app.signIn(member) : app.signOut());
  return member?.id;
}

beforeAll(async () => {
  const owner = await app.signInNewMember();
  ownerId = owner.id;
  members.set('owner', owner);
  await saveProfile({
    profile: buildFullProfile(ownerId, 'ana_reyes'),
    expectedUserId: ownerId,
    markOnboardingComplete: true,
  });

  for (const name of ['follower', 'blocked', 'stranger']) {
    const member = await app.backend.createMember();
    members.set(name, member);
    await member.client.from('profiles').upsert({ id: member.id, display_name: name }).throwOnError();
    if (name === 'stranger') continue;
    await member.client
      .from('user_follows')
      .insert({ user_id: member.id, subject_type: 'user', subject_key: ownerId })
      .throwOnError();
    if (name === 'blocked')
      await owner.client
        .from('user_blocks')
        .upsert({ blocker_id: ownerId, blocked_id: member.id })
        .throwOnError();
  }
  await app.backend.sql('insert into fan_score_totals (user_id, checkin_points) values ($1, 60)', [ownerId]);
});

beforeEach(() => changeOwner(`privacy_visibility = 'public', show_city = true, show_links = true`));

test.each([
  ['owner', ['public', 'event_only', 'private']],
  ['follower', ['public', 'event_only', 'private']],
  ['stranger', ['public']],
  ['guest', ['public']],
  ['blocked', []],
])(
  'the %s sees only profiles with the privacy %j, through every public query',
  async (name, visibleModes: string[]) => {
    const viewerId = await viewAs(name);
    const client = getSupabase();

    for (const mode of ['public', 'event_only', 'private']) {
      await changeOwner(`privacy_visibility = '${mode}'`);
      const roads = {
        service: (await fetchPublicUserProfile(ownerId, viewerId)).ok,
        card: (await client.rpc('get_profile_cards', { p_ids: [ownerId] }).throwOnError()).data.some(
          (card) => card.bio,
        ),
        listing:
          (await client.from('public_discoverable_profiles').select().eq('user_id', ownerId).throwOnError())
            .data.length > 0,
        score:
          (await client.from('fan_score_totals').select().eq('user_id', ownerId).throwOnError()).data.length >
          0,
        row: (await client.from('profiles').select().eq('id', ownerId).throwOnError()).data.length > 0,
        passport:
          (await client.from('fan_passports').select().eq('user_id', ownerId).throwOnError()).data.length > 0,
      };

      const sees = visibleModes.includes(mode);
      const owns = name === 'owner';
      expect({ mode, ...roads }).toEqual({
        mode,
        service: sees,
        card: sees,
        listing: sees,
        score: sees,
        row: owns,
        passport: owns,
      });
    }
  },
);

test('after lost responses, a follower is not told that the profile is private', async () => {
  await changeOwner(`privacy_visibility = 'private'`);
  const viewerId = await viewAs('follower');
  device.loseReplies('rpc/get_public_user_profile', 2);
  device.loseReplies('GET /rest/v1/user_follows', 2);
  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
});

test('a follower sees the private parts of a profile, and may message its owner', async () => {
  const viewerId = await viewAs('follower');

  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({
    data: {
      city: 'Miami',
      teams: ['MX', 'BR', 'barcelona', 'arsenal'],
      followersCount: 1,
      viewerHasPrivateAccess: true,
      visibility: { allowMessages: true, canViewSocialGraph: true },
    },
  });
});

test('a profile leaves out a hidden city and hidden links, even if its main query fails', async () => {
  await changeOwner('show_city = false, show_links = false');
  const viewerId = await viewAs('stranger');
  const expected = {
    bio: 'Here for the horns.',
    city: null,
    cityKey: null,
    websiteUrl: null,
    instagramHandle: null,
    visibility: { allowMessages: false },
  };

  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({ data: expected });
  answerNextProfileRead({ code: '57014', message: 'statement timeout' }, 500);
  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({
    data: { ...expected, followersCount: undefined },
  });
});

test('if the main query refuses a profile, the other queries may tell the reason, but never show the profile', async () => {
  const viewerId = await viewAs('stranger');
  answerNextProfileRead({ found: false, reason: 'not_visible' }, 200);
  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({
    error: { message: 'profile_not_visible' },
  });

  await changeOwner(`privacy_visibility = 'event_only'`);
  expect(await fetchPublicUserProfile(ownerId, viewerId)).toMatchObject({
    error: { code: 'RLS_DENIED', message: 'profile_event_only' },
  });
  expect(await fetchPublicUserProfile(crypto.randomUUID(), viewerId)).toMatchObject({
    error: { message: 'profile_not_found' },
  });
});

test('a member sees the full list of people whom they blocked, and a block applies in both directions', async () => {
  const blockedId = (await viewAs('blocked')) ?? '';
  expect(await loadBlockedUserIds(blockedId, new AbortController().signal)).toMatchObject({
    data: new Set([ownerId]),
  });
  expect(await checkIsBlocked(ownerId)).toMatchObject({ data: false });

  await app.backend.sql(
    `with added as (insert into auth.users (id) select gen_random_uuid() from generate_series(1, 120) returning id)
     insert into user_blocks (blocker_id, blocked_id) select $1, id from added`,
    [ownerId],
  );
  await viewAs('owner');
  const list = await fetchBlockedUsers();

  expect(list.ok && [list.data.length, list.data[0]?.displayName, list.data[120]?.displayName]).toEqual([
    121,
    'User',
    'blocked',
  ]);
  expect(await countBlockedUsers()).toMatchObject({ data: 121 });
  expect(await checkIsBlocked(blockedId)).toMatchObject({ data: true });
});

test('a report is queued once, in the name of the signed-in member', async () => {
  const reporterId = await viewAs('stranger');
  device.loseReplies('enqueue_profile_report', 1);
  const first = await reportProfileUser(ownerId);

  expect(first).toMatchObject({ ok: true });
  expect(await reportProfileUser(ownerId)).toEqual(first);
  expect(await app.backend.sql('select reporter_id from profile_reports')).toEqual([
    { reporter_id: reporterId },
  ]);
});

test('a like is stored even if its response gets lost', async () => {
  await viewAs('stranger');
  device.loseReplies('like_profile', 1);
  const like = { targetUserId: ownerId, profileVisibility: 'public', interactionBlocked: false } as const;
  expect(await sendProfileLike(like)).toMatchObject({ data: { already: true } });
});
