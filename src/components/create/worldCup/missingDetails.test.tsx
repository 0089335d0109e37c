import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { CreateVenuePromoScreen } from './CreateVenuePromoScreen';
import { WorldCupSceneScreen } from './WorldCupSceneScreen';

const ID = 'e1e1e1e1-0000-4000-8000-000000000001';
const mockPush = jest.fn();

jest.mock('@/platform/media/StoryVideo', () => ({ StoryVideo: () => null }));
jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return {
    useFocusEffect: (effect: () => void) => useEffect(effect, [effect]),
    useRouter: () => ({ push: mockPush }),
  };
});
jest.mock('@/hooks/create/flow/useFlowPublish', () => ({ useFlowPublish: () => ({ error: null }) }));
jest.mock('@/hooks/reads/useScopedRead', () => {
  const access = { data: { allowed: true } };
  const nothing = { data: [] };
  return { useScopedRead: (key: string) => (key === 'venue-promo-access' ? access : nothing) };
});

const edit = (patch: Parameters<ReturnType<typeof useCreateFlowStore.getState>['updateDraft']>[0]) =>
  act(() => useCreateFlowStore.getState().updateDraft(patch));

test('the main button of a venue’s promo names the next missing detail, and a message explains it', async () => {
  render(<CreateVenuePromoScreen />);
  const button = await screen.findByTestId('venue-promo-next');
  expect(button).toHaveTextContent('Publish venue promo');

  edit({
    title: 'Six screens',
    city: 'Los Angeles',
    cityKey: 'los-angeles',
    watchPlaceId: ID,
    startTime: '',
  });
  fireEvent.press(button);
  expect(button).toHaveTextContent('Set schedule');
  expect(screen.getByText('Add a valid date and start time for programming.')).toBeOnTheScreen();

  edit({ startTime: '18:00', worldCupTeamCode: undefined });
  expect(button).toHaveTextContent('Link match or team');
  expect(
    screen.getByText('Select a match or pick a team/country for programming context.'),
  ).toBeOnTheScreen();
});

test('the main button of a step names what is missing until the host edits the step', async () => {
  render(<WorldCupSceneScreen type="fan_meetup" step="basics" />);
  const button = await screen.findByTestId('world-cup-basics-next');
  fireEvent.changeText(screen.getByTestId('world-cup-title'), 'Hi');
  fireEvent.press(button);
  expect(button).toHaveTextContent('Add a title');
  fireEvent.changeText(screen.getByTestId('world-cup-title'), 'Red end');
  expect(button).toHaveTextContent('Next');
  expect(mockPush).not.toHaveBeenCalled();
});
