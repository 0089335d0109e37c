import type { Profile } from '@/domain/profile/profile';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';

import { resolveActiveModesDiscoveryContext, resolveActiveModesState } from './activeModes';
import { matchdayPreferencesFromProfile } from './matchday';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from './preferences/teamPreference';

const base = buildEmptyProfileSkeleton('member');
const profile: Profile = {
  ...base,
  fanPassport: {
    ...base.fanPassport,
    location: { ...base.fanPassport.location, city: 'Chicago', locationKey: undefined },
  },
  worldCupTeams: {
    ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
    modeEnabled: true,
    primaryTeam: { code: 'BR', label: 'Brazil' },
  },
  travelMode: { isActive: true, city: 'Miami', startDate: '2026-06-20', endDate: '2026-06-25' },
};

test.each([
  ['2026-06-21', true, true, 'miami'],
  ['2026-06-26', false, true, 'chicago'],
  ['2026-07-21', false, false, 'chicago'],
])('on %s travel is %s, matchday is %s and discovery shows %s', (referenceDate, travel, matchday, city) => {
  const input = { profile, onboarding: { cityKey: 'boston' }, referenceDate };
  expect(resolveActiveModesState(input)).toMatchObject({
    travel: { discoveryActive: travel },
    matchday: { enabled: matchday, primaryTeamName: 'Brazil' },
  });
  expect(resolveActiveModesDiscoveryContext(input).backendCityKey).toBe(city);
});

test('a guest discovers their onboarding city, or else the default one', () => {
  expect(resolveActiveModesDiscoveryContext({ onboarding: { cityKey: 'boston' } }).backendCityKey).toBe(
    'boston',
  );
  expect(resolveActiveModesDiscoveryContext({})).toMatchObject({ source: 'default', usedDefaultCity: true });
});

test('one sports interest makes a sports layer, but a blank team does not', () => {
  const worldCupTeams = { ...EMPTY_PROFILE_WORLD_CUP_TEAMS, primaryTeam: { code: ' ', label: '' } };
  expect(matchdayPreferencesFromProfile({ worldCupTeams }).sportsLayerActive).toBe(false);
  expect(
    matchdayPreferencesFromProfile({ interestClusters: [{ id: 'int-sport-golf' }] }).sportsLayerActive,
  ).toBe(true);
});
