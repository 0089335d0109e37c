/*
 * Tests that something a member has just made is visible before the backend returns it, and isn't
 * shown twice afterwards. The first test does this for events and the second for clips. Both
 * compare the whole list, so the order counts as well.
 */
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';
import { buildPulseCard, buildPulseClip } from '@dev/testing/fixtures/pulse';

import type { ManagedEvent } from '@/domain/create/managedEvent';

import { composePulseFeed } from './cardEnrichment';
import { leadWithPending } from './tabLists';

const MIAMI = { backendCityKey: 'miami', cityName: 'Miami' };

/**
 * The local id differs from the backend id, so the match with a backend card has to use
 * `backendEventId`.
 */
function ownEvent(backendEventId: string, fields: Partial<ManagedEvent> = {}): ManagedEvent {
  return {
    id: `server_${backendEventId}`,
    backendEventId,
    title: 'Rooftop set',
    startTime: hoursFromNow(1),
    category: 'music',
    vibeTags: [],
    imageUrl: '',
    venueName: '',
    city: 'Miami',
    cityKey: 'miami',
    status: 'scheduled',
    visibility: 'public',
    ...fields,
  };
}

test('a member’s own event is added to its city’s feed until the backend lists it', () => {
  // The last three events each fail for a different reason: another city, a refused status, and a
  // start nine hours ago.
  const feed = composePulseFeed({
    backendCards: [buildPulseCard('listed', { goingCount: 7 })],
    managedEvents: [
      ownEvent('listed'),
      ownEvent('new'),
      ownEvent('elsewhere', { city: 'Boise', cityKey: 'boise' }),
      ownEvent('refused', { status: 'refused' }),
      ownEvent('over', { startTime: hoursFromNow(-9) }),
    ],
    anchor: MIAMI,
  });
  // The count of 7 shows that the backend's copy of `listed` was kept, since the member's own
  // event has no such number.
  expect(feed).toMatchObject([
    { eventId: 'listed', goingCount: 7 },
    { eventId: 'new', startsAt: expect.any(String), cityKey: 'miami' },
  ]);
  expect(feed).toHaveLength(2);
});

test('a scene that was just published comes first until the backend returns it', () => {
  // The two copies share an id but differ in city, so the comparison shows which one was kept.
  const [pending, loaded] = [buildPulseClip('mine', { city: '' }), buildPulseClip('mine')];
  const other = buildPulseClip('other');
  expect(leadWithPending([pending], [other])).toEqual([pending, other]);
  // Once loaded, the clip takes its place in the backend's order, here the second.
  expect(leadWithPending([pending], [other, loaded])).toEqual([other, loaded]);
});
