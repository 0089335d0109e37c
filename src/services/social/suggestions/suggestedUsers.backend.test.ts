import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import type { SuggestedUserViewerContext } from '@/domain/social/suggestions/suggestion';

import { getSuggestedUsersForMe } from './suggestedUsers';

const app = setUpApp();

async function moveToMiami(name: string) {
  const { id } = await app.backend.createMember();
  const service = app.backend.service();
  await service
    .from('profiles')
    .upsert({ id, display_name: name, onboarding_completed: true })
    .throwOnError();
  await service
    .from('fan_passports')
    .upsert({ user_id: id, home_city: 'Miami', home_city_name: 'Miami', home_city_key: 'miami' })
    .throwOnError();
}

test('all lists of suggestions use one search for the city’s members, until a list is refreshed', async () => {
  const { id } = await app.signInNewMember();
  const viewer: SuggestedUserViewerContext = {
    viewerUserId: id,
    viewerBackendCityKey: 'miami',
    viewerCityName: 'Miami',
    viewerTeamCodes: new Set(),
    travelModeDiscoveryActive: false,
    viewerPersona: '',
    contactsOptedIn: false,
    followedUserIds: new Set(),
    blockedUserIds: new Set(),
  };
  async function suggest(...[limit, forceRefresh]: [number, boolean?]) {
    const result = await getSuggestedUsersForMe(limit, viewer, forceRefresh);
    return result.ok ? result.data.map(({ displayName }) => displayName).sort() : result.error;
  }
  const countSearches = () => device.countRequests('/search_discoverable_profiles');

  await moveToMiami('Ana');
  expect(await suggest(20)).toEqual(['Ana']);
  const searches = countSearches();
  expect(searches).toBeGreaterThan(0);

  await moveToMiami('Bo');
  expect(await suggest(48)).toEqual(['Ana']);
  expect(countSearches()).toBe(searches);
  expect(await suggest(48, true)).toEqual(['Ana', 'Bo']);
});
