/*
 * Checks the texts and the search of the country bar list against the real English translations,
 * which must be loaded before the first case.
 */
import { initI18n } from '@i18n/i18n';

import {
  buildCountryBarEmptyCopy,
  buildCountryBarListHeader,
  COUNTRY_BAR_FILTERS,
  matchesCountryBarSearch,
} from './countryBars';

beforeAll(() => initI18n('en'));

it('gives every filter a header, and a text in place of the header if the list is empty', () => {
  for (const { id } of COUNTRY_BAR_FILTERS) {
    const { title, body } = buildCountryBarEmptyCopy(id);
    expect(buildCountryBarListHeader(id, 3)).toContain('3');
    // A leftover "places." would be an untranslated key, and "{{" a placeholder that got no value.
    expect([buildCountryBarListHeader(id, 3), title, body].join(' ')).not.toMatch(/places\.|\{\{/);
    expect(buildCountryBarListHeader(id, 0)).toBe('');
  }
});

it.each([
  ['cafe sao', true],
  ['BRAZIL', true],
  ['', true],
  ['mexico', false],
])('searches names and labels for "%s"', (query, isFound) => {
  // The missing city must neither break the search nor appear in the searched text.
  const bar = { name: 'Café São Paulo', cityName: null, labelChips: ['Brazil Bar'] };
  expect(matchesCountryBarSearch(bar, query)).toBe(isFound);
});
