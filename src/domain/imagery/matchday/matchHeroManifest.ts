/*
 * Holds the table of match heroes and finds its entries by match id or by team pair. The rows
 * carry no addresses: `MATCH_HERO_BY_MATCH_ID` takes the pictures from the matchday catalog when
 * the module loads. Keep `MATCH_HERO_MATCH_IDS` in step with the generated rows, because a row
 * that isn't in that list has only its optional `image_url`.
 */
import { matchCardEntry } from '../catalog/matchdayCatalog';

export interface MatchHeroManifestEntry {
  match_id: string;
  /** Only generated heroes can be shown. */
  status: 'generated' | 'pending';
  image_url?: string;
  /** The picture that is shown if the match has neither a hero nor a matchday card. */
  fallback_asset_id?: string;
  /**
   * A row that lacks either team key can't be found by team pair.
   */
  home_team_key?: string;
  away_team_key?: string;
}

export const MATCH_HERO_MANIFEST_DATA: readonly MatchHeroManifestEntry[] = [
  { match_id: 'wc2026-001', status: 'pending', fallback_asset_id: 'city-fan-zone' },
  { match_id: 'wc2026-021', status: 'generated', home_team_key: 'PT', away_team_key: 'CD' },
  { match_id: 'wc2026-024', status: 'generated', home_team_key: 'UZ', away_team_key: 'CO' },
  { match_id: 'wc2026-045', status: 'generated', home_team_key: 'PT', away_team_key: 'UZ' },
  { match_id: 'wc2026-048', status: 'generated', home_team_key: 'CO', away_team_key: 'CD' },
  { match_id: 'wc2026-069', status: 'generated', home_team_key: 'CO', away_team_key: 'PT' },
  { match_id: 'wc2026-070', status: 'generated', home_team_key: 'CD', away_team_key: 'UZ' },
];

/** The matches with a generated hero, which is the same picture as their matchday card. */
export const MATCH_HERO_MATCH_IDS = ['021', '024', '045', '048', '069', '070'].map(
  (number) => `wc2026-${number}`,
);
export const MATCH_HERO_BY_MATCH_ID = new Map(MATCH_HERO_MATCH_IDS.map((id) => [id, matchCardEntry(id).src]));

/**
 * The id must match exactly. If two rows share an id, the later one wins.
 */
export function getMatchHeroManifestEntry(matchId: string): MatchHeroManifestEntry | undefined {
  return MATCH_HERO_MANIFEST_DATA.findLast((entry) => entry.match_id === matchId);
}

export function getMatchHeroManifestEntryByTeamPair(
  homeCode: string | null | undefined,
  awayCode: string | null | undefined,
): MatchHeroManifestEntry | undefined {
  // Without this check, two undefined codes would equal the missing team keys of `wc2026-001` and
  // return that row.
  if (!homeCode || !awayCode) return undefined;
  const isFixture = (home: string, away: string) => (entry: MatchHeroManifestEntry) =>
    entry.home_team_key === home && entry.away_team_key === away;
  // The given order goes first, then the reverse. `CD` at home to `PT` has no row of its own, so
  // it gets `wc2026-021`, where `PT` is at home.
  return (
    MATCH_HERO_MANIFEST_DATA.findLast(isFixture(homeCode, awayCode)) ??
    MATCH_HERO_MANIFEST_DATA.find(isFixture(awayCode, homeCode))
  );
}
