/*
 * Checks matchup labels in Spanish for national teams, a club and undecided teams.
 */
import { syncI18nLocaleResources, translatorFor } from '@i18n/i18n';

import { localizeMatchup } from './localizedTeamNames';

it('translates the names of national teams, but not those of clubs and undecided teams', async () => {
  // The Spanish texts have to be loaded before a translator for them is used.
  await syncI18nLocaleResources('es');
  const matchup = (homeTeam: string, awayTeam: string, matchupLabel = `${homeTeam} vs. ${awayTeam}`) =>
    localizeMatchup({ homeTeam, awayTeam, matchupLabel }, translatorFor('es'));

  expect(matchup('Mexico', 'South Africa')).toBe('México vs. Sudáfrica');
  expect(matchup('New York Knicks', 'Germany')).toBe('New York Knicks vs. Alemania');
  // The label has a prefix here, which must survive along with both placeholders.
  expect(matchup('TBD', 'TBD', 'Final: TBD vs. TBD')).toBe('Final: TBD vs. TBD');
});
