import { formatRouteNotFoundDiagnostics, resolveRouteNotFoundRecovery } from './routeNotFound';

test.each([
  ['/settings/', false, '/(profile)/settings'],
  ['/privacy', false, '/(onboarding)/privacy'],
  ['/privacy', true, '/(profile)/privacy'],
  ['/elsewhere', true, null],
])('the unknown path %s (signed in: %s) leads to %s', (path, authenticated, expected) => {
  expect(resolveRouteNotFoundRecovery(path, { authenticated })).toBe(expected);
});

test('the diagnostics contain the names of parameters, but never a query or the state', () => {
  const params = {
    state: 'x'.repeat(40),
    path: 'event/1 2?token=secret',
    'not-found': ['a', 'b'],
    pop: true,
  };
  expect(formatRouteNotFoundDiagnostics(params)).toBe(
    'params=[not-found,path,pop,state] nav=[path=event/1_2 pop=present not-found=a/b state=present:40]',
  );
});
