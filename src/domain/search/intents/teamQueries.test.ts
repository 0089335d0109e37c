import { initI18n } from '@i18n/i18n';

import { parseSceneSearchQuery } from '../scene/parseSceneQuery';
import { asksForTeam, mayNameTeam } from './teamQueries';

test('unknown words may be the name of a team only if the query asks for nothing else', () => {
  expect(mayNameTeam(parseSceneSearchQuery('jazz trio on sunday'))).toBe(false);
  expect(mayNameTeam(parseSceneSearchQuery('when do the Knciks play'))).toBe(true);
});

test.each([
  ['en', 'Mexico', true],
  ['en', 'Mexico City', false],
  ['es', 'México', true],
  ['es', 'Alemania', true],
  ['es', 'tacos en México', false],
  ['fr', 'Côte d’Ivoire', true],
])('in %s, "%s" asks for a team: %s', async (language, query, isAsked) => {
  await initI18n(language);
  expect(asksForTeam(parseSceneSearchQuery(query))).toBe(isAsked);
  await initI18n();
});
