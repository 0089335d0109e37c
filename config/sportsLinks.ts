export const OFFICIAL_SPORTS_LINKS = {
  usOpen: 'https://www.usopen.org/en_US/about/eventschedule.html',
  football: 'https://www.nfl.com/schedules',
  baseball: 'https://www.mlb.com/schedule',
  basketball: 'https://www.nba.com/schedule',
  hockey: 'https://www.nhl.com/schedule',
  marchMadness: 'https://www.ncaa.com/march-madness-live/schedule',
  euro: 'https://www.uefa.com/euro2028',
  olympics: 'https://la28.org',
} as const;

export const TOUR_CHAMPIONSHIP_OFFICIAL_URL =
  'https://www.pgatour.com/tournaments/2026/tour-championship/R2026060';
export const TOUR_CHAMPIONSHIP_TEE_TIMES_URL = `${TOUR_CHAMPIONSHIP_OFFICIAL_URL}/tee-times`;
export const TOUR_CHAMPIONSHIP_LEADERBOARD_URL = `${TOUR_CHAMPIONSHIP_OFFICIAL_URL}/leaderboard`;
