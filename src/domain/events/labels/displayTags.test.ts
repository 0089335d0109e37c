import { initI18n } from '@i18n/i18n';

import { formatDisplayTags, formatDisplayTagsForUi } from './displayTags';

afterEach(() => initI18n('en'));

test('raw tags become labels without duplicates, and internal tags are left out', () => {
  const tags = [
    'Watch-Party',
    'WATCH_PARTY',
    'team_south_korea',
    'team_usa',
    'Confidence_High',
    'N/A',
    ' ',
    'world cup',
  ];
  expect(formatDisplayTags(tags)).toEqual(['Watch Party', 'South Korea', 'USA', 'Matchday']);
});

test('the names of the main categories are translated', async () => {
  await initI18n('es');
  expect(formatDisplayTagsForUi(['music', 'game_day', 'afrobeats'])).toEqual([
    'Música',
    'Día de partido',
    'Afrobeats',
  ]);
});
