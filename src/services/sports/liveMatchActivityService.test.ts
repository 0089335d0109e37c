import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import * as device from '@/platform/notifications/matchActivity';
import type {
  MatchActivityContent,
  MatchActivityFacility,
} from '@/platform/notifications/matchActivityTypes';

import { liveMatchActivityService as service } from './liveMatchActivityService';

const NOW = Date.parse('2026-06-17T14:00:00Z');
const match = {
  matchId: 'wc2026-021',
  homeTeamName: 'Portugal',
  awayTeamName: 'DR Congo',
  homeTeamAbbreviation: 'POR',
  awayTeamAbbreviation: 'COD',
  homeScore: 0,
  awayScore: 0,
  status: 'scheduled',
  statusLabel: 'Upcoming',
  stage: 'Group stage',
  venue: 'Houston',
  kickoffAtMs: NOW + 3 * HOUR_MS,
  deepLink: 'oravine://match/wc2026-021',
  updatedAt: '2026-06-17T14:00:00Z',
};

const lockScreen = new Map<string, MatchActivityContent>();
const facility: MatchActivityFacility = {
  areEnabled: () => true,
  listActivityIds: () => [...lockScreen.keys()],
  start: (content) => {
    const id = `card-${lockScreen.size}`;
    lockScreen.set(id, content);
    return id;
  },
  update: async (id, content) => void lockScreen.set(id, content),
  end: async (id) => void lockScreen.delete(id),
};
const loadFacility = jest.spyOn(device, 'loadMatchActivityFacility');

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  loadFacility.mockResolvedValue(facility);
  await service.stopAll();
});

test('without a feed the card counts down, goes stale at kick-off and stops ticking', async () => {
  const [id] = await Promise.all([service.start(match), service.start(match)]);
  expect(lockScreen.size).toBe(1);

  await jest.advanceTimersByTimeAsync(HOUR_MS);
  expect(lockScreen.get(id)).toMatchObject({ statusLabel: 'Kicks off soon', homeTeamName: 'Portugal' });
  await jest.advanceTimersByTimeAsync(2 * HOUR_MS);
  expect(lockScreen.get(id)).toMatchObject({ statusLabel: 'Match status unavailable', isStale: true });
  expect(jest.getTimerCount()).toBe(0);
});

test('the clock never overwrites a live score', async () => {
  const id = await service.start(match);
  await service.update({ ...match, status: 'In-Progress', statusLabel: 'Live', homeScore: 1 });
  await jest.advanceTimersByTimeAsync(4 * HOUR_MS);
  expect(lockScreen.get(id)).toMatchObject({ statusLabel: 'Live', homeScore: 1 });
});

test('a card that the member swiped away is forgotten', async () => {
  await service.start(match);
  expect(await service.getActiveMatchIds()).toEqual([match.matchId]);
  lockScreen.clear();
  await jest.advanceTimersByTimeAsync(MINUTE_MS);
  expect(await service.getActiveMatchIds()).toEqual([]);
  expect(jest.getTimerCount()).toBe(0);
});

const refuse = () => {
  throw { code: 7 };
};

test.each([
  ['unsupported', null, 'scheduled'],
  ['already_final', facility, 'Full Time'],
  ['activities_disabled', { ...facility, start: refuse, areEnabled: () => false }, 'scheduled'],
  ['7', { ...facility, start: refuse }, 'scheduled'],
])('starting fails with the code %s', async (code, available, status) => {
  loadFacility.mockResolvedValue(available);
  await expect(service.start({ ...match, status })).rejects.toMatchObject({
    name: 'LiveMatchActivityError',
    code,
  });
});
