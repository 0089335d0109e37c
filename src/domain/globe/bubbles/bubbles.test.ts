/*
 * Checks the texts that bubbles show: short place names, compact counts, and the labels and pin
 * states of cities and countries. Many of the cases lie on or next to a limit, so they show where
 * the wording changes.
 */
import { shortenCityLabel } from './bubbleNames';
import { formatCompactCount } from './countLabels';
import { buildCityEnergyBubbleContent, buildCountryEnergyBubbleContent } from './energyBubbles';

test.each([
  ['Miami / Fort Lauderdale', 'Miami'],
  ['Toronto, ON', 'Toronto'],
  ['United Arab Emirates', 'United Arab…'],
  ['US', 'United States'],
  ['gb-eng', 'England'],
])('the place name %s is labelled %s', (name, short) => expect(shortenCityLabel(name)).toBe(short));

test('large counts are shortened, and invalid counts are shown as 0', () => {
  // 1250 becomes 12.5 tenths of a thousand and is rounded up to 1.3k. From ten million on there is
  // no decimal, so 12.6 million is 13M.
  expect([-5, NaN, 999, 1000, 1250, 2_500_000, 12_600_000].map(formatCompactCount)).toEqual([
    '0',
    '0',
    '999',
    '1k',
    '1.3k',
    '2.5M',
    '13M',
  ]);
});

// 39 members going are not mentioned, but 40 are. The city that hasn't launched stays "early" even
// with 5000 events.
test.each([
  [{ eventCount: 12, liveCount: 3 }, '3 live · 12 events', 'early'],
  [{ eventCount: 12, rsvpCount: 39 }, '12 events', 'early'],
  [{ eventCount: 12, rsvpCount: 40 }, '40 going · 12 events', 'early'],
  [{ eventCount: 200 }, 'Growing · 200 events', 'growing'],
  [{ eventCount: 2345, worldGlobe: true }, '2.3k', 'live'],
  [{ eventCount: 5000, cityKey: 'not-launched' }, '5k events', 'early'],
  [{ eventCount: 0, spotCount: 1 }, '1 spot', 'early'],
  [{ eventCount: 0, isCatalogCity: true }, '', 'ambassador'],
])('a city with %j is labelled "%s"', (city, countLabel, pinState) => {
  expect(buildCityEnergyBubbleContent({ cityName: 'Lyon', ...city })).toMatchObject({ countLabel, pinState });
});

test('a national team’s country is labelled "Coming soon" only if it hasn’t launched and has no cities', () => {
  const quiet = (countryName: string, cityCount = 0) =>
    buildCountryEnergyBubbleContent({
      countryName,
      cityCount,
      eventCount: 0,
      isSupportedMatchdayCountry: true,
    })?.countLabel;
  // Mexico gets no bubble at all, so its label is undefined. Three cities are enough to replace
  // "Coming soon" for Brazil.
  expect([quiet('Brazil'), quiet('Mexico'), quiet('Brazil', 3)]).toEqual([
    'Coming soon',
    undefined,
    '3 cities',
  ]);
});
