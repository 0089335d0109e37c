import { buildEvent } from '@dev/testing/fixtures/events';

import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { buildHomeEventsFirstSections } from './eventsFirstSections';

const at = (id: string, localTime: string, more = {}) =>
  buildEvent({
    id,
    backendEventId: id,
    startTime: `2026-07-${localTime}:00-04:00`,
    endTime: undefined,
    ...more,
  });

// Thursday, at 2:00 in the morning.
const options = { now: new Date('2026-07-09T02:00:00-04:00'), timeZone: 'America/New_York' };
const events = [
  at('live since eleven', '08T23:00'),
  at('hot and tonight', '09T03:00', { pulseTier: 'hot' }),
  at('six sharp', '09T06:00'),
  at('friday', '10T23:30'),
  at('sunday', '12T23:30'),
  at('copy of sunday', '12T23:30', { backendEventId: 'sunday' }),
  at('over', '08T18:00'),
];

test.each([undefined, buildUserDiscoveryWeights()])(
  'every current event is in exactly one section',
  (weights) => {
    const dismissedKeys = new Set(['event:friday']);
    const sections = buildHomeEventsFirstSections(events, events, { ...options, weights, dismissedKeys });

    expect(Object.values(sections).map((section) => section.map(({ id }) => id))).toEqual([
      ['hot and tonight'],
      ['live since eleven'],
      ['sunday'],
      ['six sharp'],
      ['friday'],
    ]);
  },
);
