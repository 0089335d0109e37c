import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { buildFullProfile } from '@dev/testing/fixtures/profiles';

import { pickChanged } from '@/core/values/edits';
import { buildDefaultOnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { describePrivacy, type PrivacyInput } from '@/domain/profile/storage/privacySettings';
import { mergeProfileWorldCupTeamPatch } from '@/domain/sports/preferences/profileWorldCupTeams';
import { fetchRemoteOnboardingStatus } from '@/services/onboarding/remoteOnboardingStatus';

import { fetchProfileFromBackend } from './ownProfileRead';
import { setContactDiscoverability, updatePrivacy } from './profilePrivacy';
import { saveProfile } from './saveProfile';
import { checkUsernameAvailability } from './usernameAvailability';

const app = setUpApp();

async function readBack() {
  const result = await fetchProfileFromBackend();
  if (!result.ok || !result.data) throw new Error('The profile could not be read.');
  return { ...result.data, createdAt: '', updatedAt: '' };
}

async function signInWithFullProfile(username: string) {
  const { id } = await app.signInNewMember();
  const profile = { ...buildFullProfile(id, username), createdAt: '', updatedAt: '' };
  expect(await saveProfile({ profile, expectedUserId: id, markOnboardingComplete: true })).toMatchObject({
    ok: true,
  });
  return { ...profile, travelMode: { isActive: false, revision: 0 } };
}

test('every saved field is read back unchanged', async () => {
  const profile = await signInWithFullProfile('ana_reyes');
  expect(await readBack()).toEqual(profile);
});

test('every changed privacy setting is stored', async () => {
  const { privacy } = await signInWithFullProfile('ana_quiet');
  const changes: Required<PrivacyInput> = {
    profileVisibility: 'event_only',
    socialGraphAudience: 'only_me',
    directMessageAudience: 'everyone',
    isDiscoverable: false,
    showCity: false,
    showLinks: false,
    fanEnergyEnabled: false,
    fanEnergyAnonymous: !privacy.fanEnergy.shareAnonymizedVenueEnergy,
  };
  // Make sure that every setting really changes, because an unchanged one would prove nothing.
  expect(pickChanged(describePrivacy(privacy), changes)).toEqual(changes);

  expect(await updatePrivacy(changes)).toMatchObject({ ok: true });
  expect(await setContactDiscoverability(true)).toMatchObject({ ok: true });
  const stored = await readBack();
  expect(describePrivacy(stored.privacy)).toEqual(changes);
  expect(stored.privacy.isContactDiscoverable).toBe(true);
});

test('a draft whose only change is an invalid username records only the step', async () => {
  const profile = await signInWithFullProfile('draft_keeper');
  const before = buildProfileFromOnboardingState(buildDefaultOnboardingState(), profile.id);
  const fanPassport = { ...before.fanPassport, username: '@ab' };

  const result = await saveProfile({
    profile: { ...before, fanPassport },
    before,
    expectedUserId: profile.id,
    markOnboardingComplete: false,
    onboardingStep: 3,
  });

  expect(result.ok).toBe(true);
  expect(await readBack()).toEqual(profile);
  expect(await fetchRemoteOnboardingStatus()).toMatchObject({
    profileStatus: 'found',
    completed: true,
    stepNumber: 3,
  });
});

test('an edit changes the name, clears emptied fields, and keeps newer changes from another device', async () => {
  const before = await signInWithFullProfile('old_name');
  await app.backend.sql(
    `update profiles set cover_url = 'https://cdn.example/c.jpg', pronouns = 'they/them' where id = $1`,
    [before.id],
  );
  const save = (profile: Profile) => saveProfile({ profile, before, expectedUserId: before.id });
  const [brazil] = before.worldCupTeams.followedTeams;
  const [music, salsa] = before.interestClusters;

  await save({
    ...before,
    interestClusters: salsa ? [salsa] : [],
    worldCupTeams: { ...before.worldCupTeams, primaryTeam: brazil, followedTeams: [] },
  });
  await save({
    ...before,
    fanPassport: { ...before.fanPassport, username: '@New_Name', bio: '', coverUrl: '' },
    tribes: [],
    interestClusters: [...before.interestClusters, { ...salsa, id: 'int-sport-tennis', label: 'Tennis' }],
    worldCupTeams: mergeProfileWorldCupTeamPatch(before.worldCupTeams, {
      clubTeams: [],
      preferences: { matchAlertsAndUpdates: false },
    }),
  } as Profile);

  const stored = await readBack();
  expect(stored).toMatchObject({
    tribes: [],
    fanPassport: { username: '@new_name', bio: undefined, coverUrl: undefined, pronouns: 'they/them' },
    worldCupTeams: {
      primaryTeam: { code: 'BR' },
      followedTeams: [],
      primaryClubTeam: { code: 'barcelona' },
      clubTeams: [],
      preferences: { matchAlertsAndUpdates: false },
    },
  });
  expect(stored.interestClusters.map(({ id }) => id)).toEqual([salsa?.id, 'int-sport-tennis']);
  expect(stored.interestClusters).not.toContainEqual(music);
});

test('if two members choose the same username at the same time, the second gets an error, and none of that member’s changes are saved', async () => {
  const rival = await app.backend.createMember();
  const { id } = await app.signInNewMember();
  device.interceptNextRequest('POST /rest/v1/profiles', async (send) => {
    await rival.client.from('profiles').upsert({ id: rival.id, username: 'wanted' }).throwOnError();
    return send();
  });

  expect(await saveProfile({ profile: buildFullProfile(id, 'wanted'), expectedUserId: id })).toMatchObject({
    error: {
      code: 'VALIDATION_ERROR',
      message: 'username_taken',
      userMessage: 'That username is already taken.',
    },
  });
  expect(await app.backend.sql('select from fan_passports where user_id = $1', [id])).toEqual([]);

  await app.signOut();
  expect(await checkUsernameAvailability({ username: '@Wanted', excludeUserId: rival.id })).toMatchObject({
    data: { status: 'taken' },
  });
  expect(await checkUsernameAvailability({ username: 'unwanted' })).toMatchObject({
    data: { status: 'available' },
  });
});

test('saving a profile fails if its passport can’t be written, and onboarding stays unfinished', async () => {
  const { id } = await app.signInNewMember();
  device.loseReplies('POST /rest/v1/fan_passports', 2);

  const result = await saveProfile({
    profile: buildFullProfile(id, 'half_saved'),
    expectedUserId: id,
    markOnboardingComplete: true,
  });

  expect(result).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
  expect(await fetchRemoteOnboardingStatus()).toMatchObject({ completed: false });
});

/** The name of a new member whose own one would look official. */
const ALIAS = expect.stringMatching(/^\w+ \w+ \d+$/);
test.each([
  ['dana.lee@example.com', 'Dana Lee', 'dana_lee'],
  ['dana-lee@example.com', 'Dana Lee', undefined],
  ['admin@example.com', ALIAS, undefined],
  ['jo@example.com', 'Jo', undefined],
  ['oravine.fan@example.com', ALIAS, undefined],
])(
  'a new member with the e-mail %s is named %s, and gets a username only if it is valid and free',
  async (email, displayName, username) => {
    const { id } = await app.signInNewMember({ email });
    await saveProfile({
      profile: buildProfileFromOnboardingState(buildDefaultOnboardingState(), id),
      expectedUserId: id,
    });

    const status = await fetchRemoteOnboardingStatus();
    expect([status.displayName, status.username]).toEqual([displayName, username]);
  },
);
