import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { buildFullProfile } from '@dev/testing/fixtures/profiles';

import { saveProfile } from '@/services/profile/saveProfile';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

import { PROFILE_LOCAL_STORAGE_KEY } from './profileDeviceCopy';
import { SIGNED_OUT_PROFILE_STATE } from './profileState';
import { saveProfileDraft } from './saveProfileDraft';
import { useProfileStore } from './useProfileStore';
import { refreshUserBootstrap } from './userBootstrap';

const app = setUpApp();
const store = useProfileStore.getState;

async function signInWithProfile(username: string) {
  await store().clearProfileOnLogout();
  const member = await app.signInNewMember();
  await saveProfile({
    profile: buildFullProfile(member.id, username),
    expectedUserId: member.id,
    markOnboardingComplete: true,
  });
  return member;
}

test("a member's profile that loads slowly is ignored after another member has signed in", async () => {
  await signInWithProfile('slow_ana');
  device.interceptNextRequest('GET /rest/v1/profiles', async (send) => {
    const answer = await send();
    await signInWithProfile('quick_ben');
    await store().loadProfile();
    return answer;
  });

  await store().loadProfile();

  expect(store().profile?.fanPassport.username).toBe('@quick_ben');
  expect([...device.storage.values()].join()).not.toContain('slow_ana');
});

test('if reading the profile fails, the device’s copy is shown, and the next read asks the backend again', async () => {
  const { id } = await signInWithProfile('offline_ana');
  await store().reloadProfile();
  await app.backend.sql(`update profiles set bio = 'Newer' where id = $1`, [id]);
  useProfileStore.setState(SIGNED_OUT_PROFILE_STATE);

  device.interceptNextRequest('GET /rest/v1/profiles', async () =>
    Response.json({ code: '57014', message: 'timeout' }, { status: 500 }),
  );
  await store().loadProfile();
  expect(store()).toMatchObject({
    isLoading: false,
    lastSavedLabel: 'Saved on this device',
    profile: { fanPassport: { bio: 'Here for the horns.' } },
  });

  await store().loadProfile();
  expect(store()).toMatchObject({ lastSavedLabel: 'Synced', profile: { fanPassport: { bio: 'Newer' } } });
});

test('the bootstrap after a restart keeps a trip and teams that were saved offline', async () => {
  const { id } = await signInWithProfile('roaming_ana');
  await store().loadProfile();
  const trip = {
    isActive: true,
    city: 'Toronto',
    startDate: '2090-06-10',
    endDate: '2090-06-14',
    syncPending: true,
  };
  const teams = { ...buildFullProfile(id, '').worldCupTeams, followedTeams: [], revision: 3 };
  store().updateProfile({ travelMode: trip, worldCupTeams: teams });
  await store().saveProfileLocally();
  useProfileStore.setState(SIGNED_OUT_PROFILE_STATE);

  const refresh = refreshUserBootstrap(id);
  expect(refreshUserBootstrap(` ${id} `)).toBe(refresh);
  expect((await refresh).data).toMatchObject({ profileLoaded: true, onboarded: true, warnings: [] });

  expect(store()).toMatchObject({
    lastSavedLabel: 'Synced',
    profile: { travelMode: trip, worldCupTeams: { followedTeams: [] } },
  });
  expect(useOnboardingStore.getState().onboarded).toBe(true);
});

test('a start-up read that ends after a save does not bring the old profile back', async () => {
  const { id } = await signInWithProfile('editing_ana');
  await store().reloadProfile();
  const { fanPassport } = buildFullProfile(id, 'editing_ana');
  device.interceptNextRequest('GET /rest/v1/profiles', async (send) => {
    const answer = await send();
    await saveProfileDraft(
      { fanPassport: { ...fanPassport, displayName: 'Ana R.', bio: 'New' } },
      'fanPassport',
    );
    return answer;
  });

  await refreshUserBootstrap(id);

  expect(store().profile?.fanPassport).toMatchObject({ displayName: 'Ana R.', bio: 'New' });
});

test('after a follow, opening the profile doesn’t show the earlier number of follows', async () => {
  const { id } = await signInWithProfile('following_ana');
  await refreshUserBootstrap(id);
  await useFollowStore.getState().follow({ subjectType: 'team', subjectKey: 'BR', displayName: 'Brazil' });
  const counts = new Set<number | undefined>();
  const stop = useProfileStore.subscribe(({ profile }) => void counts.add(profile?.followingCount));

  await store().loadProfile();

  stop();
  expect([...counts]).toEqual([1]);
});

test('signing out clears memory even if the device copy cannot be removed', async () => {
  await signInWithProfile('leaving_ana');
  await store().loadProfile();
  expect(device.storage.has(PROFILE_LOCAL_STORAGE_KEY)).toBe(true);
  jest.spyOn(device.storage, 'delete').mockImplementationOnce(() => {
    throw new Error('Disk error');
  });

  await store().clearProfileOnLogout();

  expect(store()).toMatchObject(SIGNED_OUT_PROFILE_STATE);
});

test('an RSVP and a check-in appear in the profile’s lists, and each raises the score once', async () => {
  const { id, client } = await signInWithProfile('going_ana');
  const [event] = await app.backend.sql<{ id: string }>(
    `insert into watch_events (title, event_category, starts_at, ends_at, city_key, venue_name, lat, lng)
     values ('Jazz Night', 'music', now() - interval '1 hour', now() + interval '2 hours', 'miami', 'Blue Room Club', 25.76, -80.19)
     returning id`,
  );
  const rsvp = { event_id: event?.id ?? '', user_id: id };

  for (const _round of [1, 2]) {
    await client.from('event_rsvps').delete().match(rsvp).throwOnError();
    await client
      .from('event_rsvps')
      .insert({ ...rsvp, status: 'going' })
      .throwOnError();
    await client
      .rpc('check_in_at_event', { p_event_id: rsvp.event_id, p_lat: 25.76, p_lng: -80.19, p_accuracy_m: 10 })
      .throwOnError();
  }
  await store().reloadProfile();
  await store().reloadProfileEventsMedia();

  expect(store().profile).toMatchObject({
    goingEvents: [{ title: 'Jazz Night' }],
    historyEvents: [{ title: 'Jazz Night' }],
    sceneHistoryByCategory: [{ category: 'music', count: 1 }],
    fanPulse: { total: 2, breakdown: { eventsJoined: 1, checkIns: 1 } },
  });
  expect(
    store()
      .profile?.badgeAwards.map(({ badgeId }) => badgeId)
      .sort(),
  ).toEqual(['checkin-spotter', 'pulse-getting-started', 'scene-first-timer']);
});
