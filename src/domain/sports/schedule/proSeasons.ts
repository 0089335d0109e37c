import type { ProLeagueKey } from '../catalogs/proLeagues';

/** The start of a game within its round: the day of the round, and the hour in the home market's standard time. */
type Slot = readonly [day: number, hour: number];

export interface SeasonPhase {
  competitionType: 'preseason' | 'regular' | 'postseason';
  firstDay: string;
  rounds: number;
  /** How many games each round has. If absent, every team plays. */
  gamesPerRound?: readonly number[];
}

export interface ProSeason {
  daysPerRound: number;
  /** The first game of a round gets the first slot, and so on. After the last slot, the first one is used again. */
  slots: readonly [Slot, ...Slot[]];
  phases: readonly SeasonPhase[];
  scoreRange: readonly [lowest: number, highest: number];
  broadcastNetworks: readonly string[];
}

const EVENINGS: ProSeason['slots'] = [
  [0, 19],
  [1, 19],
  [2, 19],
  [3, 19],
  [0, 20],
  [1, 18],
  [2, 20],
  [3, 18],
];

function playoffs(firstDay: string, gamesPerRound: number[]): SeasonPhase {
  return { competitionType: 'postseason', firstDay, rounds: gamesPerRound.length, gamesPerRound };
}

const LONG_PLAYOFFS = [8, 8, 8, 8, 8, 4, 4, 4, 4, 4, 2, 2, 2, 2, 1, 1, 1, 1];

export const PRO_SEASONS: Record<ProLeagueKey, ProSeason> = {
  nfl: {
    daysPerRound: 7,
    slots: [
      [3, 16],
      [2, 16],
      [3, 13],
      [2, 19],
      [3, 12],
      [3, 19],
      [4, 19],
      [0, 18],
      [3, 13],
      [3, 13],
      [3, 13],
      [3, 16],
    ],
    phases: [
      { competitionType: 'preseason', firstDay: '2026-08-27', rounds: 1 },
      { competitionType: 'regular', firstDay: '2026-09-10', rounds: 18 },
      playoffs('2027-01-14', [6, 4, 2]),
    ],
    scoreRange: [10, 38],
    broadcastNetworks: ['CBS', 'FOX', 'NBC', 'ESPN'],
  },
  nba: {
    daysPerRound: 4,
    slots: EVENINGS,
    phases: [
      { competitionType: 'regular', firstDay: '2026-10-20', rounds: 45 },
      playoffs('2027-04-18', LONG_PLAYOFFS),
    ],
    scoreRange: [94, 128],
    broadcastNetworks: ['ESPN', 'NBC', 'ABC'],
  },
  wnba: {
    daysPerRound: 4,
    slots: EVENINGS,
    phases: [
      { competitionType: 'regular', firstDay: '2026-05-08', rounds: 35 },
      playoffs('2026-09-27', [4, 4, 2, 2, 1, 1]),
    ],
    scoreRange: [68, 98],
    broadcastNetworks: ['ESPN', 'ION', 'CBS'],
  },
  mlb: {
    daysPerRound: 4,
    slots: EVENINGS,
    phases: [
      { competitionType: 'regular', firstDay: '2026-03-25', rounds: 47 },
      playoffs('2026-09-29', [4, 4, 4, 4, 2, 2, 2, 1, 1, 1]),
    ],
    scoreRange: [0, 9],
    broadcastNetworks: ['FOX', 'TBS', 'ESPN'],
  },
  nhl: {
    daysPerRound: 4,
    slots: EVENINGS,
    phases: [
      { competitionType: 'regular', firstDay: '2026-09-29', rounds: 50 },
      playoffs('2027-04-17', LONG_PLAYOFFS),
    ],
    scoreRange: [0, 6],
    broadcastNetworks: ['ESPN', 'TNT', 'Sportsnet'],
  },
};
