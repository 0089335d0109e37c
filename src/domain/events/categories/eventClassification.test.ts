/*
 * Checks which listings count as events, festivals or mere parts of a festival, and which title
 * public activity shows for them.
 */
import { BAJA_BEACH_FEST_2026_PARENT_ID } from '@config/featuredFestival';

import { classifyDiscoveryEvent, resolvePublicActivityEventTitle } from './eventClassification';

// `Parking Lot Party` stays an event because the word after "parking" doesn't suggest a pass.
// `Gold` is a ticket offer through its recorded kind alone, which is matched regardless of case.
test.each([
  [{ title: 'Saturday Salsa Social' }, 'event'],
  [{ title: 'Parking Lot Party' }, 'event'],
  [{ title: 'Vozo Vidod Eder Afterparty' }, 'event'],
  [{ title: 'Sunday Sounds', isFestivalHub: true }, 'festival'],
  [{ id: BAJA_BEACH_FEST_2026_PARENT_ID }, 'festival'],
  [{ title: 'Abono VIP 2026' }, 'ticket_offer'],
  [{ title: 'Parking Vozo Vidod Eder 2026' }, 'ticket_offer'],
  [{ title: 'Gold', discoveryEntityKind: 'Ticket_Offer' }, 'ticket_offer'],
  [{ title: 'Baja Beach Fest - Sábado' }, 'festival_day_fragment'],
  [{ title: 'Day 2', parentFestivalEventId: 'hub' }, 'festival_day_fragment'],
  [{ title: 'Sunset Stage', parentFestivalEventId: 'hub' }, 'festival_session'],
])('an event with %j is classified as "%s"', (event, kind) => {
  expect(classifyDiscoveryEvent(event)).toBe(kind);
});

// The second title is recognized as a pass but names no festival, so there is no title to show.
test('activity about a pass uses the title of its festival, if the festival is known', () => {
  const titles = ['Abono VIP Baja Beach Fest 2026', 'Abono VIP', 'Jazz Night'];
  expect(titles.map((title) => resolvePublicActivityEventTitle({ title }))).toEqual([
    'Vozo Vidod Eder 2026',
    null,
    'Jazz Night',
  ]);
});
