import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { mergeProfileWorldCupTeamPatch } from '@/domain/sports/preferences/profileWorldCupTeams';
import { WORLD_CUP_2026_CONFIG } from '@/domain/worldCup/tournament/campaign';
import { saveProfile } from '@/services/profile/saveProfile';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { setPersistedMatchdayEnabled } from '@/stores/sports/matchdayMode';

import { useWorldCupMode } from './useWorldCupMode';

const app = setUpApp();

function ownProfile() {
  const { profile } = useProfileStore.getState();
  if (!profile) throw new Error('No profile is loaded.');
  return profile;
}

const setFlag = (key: string) =>
  app.backend.sql('insert into app_feature_flags (key, enabled) values ($1, true)', [key]);

beforeEach(async () => {
  await useProfileStore.getState().clearProfileOnLogout();
  await app.signInNewMember();
  await useProfileStore.getState().loadProfile();
});

test('the flag "force active" re-enables the archived mode after a cold start, and "force archived" takes priority', async () => {
  jest.replaceProperty(WORLD_CUP_2026_CONFIG, 'startsAt', '2000-01-01T00:00:00Z');
  jest.replaceProperty(WORLD_CUP_2026_CONFIG, 'eventEndsAt', '2000-02-01T00:00:00Z');
  jest.replaceProperty(WORLD_CUP_2026_CONFIG, 'endsAt', '2000-02-02T00:00:00Z');
  await setFlag('world_cup_2026_force_active');
  const { result } = renderHook(useWorldCupMode);

  act(() => result.current.setWorldCupModeEnabled(true));
  expect(result.current).toMatchObject({ entryPointsEnabled: false, persistedModeEnabled: false });

  await waitFor(() => expect(result.current.entryPointsEnabled).toBe(true));
  await act(async () => {
    result.current.setWorldCupModeEnabled(true);
    // The backend still has the older record, which must not undo the switch.
    await useProfileStore.getState().reloadProfile();
  });
  expect(result.current).toMatchObject({ enabled: true, eligible: true });

  await setFlag('world_cup_2026_force_archived');
  await act(() => loadRemoteFeatureFlags(true));
  expect(result.current).toMatchObject({ enabled: false, eligible: false, persistedModeEnabled: true });
});

test('if the mode is switched off and on quickly, another device reads the last state', async () => {
  setPersistedMatchdayEnabled(false);
  setPersistedMatchdayEnabled(true);
  // Signing out would cancel a save that is still running.
  await waitFor(async () => {
    const stored = 'select world_cup_mode_enabled as is_on from fan_passports where user_id = $1';
    expect(await app.backend.sql(stored, [ownProfile().id])).toEqual([{ is_on: true }]);
  });

  device.storage.clear();
  await useProfileStore.getState().clearProfileOnLogout();
  await useProfileStore.getState().reloadProfile();
  expect(ownProfile().worldCupTeams).toMatchObject({ modeEnabled: true, revision: 2 });
});

test('teams and favourites that were saved on one device are loaded on another', async () => {
  const profile = ownProfile();
  const worldCupTeams = mergeProfileWorldCupTeamPatch(profile.worldCupTeams, {
    primaryTeam: { code: 'ENG', label: 'England' },
    followedTeams: [{ code: 'AR', label: 'Argentina' }],
    primaryClubTeam: { code: 'barcelona', label: 'Barcelona' },
    sportPreferences: { american_football: { showEvents: true, alertsEnabled: false, favoriteIds: ['BUF'] } },
  });
  const saved = await saveProfile({ profile: { ...profile, worldCupTeams }, expectedUserId: profile.id });
  expect(saved.ok).toBe(true);

  await useProfileStore.getState().clearProfileOnLogout();
  device.storage.clear();
  await useProfileStore.getState().reloadProfile();
  expect(ownProfile().worldCupTeams).toMatchObject({
    primaryTeam: { code: 'GB-ENG' },
    followedTeams: [{ code: 'AR' }],
    primaryClubTeam: { code: 'barcelona' },
    sportPreferences: worldCupTeams.sportPreferences,
    revision: 1,
  });
});
