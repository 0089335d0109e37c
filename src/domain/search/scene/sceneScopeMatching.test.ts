import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { parseSceneSearchQuery } from './parseSceneQuery';
import { resolveSceneSearchLocation } from './sceneLocation';
import {
  filterSceneSearchEvents,
  filterSceneSearchPlaces,
  type SceneSearchLocation,
} from './sceneScopeMatching';
import { resolveSceneSearchDays, resolveSceneSearchWindow } from './sceneTimeWindow';

const NEW_YORK: SceneSearchLocation = { locationMode: 'active_city', backendCityKey: 'nyc-new-jersey' };
const AT_THE_VENUE = { ...NEW_YORK, coordinates: { latitude: 40.73, longitude: -73.99 } };
const ON_A_TRIP = { ...NEW_YORK, travelDateWindow: { startDate: '2026-06-12', endDate: '2026-06-14' } };

const events = [
  buildEvent({ id: 'tonight' }),
  buildEvent({
    id: 'friday, far off',
    startTime: '2026-06-12T23:00:00Z',
    endTime: '2026-06-13T02:00:00Z',
    venue: { location: { coordinates: [40.9, -73.8] } },
  }),
  buildEvent({
    id: 'miami',
    cityKey: 'miami',
    venue: { location: { city: 'Miami', coordinates: [25.77, -80.19] } },
  }),
];

test.each([
  ['jazz', NEW_YORK, ['tonight', 'friday, far off']],
  ['jazz friday', NEW_YORK, ['friday, far off']],
  ['jazz hoy o el viernes', NEW_YORK, ['tonight', 'friday, far off']],
  ['jazz friday night', NEW_YORK, ['friday, far off']],
  ['jazz sexta à tarde', NEW_YORK, []],
  ['jazz near me', AT_THE_VENUE, ['tonight']],
  ['jazz', ON_A_TRIP, ['friday, far off']],
  ['jazz tonight', ON_A_TRIP, ['tonight']],
])('search %#, for "%s", only finds events at its time and place', (query, location, ids) => {
  const found = filterSceneSearchEvents(events, parseSceneSearchQuery(query), location, FIXTURE_NOW);
  expect(found.map(({ id }) => id)).toEqual(ids);
});

test('New Year’s Eve is not over at midnight', () => {
  const party = buildEvent({ startTime: '2027-01-01T03:00:00Z', endTime: '2027-01-01T09:00:00Z' });
  const now = new Date('2027-01-01T05:11:00Z');
  const parsed = parseSceneSearchQuery("new year's eve party");
  const window = resolveSceneSearchWindow(parsed, 'nyc-new-jersey', now);
  expect(window).toMatchObject({ from: Date.parse('2026-12-31T05:00:00Z') });
  const location = resolveSceneSearchLocation(
    parsed,
    { backendCityKey: 'nyc-new-jersey', cityName: '' },
    now,
  );
  expect(filterSceneSearchEvents([{ ...party, category: 'nightlife' }], parsed, location, now)).toHaveLength(
    1,
  );
});

test.each([
  ['2026-06-11', '2026-07-31'],
  ['2026-07-11', '2026-07-31'],
  ['2026-12-31', '2026-12-31'],
])('on %s, "the 31st" means %s', (today, date) => {
  const parsed = parseSceneSearchQuery('party on the 31st');
  expect(resolveSceneSearchDays(parsed, 'nyc-new-jersey', new Date(`${today}T16:00:00Z`))).toEqual({
    startDate: date,
    endDate: date,
  });
});

test.each([
  ['concerts this month', '2026-12-01', '2026-12-31'],
  ['fiestas el próximo mes', '2027-01-01', '2027-01-31'],
  ['concerts ce mois-ci', '2026-12-01', '2026-12-31'],
  ['shows no mês que vem', '2027-01-01', '2027-01-31'],
  ['concerts this month or next month', '2026-12-01', '2027-01-31'],
  ['party this month on the 31st', '2026-12-31', '2026-12-31'],
  ['party next month on the 5th', '2027-01-05', '2027-01-05'],
  ['concerts on Saturday next week', '2027-01-09', '2027-01-09'],
  ['jazz saturdays in february', '2027-02-06', '2027-02-27'],
  ['sábado o domingo de la próxima semana', '2027-01-09', '2027-01-10'],
  ['jazz next Friday', '2027-01-08', '2027-01-08'],
  ['jazz samedi prochain', '2027-01-02', '2027-01-02'],
  ['bares el sábado 9', '2027-01-09', '2027-01-09'],
  ['jazz on Saturday this month', '2027-01-02', '2027-01-02'],
])('on New Year’s Eve, "%s" searches from %s to %s', (query, startDate, endDate) => {
  const parsed = parseSceneSearchQuery(query);
  expect(parsed.residualText).toBe('');
  // It is already January in UTC.
  const now = new Date('2027-01-01T04:30:00Z');
  expect(resolveSceneSearchDays(parsed, 'nyc-new-jersey', now)).toEqual({ startDate, endDate });
});

test('a price in the query leaves out more expensive events', () => {
  const prices = ['Free', '$20 to $45', '$120', '$1,250', '1 250,20 $', undefined];
  const priced = prices.map((priceText) => buildEvent({ priceText }));
  const parsed = parseSceneSearchQuery('jazz under $30');
  const found = filterSceneSearchEvents(priced, parsed, NEW_YORK, FIXTURE_NOW);
  expect(found.map(({ priceText }) => priceText)).toEqual(['Free', '$20 to $45', undefined]);
});

test('"next week" leaves out a party on the Sunday night before it', () => {
  const sundayNight = buildEvent({ startTime: '2026-06-15T03:00:00Z', endTime: '2026-06-15T07:00:00Z' });
  const monday = buildEvent({ startTime: '2026-06-15T23:00:00Z', endTime: '2026-06-16T02:00:00Z' });
  const nextWeek = { ...NEW_YORK, travelDateWindow: { startDate: '2026-06-15', endDate: '2026-06-21' } };
  const parsed = parseSceneSearchQuery('events next week');
  expect(filterSceneSearchEvents([sundayNight, monday], parsed, nextWeek, FIXTURE_NOW)).toEqual([monday]);
});

test('"near me" leaves out places that are far away, in another city or without a position', () => {
  const near = { name: 'Copper Bar', venueType: 'bar', cityKey: 'nyc-new-jersey', lat: 40.74, lng: -73.99 };
  const places = [near, { ...near, lat: 40.9 }, { ...near, lat: null }, { ...near, cityKey: 'miami' }];
  expect(filterSceneSearchPlaces(places, parseSceneSearchQuery('bars near me'), AT_THE_VENUE)).toEqual([
    near,
  ]);
});
