/*
 * Checks which city discovery uses for a member with a trip, a home city and an onboarding city
 * that all differ, and for a guest without a profile.
 */
import type { Profile } from '@/domain/profile/profile';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';

import { resolveActiveModesDiscoveryContext } from './activeModes';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from './preferences/teamPreference';

const base = buildEmptyProfileSkeleton('member');
/**
 * The location has a city name but no key, so the expected "chicago" has to be derived from the
 * name.
 */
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

// The first date lies within the trip, the second is the day after it ends, and the third is weeks
// later. Boston from onboarding must not win on any of them, because a profile exists.
test.each([
  ['2026-06-21', 'miami'],
  ['2026-06-26', 'chicago'],
  ['2026-07-21', 'chicago'],
])('on %s, discovery shows the city %s', (referenceDate, city) => {
  const input = { profile, onboarding: { cityKey: 'boston' }, referenceDate };
  expect(resolveActiveModesDiscoveryContext(input).backendCityKey).toBe(city);
});

test('a guest sees the city from onboarding, or else the default city', () => {
  expect(resolveActiveModesDiscoveryContext({ onboarding: { cityKey: 'boston' } }).backendCityKey).toBe(
    'boston',
  );
  expect(resolveActiveModesDiscoveryContext({})).toMatchObject({ source: 'default', usedDefaultCity: true });
});
