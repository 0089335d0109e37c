import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';

import { EventCard } from './EventCard';

const COVER = 'https://photos.example/cover.jpg';
const cover = () => screen.UNSAFE_getByType(Image);
async function wait(ms: number) {
  await act(() => jest.advanceTimersByTimeAsync(ms));
}

function card(overrides: Partial<DiscoveryEvent>, isActive = false) {
  const event = buildEvent({ source: 'backend', image: COVER, ...overrides });
  return <EventCard key={overrides.id} event={event} isActive={isActive} onPress={jest.fn()} />;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('pressing the bookmark saves the event without opening it, and pressing the card only opens it', () => {
  const event = buildEvent({ title: 'Salsa Night' });
  const [onPress, onBookmark] = [jest.fn(), jest.fn()];
  render(<EventCard event={event} onPress={onPress} onBookmark={onBookmark} />);

  fireEvent.press(screen.getByRole('button', { name: 'Save event' }));
  expect(onBookmark.mock.calls).toEqual([[event]]);
  expect(onPress).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Salsa Night'));
  expect(onPress.mock.calls).toEqual([[event]]);
  expect(onBookmark).toHaveBeenCalledTimes(1);
});

test('shows the placeholder if a cover takes more than 6 s, and keeps the next cover if it loads in time', async () => {
  render(card({}));
  await wait(5999);
  expect(cover().props.source).toMatchObject({ uri: COVER });
  await wait(1);
  expect(cover().props.source).toBe(EVENT_ARTWORK_PLACEHOLDER);

  screen.rerender(card({ image: `${COVER}?v=2` }));
  fireEvent(cover(), 'load');
  await wait(6000);
  expect(cover().props.source).toMatchObject({ uri: `${COVER}?v=2` });
});

test('shows each count only once, and doesn’t name a ticket seller as the source', () => {
  render(
    card({
      goingCount: 1500,
      maybeCount: 0,
      hereNowCount: 3,
      sourceName: ' Ticketmaster ',
      recurringSlotCount: 4,
    }),
  );

  expect(screen.getByText('🔥 1.5K going • 🟢 3 here')).toBeTruthy();
  expect(screen.getByText(/\+3 more times/)).toBeTruthy();
  expect(screen.queryByText(/checked in|Ticketmaster/)).toBeNull();
});

test('if two cards with video covers are active, only the second video plays', async () => {
  const video = (id: string) =>
    card({ id, sourcePayload: { mediaType: 'video', mediaUrl: `file:///${id}` } }, true);
  render(<>{['first', 'second'].map(video)}</>);

  await screen.findByTestId('video:file:///second', { includeHiddenElements: true });
  expect(screen.queryByTestId('video:file:///first', { includeHiddenElements: true })).toBeNull();
});

test.each([
  [{ cityKey: 'los-angeles' }, /4:00\sPM/],
  [{ cityKey: 'los-angeles', sourcePayload: { timezone: 'America/Chicago' } }, /6:00\sPM/],
])('shows the start time of an event with %j in the event’s time zone', (place, time) => {
  render(card(place));
  expect(screen.getByText(time)).toBeTruthy();
});
