import { foldText, splitFoldedWords } from '@/core/text/fold';
import { groupBy, unique } from '@/core/values/lists';
import { isMisspelt } from '@/domain/search/searchText';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { GENERATED_LOCAL_PRO_TEAMS } from './proTeams';

export type TeamSearchHit =
  | { kind: 'pro'; id: string; label: string; cityName: string; abbreviation: string; sport: string }
  | { kind: 'national'; id: string; label: string; flagEmoji: string };

export const TEAM_SEARCH_MIN_CHARS = 2;
const DEFAULT_LIMIT = 8;
const MIN_CHARS_INSIDE_A_WORD = 3;
const MIN_MISSPELT_CHARS = 6;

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

/** The ways in which a team can match a query, best first. */
const TIERS: ((entry: SearchEntry, query: string) => boolean)[] = [
  ({ name, code }, query) => name === query || code === query,
  ({ name }, query) => name.startsWith(query),
  ({ name }, query) => {
    const words = splitFoldedWords(name);
    const parts = splitFoldedWords(query);
    return parts.length > 0 && parts.every((part) => words.some((word) => word.startsWith(part)));
  },
];

/** League teams by each ending of their names: "new york knicks", "york knicks" and "knicks". */
const TEAMS_BY_NAME = groupBy(
  SEARCH_CATALOG.flatMap(({ hit }) => {
    const words = splitFoldedWords(hit.label);
    return hit.kind === 'pro' ? words.map((_, start) => ({ hit, name: words.slice(start).join(' ') })) : [];
  }),
  ({ name }) => name,
);

/**
 * The league teams that a text names, with a list of candidates for each name. Empty if the text has any other words.
 * If several teams have the same name, the other names in the text decide the sport: "rangers bruins" is about hockey.
 */
export function readTeams(text: string): TeamSearchHit[][] {
  const words = splitFoldedWords(text);
  const named: TeamSearchHit[][] = [];
  while (words.length > 0) {
    let length = words.length;
    while (length > 0 && !TEAMS_BY_NAME.has(words.slice(0, length).join(' '))) length -= 1;
    const teams = TEAMS_BY_NAME.get(words.splice(0, length).join(' '));
    if (!teams) return [];
    named.push(teams.map(({ hit }) => hit));
  }
  const sportOf = (team: TeamSearchHit) => (team.kind === 'pro' ? team.sport : null);
  const meeting = named.map((teams) =>
    teams.filter((team) => named.every((others) => others.some((other) => sportOf(other) === sportOf(team)))),
  );
  return meeting.every((teams) => teams.length > 0) ? meeting : named;
}

/** Short words must match exactly, because one letter can make another word. */
const isMeantBy =
  (wanted: string) =>
  ({ name }: SearchEntry) =>
    wanted.length >= MIN_MISSPELT_CHARS &&
    splitFoldedWords(name).some((word) => word.length >= MIN_MISSPELT_CHARS && isMisspelt(word, wanted));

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
  // Search inside words only if nothing else matched, so that "Nets" doesn't find the Hornets.
  const inside =
    ranked.length === 0 && wanted.length >= MIN_CHARS_INSIDE_A_WORD
      ? entries.filter(({ name }) => name.includes(wanted))
      : [];
  const found = [...ranked, ...inside].map(({ hit }) => hit);
  const named = found.length > 0 ? found : readTeams(wanted).flat();
  const hits = named.length > 0 ? named : entries.filter(isMeantBy(wanted)).map(({ hit }) => hit);
  return unique(hits).slice(0, Math.max(limit, 0));
}
