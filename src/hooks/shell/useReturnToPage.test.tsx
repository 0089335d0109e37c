import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { useReturnToPage } from './useReturnToPage';

function Room() {
  const returnToPage = useReturnToPage();
  return <Text onPress={() => returnToPage({ pathname: '/event/[id]', params: { id: 'a' } })}>Event</Text>;
}

it('returns to the page as it was opened, even if another event’s page is open above it', () => {
  const { getPathnameWithParams } = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    'event/[id]/index': () => <Text>Page</Text>,
    'event/[id]/comments': Room,
  });
  const openRoom = () => {
    act(() => router.push({ pathname: '/event/[id]/comments', params: { id: 'a' } }));
    fireEvent.press(screen.getByText('Event'));
  };
  act(() => router.push({ pathname: '/event/[id]', params: { id: 'a', ref: 'ana' } }));
  openRoom();
  expect(getPathnameWithParams()).toBe('/event/a?ref=ana');

  act(() => router.push({ pathname: '/event/[id]', params: { id: 'b' } }));
  openRoom();
  expect(getPathnameWithParams()).toBe('/event/a?ref=ana');
});
