/*
 * Sums up the World Cup answers from onboarding in one line, such as 'Enabled • Mexico, Brazil',
 * or 'Off'.
 */
import { listPrimaryFirst, type WorldCupFieldsInput } from './teamPreference';
import { worldCupPreferenceOptions, type WorldCupWatchPreferences } from './watchPreferences';

const SEPARATOR = ' • ';
const MAX_SUMMARY_TEAMS = 3;

function enabledPreferenceLabels(preferences: Partial<WorldCupWatchPreferences> | undefined): string[] {
  return worldCupPreferenceOptions.filter(({ key }) => preferences?.[key]).map(({ label }) => label);
}

export function summarizeWorldCupOnboardingSetup(answers: WorldCupFieldsInput): string {
  if (!answers.worldCupModeEnabled) return 'Off';
  // Empty labels go before the cut, so they do not use up one of the three places.
  const teams = listPrimaryFirst(answers.primaryTeam, answers.followedTeams)
    .map((team) => team.label)
    .filter(Boolean)
    .slice(0, MAX_SUMMARY_TEAMS)
    .join(', ');
  // Missing parts are dropped before the join, so no separator stands alone.
  return [
    'Enabled',
    answers.worldCupHostCityName,
    teams,
    ...enabledPreferenceLabels(answers.worldCupPreferences),
  ]
    .filter(Boolean)
    .join(SEPARATOR);
}
