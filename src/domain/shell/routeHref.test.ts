import type { Href } from 'expo-router';

import { fillPath } from './routeHref';

test('the compiler rejects a path that has no screen, and a path without its parameters', () => {
  const refused: Href[] = [
    // @ts-expect-error No such screen.
    '/nowhere',
    // @ts-expect-error No such screen under an event.
    `/event/${'1'}/nowhere`,
    // @ts-expect-error The event's id is missing.
    { pathname: '/event/[id]', params: { title: 'Gala' } },
    // @ts-expect-error No such screen.
    { pathname: '/nowhere/[id]', params: { id: '1' } },
  ];
  expect(refused).toHaveLength(4);
});

test('a parameter can’t change the rest of the path', () => {
  expect(fillPath('/entity/[type]/[key]', { type: 'venue', key: ' a/b?c ' })).toBe('/entity/venue/a%2Fb%3Fc');
});
