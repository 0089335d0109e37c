import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { BottomNavTabBar } from './BottomNavTabBar';

const HIDDEN_TOO = { includeHiddenElements: true };

const tabs = {
  '(tabs)/_layout': () => <Tabs tabBar={(props) => <BottomNavTabBar {...props} />} />,
  '(tabs)/index': () => <Text>Find your scene</Text>,
  '(tabs)/pulse': () => <Text>What’s going on</Text>,
  '(tabs)/profile': () => <Text>Profile</Text>,
};

it('marks a pressed tab before its screen opens, and opens only the tab that was pressed last', () => {
  const { getPathname } = renderRouter(tabs);
  const press = (...names: string[]) => {
    for (const name of names) fireEvent.press(screen.getByTestId(`tab-${name}`));
    expect(screen.getByRole('tab', { selected: true })).toHaveProp('testID', `tab-${names.at(-1)}`);
  };
  press('pulse');
  expect(getPathname()).toBe('/');
  press('home');
  act(() => jest.runOnlyPendingTimers());
  expect(getPathname()).toBe('/');

  press('pulse', 'profile', 'profile');
  act(() => jest.runOnlyPendingTimers());
  act(() => jest.runOnlyPendingTimers());
  expect(getPathname()).toBe('/profile');
  expect(screen.queryByText('What’s going on', HIDDEN_TOO)).toBeNull();
});

it('returns to the existing home screen from a tab that was opened on top of another screen', () => {
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    ...tabs,
    'event/[id]': () => <Text>Event</Text>,
  });
  act(() => router.push({ pathname: '/event/[id]', params: { id: '1' } }));
  act(() => router.push('/(tabs)/profile'));
  const [home] = screen.getAllByTestId('tab-home').slice(-1);
  if (home) fireEvent.press(home);
  expect(getPathname()).toBe('/');
  expect(screen.getAllByText('Find your scene', HIDDEN_TOO)).toHaveLength(1);
});
