import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { toVenuePresentationType } from '@/domain/places/venueTypes';

import { type ActiveEventFilters, eventMatchesFilter, NO_ACTIVE_EVENT_FILTERS } from './eventFilters';

const wednesdayNoon = { now: new Date('2026-07-08T12:00:00-04:00'), timeZone: 'America/New_York' };
const starting = (localTime: string) => ({ startTime: `2026-07-${localTime}:00-04:00`, endTime: undefined });

const atVenueType = (type: string) => ({
  venue: { ...buildEvent().venue, type: toVenuePresentationType(type) },
});

test.each<[Partial<ActiveEventFilters>, Partial<DiscoveryEvent>, boolean]>([
  [{ date: 'today' }, starting('07T23:00'), true],
  [{ date: 'today' }, starting('09T00:00'), false],
  [{ date: 'today' }, { ...starting('08T11:00'), endTime: 'soon' }, false],
  [{ date: 'this_weekend' }, starting('11T23:30'), true],
  [{ date: 'this_weekend' }, starting('10T23:30'), false],
  [{ vibes: ['live_now'] }, starting('08T09:00'), true],
  [{ vibes: ['live_now'] }, starting('08T07:00'), false],
  [{ energy: 'chill' }, { tags: ['#Low-Key'] }, true],
  [{ price: 'free' }, { tags: ['Entrée gratuite'] }, true],
  [{ price: 'free' }, { tags: ['free'], ticketRequired: true }, false],
  [{ languages: ['portuguese'] }, { languageTags: ['Language: pt_BR'] }, true],
  [{ languages: ['english'] }, { languageTags: ['engl'] }, false],
  [{ venueTypes: ['rooftop'] }, atVenueType('rooftop_bar'), true],
  [{ venueTypes: ['bar'] }, atVenueType('rooftop_bar'), true],
  [{ venueTypes: ['rooftop'] }, atVenueType('pub'), false],
  [{ vibes: ['near_me'] }, {}, false],
  [{ vibes: ['constructor'] }, {}, true],
])('the filter %j keeps an event with %j: %s', (filters, event, expected) => {
  expect(
    eventMatchesFilter(buildEvent(event), { ...NO_ACTIVE_EVENT_FILTERS, ...filters }, wednesdayNoon),
  ).toBe(expected);
});
