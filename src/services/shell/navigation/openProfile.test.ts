import { openPublicUserProfile } from './openProfile';

test.each([
  [' me ', [['/(tabs)/profile']]],
  ['ana', [[{ pathname: '/user/[id]', params: { id: 'ana', displayName: 'Ana' } }]]],
  [' ', []],
])('opening the profile of %j pushes the routes %j', (userId, pushes) => {
  const router = { push: jest.fn() };
  openPublicUserProfile(router, { userId, currentUserId: 'me', displayName: 'Ana', avatarUrl: null });
  expect(router.push.mock.calls).toEqual(pushes);
});
