import { resolveEventRoutePathId } from './eventRoutes';

test.each([
  [' /event/abc%20def?x=1 ', 'abc def'],
  ['/event/100%', '100%'],
  ['/event/abc/comments', null],
  ['/event/%20', null],
  [undefined, null],
])('the event of the path %p is %p', (path, id) => {
  expect(resolveEventRoutePathId(path)).toBe(id);
});
