/*
 * Checks the labels against the real translations in English and Portuguese. The language is
 * shared state, so it is set back to English after each test.
 */
import { initI18n } from '@i18n/i18n';

import { formatEventCategoryLabel, resolvePublicEventVibeLine } from './publicEventLines';

afterEach(() => initI18n('en'));

test("an event's vibes and category are shown in the member's language, whether the form or an import stored them", async () => {
  expect(resolvePublicEventVibeLine(['live music', 'late_night', 'jazz'])).toBe(
    'Live Music · Late Night · Jazz',
  );
  await initI18n('pt');
  // Both spellings of live music give one label, which leaves room for jazz within the limit of
  // three.
  expect(resolvePublicEventVibeLine(['dance', 'live music', 'live_music', 'jazz'])).toBe(
    'Dança · Música ao vivo · Jazz',
  );
  expect(['food', 'food_drink'].map(formatEventCategoryLabel)).toEqual([
    'Comida e bebida',
    'Comida e bebida',
  ]);
});
