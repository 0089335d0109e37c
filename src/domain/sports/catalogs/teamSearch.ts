import { foldText } from '@/core/text/fold';
import { containsWholePhrase } from '@/core/text/words';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { GENERATED_LOCAL_PRO_TEAMS } from './proTeams';

export type TeamSearchHit =
  | { kind: 'pro'; id: string; label: string; cityName: string; abbreviation: string; sport: string }
  | { kind: 'national'; id: string; label: string; flagEmoji: string };

export const TEAM_SEARCH_MIN_CHARS = 2;
const DEFAULT_LIMIT = 8;
const MIN_CHARS_INSIDE_A_WORD = 3;

interface SearchEntry {
  hit: TeamSearchHit;
  name: string;
  code: string;
}

function toEntry(hit: TeamSearchHit, code: string): SearchEntry {
  return { hit, name: foldText(hit.label), code: foldText(code) };
}

const SEARCH_CATALOG: SearchEntry[] = [
  ...GENERATED_LOCAL_PRO_TEAMS.map(({ id, label, cityName, abbreviation, sport }) =>
    toEntry({ kind: 'pro', id, label, cityName, abbreviation, sport }, abbreviation),
  ),
  ...worldCupTeamMetadata2026.map(({ code, label, flagEmoji }) =>
    toEntry({ kind: 'national', id: code, label, flagEmoji }, code),
  ),
];

/** The ways in which a team can fit a query, best first. */
const TIERS: ((entry: SearchEntry, query: string) => boolean)[] = [
  ({ name, code }, query) => name === query || code === query,
  ({ name }, query) => name.startsWith(query),
  ({ name }, query) => name.split(/[\s.-]+/).some((word) => word.startsWith(query)),
  ({ name }, query) => query.length >= MIN_CHARS_INSIDE_A_WORD && name.includes(query),
];

/** Whether it is a team's name or whole words of one, such as "knicks". */
export function namesTeam(text: string): boolean {
  const words = foldText(text.trim());
  return SEARCH_CATALOG.some(({ name }) => containsWholePhrase(name, words));
}

/** A national team is found under its translated name, too. */
export function searchTeams(
  query: string,
  limit = DEFAULT_LIMIT,
  translateName = (label: string) => label,
): TeamSearchHit[] {
  const wanted = foldText(query.trim().replace(/^@+/, ''));
  if (wanted.length < TEAM_SEARCH_MIN_CHARS) return [];

  const entries = SEARCH_CATALOG.flatMap((entry) =>
    entry.hit.kind === 'pro' ? entry : [entry, { ...entry, name: foldText(translateName(entry.hit.label)) }],
  );
  const ranked = TIERS.flatMap((fits) => entries.filter((entry) => fits(entry, wanted)));
  return [...new Set(ranked.map((entry) => entry.hit))].slice(0, Math.max(limit, 0));
}
