/*
 * Checks the rules behind the city and country sheets: which areas are listed, how a region is
 * described, which totals a header shows, what a drag does and how live a country is. The
 * functions are called directly with fixtures and fixed times, so no sheet is rendered and the
 * clock doesn't matter where time counts.
 */
import { buildCity, buildCountry } from '@dev/testing/fixtures/globe';

import { resolveCountryPulse } from './countryPulse';
import { resolveCountrySheetHeaderTotals } from './countrySheet';
import { buildHotAreasForCity, filterMeaningfulHotAreas } from './hotAreas';
import { buildMapScenePreviewSummary } from './scenePreview';
import { CITY_SHEET_DRAG } from './sheetDrag';

test('hot areas are the city’s neighbourhoods, busiest first, without the city itself', () => {
  // Wynwood has three spots and Brickell one, which decides their order. The expected list has
  // just these two, so the area of the spot at 1 Main St must have been filtered out.
  const spots = ['1 Main St', 'Brickell', 'Wynwood', 'Wynwood', 'Wynwood'].map((addressDisplay, index) => ({
    id: String(index),
    name: 'Bar',
    cityKey: 'miami',
    cityName: 'Miami',
    addressDisplay,
  }));
  const areas = buildHotAreasForCity({ cityKey: 'miami', events: [], spots });
  expect(filterMeaningfulHotAreas(areas, 'Miami')).toMatchObject([
    { name: 'Wynwood', spotCount: 3 },
    { name: 'Brickell' },
  ]);
});

// The rows cover each of the four levels, a name with its own article and a blank name.
test.each([
  ['Bay', 0, 'Nothing upcoming yet', 'Quiet'],
  ['Bay', 2, 'A few things are coming up', 'Low activity'],
  ['Bay', 5, 'The Bay is picking up', 'Active'],
  ['the Bay', 5, 'the Bay is picking up', 'Active'],
  [' ', 12, "There's a lot happening around This scene", 'Hot'],
])('"%s" with %i events has the headline "%s"', (regionName, upcomingEvents, headline, pulseDisplay) => {
  // The label is "busy" in each row, yet only the row with 12 events says "Hot". Fewer events
  // limit how strong the status may be.
  expect(buildMapScenePreviewSummary({ regionName, upcomingEvents, livePulseLabel: 'busy' })).toMatchObject({
    headline,
    pulseDisplay,
  });
});

// The two cities add up to 10 events, more than the cluster's 7, while the cluster's 3 spots are
// the highest spot count. Each total thus picks its own source.
test('a country never shows less than the total of its listed cities', () => {
  const totals = resolveCountrySheetHeaderTotals({
    networkRollups: [],
    effectiveRollups: [],
    countryName: 'Mexico',
    cluster: buildCountry('Mexico', { eventCount: 7, spotCount: 3 }),
    topCities: [buildCity('a'), buildCity('b')],
  });
  expect(totals).toEqual({ eventCount: 10, watchSpotCount: 3, source: 'country_cluster' });
});

// A speed of 900 closes a collapsed sheet but only collapses an expanded one, which needs more
// than 1100 to close. A drag of -29 is just past the limit of -28.
test.each([
  [0, 900, false, 'close'],
  [0, 900, true, 'collapse'],
  [0, 1200, true, 'close'],
  [-29, 0, false, 'expand'],
  [20, 0, false, 'stay'],
])(
  'a drag of %i at speed %i (expanded: %s) makes the city sheet %s',
  (translation, velocity, isExpanded, outcome) => {
    expect(CITY_SHEET_DRAG.resolve({ translation, velocity }, isExpanded)).toBe(outcome);
  },
);

// Miami and Dallas give 4 + 2 = 6. Toronto's 30 must not count, since it isn't among the cities
// passed in, and neither must `tonightCount`.
test('a country’s pulse comes from the current events in its own cities, until their count is outdated', () => {
  const now = new Date('2026-06-12T20:00:00Z');
  const on = (happeningNowCount: number) => ({ happeningNowCount, tonightCount: 9 });
  const cityActivity = new Map(Object.entries({ miami: on(4), dallas: on(2), toronto: on(30) }));
  const pulseAfter = (minutes: number) =>
    resolveCountryPulse(
      null,
      [buildCity('miami'), buildCity('dallas')],
      { cityActivity, lastVerifiedAt: now.getTime() - minutes * 60_000 },
      now,
    );

  expect(pulseAfter(1)).toMatchObject({ liveEventCount: 6, labelKey: 'pulseMap.status.active' });
  // The counts are the same as before; only the age of the check, 121 minutes instead of 1, makes
  // the result stale.
  expect(pulseAfter(121).strongestIntensity).toBe('stale');
});
