import { act, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { openPublicUserProfile } from './openProfile';

test.each([
  [' me ', '/profile', {}],
  ['ana', '/user/ana', { id: 'ana', displayName: 'Ana' }],
  [' ', '/event/1', { id: '1' }],
])('opening the profile of %j leads to %s, and adds no second tab bar', (userId, path, params) => {
  const page = renderRouter({
    _layout: () => <Stack />,
    '(tabs)/_layout': () => <Tabs tabBar={() => <Text>Tabs</Text>} />,
    '(tabs)/index': () => null,
    '(tabs)/profile': () => null,
    'event/[id]': () => null,
    'user/[id]': () => null,
  });
  act(() => router.push({ pathname: '/event/[id]', params: { id: '1' } }));
  act(() =>
    openPublicUserProfile(router, { userId, currentUserId: 'me', displayName: 'Ana', avatarUrl: null }),
  );

  expect(page.getPathname()).toBe(path);
  expect(page.getSearchParams()).toEqual(params);
  expect(screen.getAllByText('Tabs', { includeHiddenElements: true })).toHaveLength(1);
});
