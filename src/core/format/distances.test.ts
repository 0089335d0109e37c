import { initI18n } from '@i18n/i18n';

import { formatMiles } from './distances';

afterEach(() => initI18n('en'));

it.each([
  ['en', '2.5'],
  ['fr', '2,5'],
  ['pt', '2,5'],
])('writes miles in %s with the right decimal sign', async (language, text) => {
  await initI18n(language);
  expect(formatMiles(2.52)).toBe(text);
  expect(formatMiles(12.4)).toBe('12');
});
