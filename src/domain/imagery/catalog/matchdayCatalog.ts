/*
 * Derives the ids and sources of the matchday cards from two lists, so a card added to a list
 * reaches its lookup tables and `matchdayImages` together.
 */
import { catalogEntry } from './catalogEntry';

export const MATCHDAY_TEAM_CARD_CODES = ['CD', 'CO', 'CZ', 'KR', 'MX', 'PT', 'UZ', 'ZA'];
/**
 * The numbers are strings to keep their leading zeros, as in `wc2026-021`.
 */
export const MATCHDAY_MATCH_CARD_IDS = ['021', '024', '045', '048', '069', '070', '104'].map(
  (number) => `wc2026-${number}`,
);

/**
 * The id is also the file name: `CO` gives `matchday/teams/matchday-team-co`.
 */
const card = (folder: string, id: string) => catalogEntry(id, `matchday/${folder}/${id}`);

export const teamCardEntry = (code: string) => card('teams', `matchday-team-${code.toLowerCase()}`);
export const matchCardEntry = (matchId: string) => card('matches', `matchday-match-${matchId}`);

function tableOf<Value>(keys: string[], valueOf: (key: string) => Value): ReadonlyMap<string, Value> {
  return new Map(keys.map((key) => [key, valueOf(key)]));
}

/**
 * Keys are upper-case codes, and an unlisted team gives undefined.
 */
export const MATCHDAY_TEAM_CARD_BY_CODE = tableOf(
  MATCHDAY_TEAM_CARD_CODES,
  (code) => teamCardEntry(code).src,
);
export const MATCHDAY_TEAM_REGISTRY_IDS = tableOf(MATCHDAY_TEAM_CARD_CODES, (code) => teamCardEntry(code).id);
export const MATCHDAY_MATCH_CARD_BY_ID = tableOf(MATCHDAY_MATCH_CARD_IDS, (id) => matchCardEntry(id).src);
export const MATCHDAY_MATCH_REGISTRY_IDS = tableOf(MATCHDAY_MATCH_CARD_IDS, (id) => matchCardEntry(id).id);

export const matchdayImages = [
  ...MATCHDAY_TEAM_CARD_CODES.map(teamCardEntry),
  ...MATCHDAY_MATCH_CARD_IDS.map(matchCardEntry),
];
