/*
 * Checks the order of ranked events under a fixed clock. The accented title shows that titles
 * aren't compared by character code, which would put "Ácido" after "Bolero". The twins are listed
 * in reverse, so input order can't pass the test.
 */
import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { rankDiscoveryEvents } from './rankScore';

beforeAll(() => jest.useFakeTimers({ now: FIXTURE_NOW }));

test('events rank by score, then title, then id, and one that is over drops out', () => {
  const events = [
    buildEvent({ id: 'over', startTime: '2026-06-01T20:00:00Z', endTime: '2026-06-01T22:00:00Z' }),
    buildEvent({ id: 'twin-2', title: 'Bolero' }),
    buildEvent({ id: 'twin-1', title: 'Bolero' }),
    buildEvent({ id: 'z', title: 'Ácido' }),
    buildEvent({ id: 'crowded', title: 'Zouk', goingCount: 200 }),
  ];
  expect(rankDiscoveryEvents(events).map(({ id }) => id)).toEqual(['crowded', 'z', 'twin-1', 'twin-2']);
});
