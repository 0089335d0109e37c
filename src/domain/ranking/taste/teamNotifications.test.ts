/*
 * Checks that a nation's code is read from the metadata when ranking, and that personal
 * invitations get past the global alert switch.
 */
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';

import { isTeamNotificationAllowed, rankNotificationsByFanPassportTeams } from './teamNotifications';

/**
 * Has no clubs or followed nations, so only the primary nation can lift an item.
 */
const fanOf = (code: string): FanPassportRankingInput => ({
  primaryNationalTeamCode: code,
  followedNationalTeamCodes: [],
  primaryClubTeamCode: null,
  followedClubTeamCodes: [],
  globalMatchAlertsEnabled: true,
  source: 'profile',
});

test('a team code counts in the metadata, but not inside a word', () => {
  // "music" contains "us" and this item is newer, so searching the text for the code would wrongly
  // put it first.
  const music = { type: 'social', title: 'Live music', createdAt: '2026-06-11T12:00:00Z' };
  const kickOff = {
    type: 'social',
    title: 'Kick-off',
    createdAt: '2026-06-01T12:00:00Z',
    metadata: { team_code: 'US' },
  };
  expect(rankNotificationsByFanPassportTeams([music, kickOff], fanOf('US'))).toEqual([kickOff, music]);
});

test('a personal invitation is shown even if match alerts are off', () => {
  const ranking = { ...fanOf('US'), globalMatchAlertsEnabled: false };
  const invite = { type: 'social', title: 'Join Knicks Watch Party', createdAt: '2026-06-11T12:00:00Z' };
  // "Watch Party" in the title is what makes the global switch apply.
  expect(isTeamNotificationAllowed(invite, ranking)).toBe(false);
  expect(isTeamNotificationAllowed({ ...invite, metadata: { is_personal: true } }, ranking)).toBe(true);
});
