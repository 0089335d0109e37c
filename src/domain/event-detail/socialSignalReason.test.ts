import { initI18n } from '@i18n/i18n';

import { formatEventSocialSignalReason } from './socialSignalReason';

afterAll(() => initI18n('en'));

test('what the server says in English is read in the language of the app', async () => {
  await initI18n('pt');
  const signal = {
    eventId: 'event',
    cityKey: null,
    signalScore: 1,
    trendingLabel: 'Popular this week',
    mentionCount24h: 0,
    topKeywords: [],
  };
  expect(formatEventSocialSignalReason(signal)).toBe('Popular nesta semana');
});
