import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';

import { resolveInterestProfileFromRanking } from './fanInterestProfile';
import { rankNotificationsByFanPassportTeams } from './teamNotifications';

const fanOf = (code: string): FanPassportRankingInput => ({
  primaryNationalTeamCode: code,
  followedNationalTeamCodes: [],
  primaryClubTeamCode: null,
  followedClubTeamCodes: [],
  globalMatchAlertsEnabled: true,
  source: 'profile',
});

test('a team code counts in the metadata, and not inside a word', () => {
  const music = { type: 'social', title: 'Live music', createdAt: '2026-06-11T12:00:00Z' };
  const kickOff = {
    type: 'social',
    title: 'Kick-off',
    createdAt: '2026-06-01T12:00:00Z',
    metadata: { team_code: 'US' },
  };
  expect(rankNotificationsByFanPassportTeams([music, kickOff], fanOf('US'))).toEqual([kickOff, music]);
});

test('a fan of England follows the Euros', () => {
  expect(resolveInterestProfileFromRanking(fanOf('GB-ENG')).favoriteLeagues.map(({ id }) => id)).toContain(
    'euros',
  );
});
