import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { findWatchPartiesForNflGame } from './nflWatchParties';

const GAME = {
  eventId: 'game',
  sourceName: 'ESPN NFL',
  sourcePayload: { espnId: '401', awayAbbreviation: 'NE', homeAbbreviation: 'DAL' },
};

const party = (title: string, more?: Partial<DiscoveryEvent>) =>
  buildEvent({
    id: title,
    title,
    category: 'watch_party',
    startTime: '2026-09-13T17:00:00Z',
    endTime: undefined,
    ...more,
  });
const find = (events: DiscoveryEvent[]) =>
  findWatchPartiesForNflGame(GAME, events, new Date('2026-09-12T12:00:00Z')).map(({ id }) => id);

test('a team is found as a word, not as letters inside another word', () => {
  expect(find([party('NE v Dallas'), party('New night in Dallas'), party('NE medal party')])).toEqual([
    'NE v Dallas',
  ]);
});

test('if upcoming parties are linked to the game, parties that only name its teams are left out', () => {
  const sourcePayload = { matchId: '401' };
  const over = party('Over', { sourcePayload, startTime: '2026-09-01T17:00:00Z' });
  expect(find([party('NE v Dallas'), party('Brunch', { sourcePayload }), over])).toEqual(['Brunch']);
});
