import { buildEvent } from '@dev/testing/fixtures/events';
import { initI18n } from '@i18n/i18n';

import { eventMatchesGlobalSearch, scoreEventSearchMatch } from './eventSearch';

const event = buildEvent({ title: 'Noche de Salsa en el Café', tags: ['artist:Luna Marín'] });

test.each([
  ['cafe SALSA', undefined, true],
  ['salza', undefined, true],
  ['salsa vs cafe', undefined, true],
  ['nyc', undefined, true],
  ['luna marin', 'artists', true],
  ['copper', 'venues', true],
  ['salsa', 'venues', false],
  ['salsa techno', undefined, false],
  ['東京', undefined, false],
  ['%', undefined, false],
] as const)('the query "%s" in the category %s finds the event: %s', (query, category, expected) => {
  expect(eventMatchesGlobalSearch(event, query, category)).toBe(expected);
});

test('a name is found without its apostrophes', () => {
  const party = buildEvent({ title: 'Jen’s 30th at O’Brien’s' });
  const found = ['jens 30th', 'obriens', 'joes 30th'].map((query) => eventMatchesGlobalSearch(party, query));
  expect(found).toEqual([true, true, false]);
});

test('a national team is found by its name in the language of the reader', async () => {
  const party = buildEvent({ title: 'Brazil vs. Morocco Watch Party' });
  await initI18n('fr');
  const found = ['Maroc', 'Croatie'].map((query) => eventMatchesGlobalSearch(party, query));
  await initI18n('en');
  expect(found).toEqual([true, false]);
});

test('a match in the title ranks above a match in the venue’s name or in a tag', () => {
  const matches = ['salsa', 'copper room', 'luna'].map((query) => scoreEventSearchMatch(event, query));
  expect(matches).toMatchObject([
    { matchedField: 'event_title', score: 96 },
    { matchedField: 'venue_exact', score: 94 },
    { matchedField: 'tag', score: 64 },
  ]);
});
