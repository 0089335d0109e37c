/*
 * Holds the table of teams and finds a team by its code or its name. Code lookups are exact, while
 * name lookups compare matching forms, which are computed once when the module loads. The lookups
 * differ in strictness: one accepts parts of a name, another only a whole name before it treats
 * the text as a code. Choose by what the caller has, a label or a code.
 */
import { toMatchingForm } from './matchingForm';
import { canonicalNationalTeamCode } from './teamCodes';

export interface WorldCupTeam {
  /** The canonical code. Profiles, follows, alerts and pictures use it as the team's key. */
  code: string;
  label: string;
  flagEmoji: string;
  group: string;
  confederation: string;
  logoKey: string;
}

type TeamRow = [code: string, label: string, flagEmoji: string, group: string, confederation: string];

/**
 * Codes must be canonical and in upper case, because lookups convert their input to upper case.
 * The group letters matter too: teams with the same letter are expected to meet once in the group
 * stage.
 */
const TEAM_ROWS: TeamRow[] = [
  ['MX', 'Mexico', '🇲🇽', 'A', 'CONCACAF'],
  ['ZA', 'South Africa', '🇿🇦', 'A', 'CAF'],
  ['KR', 'South Korea', '🇰🇷', 'A', 'AFC'],
  ['CZ', 'Czechia', '🇨🇿', 'A', 'UEFA'],
  ['CA', 'Canada', '🇨🇦', 'B', 'CONCACAF'],
  ['BA', 'Bosnia and Herzegovina', '🇧🇦', 'B', 'UEFA'],
  ['QA', 'Qatar', '🇶🇦', 'B', 'AFC'],
  ['CH', 'Switzerland', '🇨🇭', 'B', 'UEFA'],
  ['BR', 'Brazil', '🇧🇷', 'C', 'CONMEBOL'],
  ['MA', 'Morocco', '🇲🇦', 'C', 'CAF'],
  ['HT', 'Haiti', '🇭🇹', 'C', 'CONCACAF'],
  ['GB-SCT', 'Scotland', '🏴󠁧󠁢󠁳󠁣󠁴󠁿', 'C', 'UEFA'],
  ['US', 'USA', '🇺🇸', 'D', 'CONCACAF'],
  ['PY', 'Paraguay', '🇵🇾', 'D', 'CONMEBOL'],
  ['AU', 'Australia', '🇦🇺', 'D', 'AFC'],
  ['TR', 'Türkiye', '🇹🇷', 'D', 'UEFA'],
  ['DE', 'Germany', '🇩🇪', 'E', 'UEFA'],
  ['CW', 'Curaçao', '🇨🇼', 'E', 'CONCACAF'],
  ['CI', 'Ivory Coast', '🇨🇮', 'E', 'CAF'],
  ['EC', 'Ecuador', '🇪🇨', 'E', 'CONMEBOL'],
  ['NL', 'Netherlands', '🇳🇱', 'F', 'UEFA'],
  ['JP', 'Japan', '🇯🇵', 'F', 'AFC'],
  ['SE', 'Sweden', '🇸🇪', 'F', 'UEFA'],
  ['TN', 'Tunisia', '🇹🇳', 'F', 'CAF'],
  ['BE', 'Belgium', '🇧🇪', 'G', 'UEFA'],
  ['EG', 'Egypt', '🇪🇬', 'G', 'CAF'],
  ['IR', 'Iran', '🇮🇷', 'G', 'AFC'],
  ['NZ', 'New Zealand', '🇳🇿', 'G', 'OFC'],
  ['ES', 'Spain', '🇪🇸', 'H', 'UEFA'],
  ['CV', 'Cape Verde', '🇨🇻', 'H', 'CAF'],
  ['SA', 'Saudi Arabia', '🇸🇦', 'H', 'AFC'],
  ['UY', 'Uruguay', '🇺🇾', 'H', 'CONMEBOL'],
  ['FR', 'France', '🇫🇷', 'I', 'UEFA'],
  ['SN', 'Senegal', '🇸🇳', 'I', 'CAF'],
  ['IQ', 'Iraq', '🇮🇶', 'I', 'AFC'],
  ['NO', 'Norway', '🇳🇴', 'I', 'UEFA'],
  ['AR', 'Argentina', '🇦🇷', 'J', 'CONMEBOL'],
  ['DZ', 'Algeria', '🇩🇿', 'J', 'CAF'],
  ['AT', 'Austria', '🇦🇹', 'J', 'UEFA'],
  ['JO', 'Jordan', '🇯🇴', 'J', 'AFC'],
  ['PT', 'Portugal', '🇵🇹', 'K', 'UEFA'],
  ['CD', 'DR Congo', '🇨🇩', 'K', 'CAF'],
  ['UZ', 'Uzbekistan', '🇺🇿', 'K', 'AFC'],
  ['CO', 'Colombia', '🇨🇴', 'K', 'CONMEBOL'],
  ['GB-ENG', 'England', '🏴󠁧󠁢󠁥󠁮󠁧󠁿', 'L', 'UEFA'],
  ['HR', 'Croatia', '🇭🇷', 'L', 'UEFA'],
  ['GH', 'Ghana', '🇬🇭', 'L', 'CAF'],
  ['PA', 'Panama', '🇵🇦', 'L', 'CONCACAF'],
];

/**
 * "GB-ENG" becomes "team-gb-eng".
 */
export function nationalTeamLogoKey(code: string): string {
  return `team-${code.toLowerCase()}`;
}

/** The order matters: detected teams are listed in this order, and a label lookup returns the first match. */
export const worldCupTeamMetadata2026: readonly WorldCupTeam[] = TEAM_ROWS.map(
  ([code, label, flagEmoji, group, confederation]) => ({
    code,
    label,
    flagEmoji,
    group,
    confederation,
    logoKey: nationalTeamLogoKey(code),
  }),
);

const TEAMS_BY_CODE = new Map(worldCupTeamMetadata2026.map((team) => [team.code, team]));
/**
 * Letters outside a-z become spaces, so "Curaçao" is stored as "cura ao". Searched text gets the
 * same conversion and still matches.
 */
const LABEL_FORMS = worldCupTeamMetadata2026.map((team) => ({ team, form: toMatchingForm(team.label) }));

export function getWorldCupTeamByCode(code: string): WorldCupTeam | undefined {
  return TEAMS_BY_CODE.get(code);
}

/** Ignores case and surrounding spaces. Accepts only canonical codes, and no aliases such as "ENG". */
export function resolveWorldCupTeam(code: string | null | undefined): WorldCupTeam | null {
  return getWorldCupTeamByCode(code?.trim().toUpperCase() ?? '') ?? null;
}

export function isValidWorldCupTeamCode(code: string | null | undefined): boolean {
  return resolveWorldCupTeam(code) !== null;
}

/**
 * Tries equal names first, so that a partial hit earlier in the table can't beat a full one. Then
 * either name may contain the other: "Korea" finds South Korea, and "Team USA" finds USA.
 */
function findTeamForLabel(label: string): WorldCupTeam | undefined {
  const wanted = toMatchingForm(label);
  // Every form contains the empty string, so without this check an empty label would find Mexico,
  // the first row. The `trim` is needed for text such as "?!", which becomes a single space and
  // would find South Africa.
  if (!wanted.trim()) return undefined;
  const found =
    LABEL_FORMS.find(({ form }) => form === wanted) ??
    LABEL_FORMS.find(({ form }) => form.includes(wanted) || wanted.includes(form));
  return found?.team;
}

/**
 * Accepts a whole name or a code, but no part of a name: "RMA" must stay "RMA", although "germany"
 * contains "rma". " Japan " is found by name, while "jpn" goes through the aliases; both give
 * "JP".
 */
export function canonicalTeamCodeOf(codeOrName: string | null | undefined): string {
  const wanted = toMatchingForm(codeOrName ?? '');
  const named = LABEL_FORMS.find(({ form }) => form === wanted);
  return named?.team.code ?? canonicalNationalTeamCode(codeOrName);
}

/**
 * Pass a name, not a code. Since parts of names match, "AR" would find Qatar, whose name contains
 * "ar".
 */
export function resolveTeamCodeForLabel(label: string): string | null {
  return findTeamForLabel(label)?.code ?? null;
}

/**
 * An undecided side, "TBD", matches no team and gives null.
 */
export function getTeamFlagEmoji(label: string): string | null {
  return findTeamForLabel(label)?.flagEmoji ?? null;
}
