import type { SportsInterestId } from '../preferences/sportInterests';

export const PRO_LEAGUE_KEYS = ['nfl', 'nba', 'wnba', 'mlb', 'nhl'] as const;

export type ProLeagueKey = (typeof PRO_LEAGUE_KEYS)[number];

/** `detail` describes a team without naming its league, because a review-safe build must not show league names. */
export const PRO_LEAGUES: Record<ProLeagueKey, { name: string; sport: SportsInterestId; detail: string }> = {
  nfl: { name: 'NFL', sport: 'american_football', detail: 'Pro' },
  nba: { name: 'NBA', sport: 'basketball', detail: 'Pro' },
  wnba: { name: 'WNBA', sport: 'basketball', detail: 'Women’s pro' },
  mlb: { name: 'MLB', sport: 'baseball', detail: 'Pro' },
  nhl: { name: 'NHL', sport: 'hockey', detail: 'Pro' },
};
