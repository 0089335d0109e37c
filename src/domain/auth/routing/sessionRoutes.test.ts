import { resolveRouteForAuthenticatedUser } from './sessionRoutes';

test.each([
  [['(auth)', 'complete-profile'], true, '/(tabs)'],
  [['(auth)', 'reset-password'], true, null],
  [['(onboarding)', 'vibe'], true, '/(tabs)'],
  [['(onboarding)', 'vibe'], false, null],
  [['event'], true, null],
  [['event'], false, '/(onboarding)/interests'],
])('a member at %j, onboarded %s, is sent to %s', (segments, onboarded, route) => {
  expect(resolveRouteForAuthenticatedUser({ segments, onboarded, inAuth: segments[0] === '(auth)' })).toBe(
    route,
  );
});
