import { initI18n } from '@i18n/i18n';

import { formatEventSocialSignalReason } from './socialSignalReason';

afterAll(() => initI18n('en'));

test('the server’s English text is translated into the app’s language', async () => {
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
