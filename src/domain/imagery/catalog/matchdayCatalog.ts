import { catalogEntry } from './catalogEntry';

const TEAM_CODES = ['CD', 'CO', 'CZ', 'KR', 'MX', 'PT', 'UZ', 'ZA'];
const MATCH_IDS = ['021', '024', '045', '048', '069', '070', '104'].map((number) => `wc2026-${number}`);

const card = (folder: string, id: string) => catalogEntry(id, `matchday/${folder}/${id}`);

/** An entry's id is its key in the registry. */
export const MATCHDAY_TEAM_CARD_BY_CODE = new Map(
  TEAM_CODES.map((code) => [code, card('teams', `matchday-team-${code.toLowerCase()}`)]),
);

export const MATCHDAY_MATCH_CARD_BY_ID = new Map(
  MATCH_IDS.map((matchId) => [matchId, card('matches', `matchday-match-${matchId}`)]),
);

export const matchdayImages = [...MATCHDAY_TEAM_CARD_BY_CODE.values(), ...MATCHDAY_MATCH_CARD_BY_ID.values()];
