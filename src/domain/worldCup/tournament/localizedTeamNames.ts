/*
 * Translates team names for display, alone or inside a matchup label.
 */
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

interface Fixture {
  homeTeam: string;
  awayTeam: string;
  matchupLabel: string;
}

/** National teams are stored and compared by their English names. */
export function localizeTeamName(name: string, translate: Translate = t): string {
  return translateKnownCopy(name, translate);
}

export function localizeMatchup(
  { homeTeam, awayTeam, matchupLabel }: Fixture,
  translate: Translate = t,
): string {
  // The label must contain the English names, or it stays unchanged. Passing a function to replace
  // keeps a "$" in a name from being read as a pattern.
  return [homeTeam, awayTeam].reduce(
    (label, team) => label.replace(team, () => localizeTeamName(team, translate)),
    matchupLabel,
  );
}
