/*
 * Checks that the category in a card's source payload wins over the broader one the feed gave the
 * card.
 */
import { buildPulseCard } from '@dev/testing/fixtures/pulse';

import { previewEventDetail } from './eventDetail';

test('a fitness event is labelled as fitness before it has loaded, although the feed files it under sports', () => {
  const card = buildPulseCard('run', {
    displayCategory: 'sports',
    sourcePayload: { event_category: 'fitness' },
  });
  expect(previewEventDetail(card).displayCategory).toBe('fitness');
});
