import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { BottomNavTabBar } from './BottomNavTabBar';

const HIDDEN_TOO = { includeHiddenElements: true };

it('returns to the existing home screen from a tab that was opened on top of another screen', () => {
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    '(tabs)/_layout': () => <Tabs tabBar={(props) => <BottomNavTabBar {...props} />} />,
    '(tabs)/index': () => <Text>Find your scene</Text>,
    '(tabs)/profile': () => <Text>Profile</Text>,
    'event/[id]': () => <Text>Event</Text>,
  });
  act(() => router.push({ pathname: '/event/[id]', params: { id: '1' } }));
  act(() => router.push('/(tabs)/profile'));
  const [home] = screen.getAllByTestId('tab-home').slice(-1);
  if (home) fireEvent.press(home);
  expect(getPathname()).toBe('/');
  expect(screen.getAllByText('Find your scene', HIDDEN_TOO)).toHaveLength(1);
});
