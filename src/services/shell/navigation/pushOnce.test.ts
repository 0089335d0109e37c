import { completeRouteTransition, pushEventDetailOnce, pushHrefOnce, pushRouteOnce } from './pushOnce';

const router = { push: jest.fn() };

beforeEach(() => {
  jest.useFakeTimers();
  router.push.mockReset();
});
afterEach(() => jest.useRealTimers());

test('a double tap opens only one screen, until its transition ends or three seconds pass', () => {
  const tap = () => pushEventDetailOnce(router, { id: ' abc', title: '  ', hero: ' a.jpg ' });

  expect([tap(), tap()]).toEqual([true, false]);
  expect(router.push.mock.calls).toEqual([
    [{ pathname: '/event/[id]', params: { id: 'abc', hero: 'a.jpg' } }],
  ]);

  completeRouteTransition('event:abc');
  expect([tap(), tap()]).toEqual([true, false]);
  jest.advanceTimersByTime(3000);
  expect(tap()).toBe(true);
});

test('a push that throws does not block the next push', () => {
  router.push.mockImplementationOnce(() => {
    throw new Error('no navigator');
  });
  expect(() => pushRouteOnce(router, '/scenes', 'scenes')).toThrow('no navigator');
  expect(pushRouteOnce(router, '/scenes', 'scenes')).toBe(true);
});

test.each([
  [
    { id: '1', neighborhood: 'n', borough: 'b', region: 'r' },
    { id: '1', neighborhood: 'n', borough: 'b' },
  ],
  [
    { id: '2', neighborhood: 'n', borough: 'b', locality: 'l' },
    { id: '2', neighborhood: 'n', locality: 'l' },
  ],
  [{ id: '3', locality: 'l' }, { id: '3' }],
])('a curated list that opens with %j gets the parameters %j', (params, expected) => {
  pushHrefOnce(router, { pathname: '/curated-list/[id]', params });
  expect(router.push).toHaveBeenCalledWith({ pathname: '/curated-list/[id]', params: expected });
});
