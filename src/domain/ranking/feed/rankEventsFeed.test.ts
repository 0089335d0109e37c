import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import type { LatLngTuple } from '@/domain/events/discoveryEvent';

import { buildUserDiscoveryWeightsFromSources } from '../taste/userWeights';
import { rankMetroDiscoveryEvents } from './metroRanking';
import { applyDiscoverySourceDiversity } from './providerDiversity';
import { rankEventsFeed } from './rankEventsFeed';

const options = { weights: buildUserDiscoveryWeightsFromSources({}), seed: 'a', now: FIXTURE_NOW };
const idsOf = (events: readonly { id: string }[]) => events.map(({ id }) => id);

describe('in a metro', () => {
  const at = (id: string, cityKey: string, coordinates: LatLngTuple, goingCount = 0) =>
    buildEvent({
      id,
      title: id,
      cityKey,
      goingCount,
      venue: { id, location: { city: cityKey, coordinates } },
    });
  const smallInHoboken = at('small in Hoboken', 'hoboken', [40.744, -74.032]);
  const events = [
    smallInHoboken,
    at('big in Hoboken', 'hoboken', [40.744, -74.032], 200),
    at('Miami', 'miami', [25.77, -80.19], 200),
    at('Queens', 'queens', [40.728, -73.795]),
    at('Brooklyn', 'brooklyn', [40.678, -73.944]),
  ];
  const rankFrom = (cityKey: string, page = events) =>
    idsOf(rankEventsFeed(page, { ...options, anchor: { cityKey } }).items);

  test('a borough lists its own events first, and only worthwhile events from across the river', () => {
    const { ranked, counts } = rankMetroDiscoveryEvents({ events, anchorCityKey: 'brooklyn' });
    expect(ranked[0]).toMatchObject({ item: { id: 'Brooklyn' }, tier: 'exact_local' });
    expect(counts.worthTheTripCount).toBe(1);
    expect(rankFrom('brooklyn').sort()).toEqual(['Brooklyn', 'Queens', 'big in Hoboken']);
  });

  test('events in the chosen area come first, even though all are stored under the metro', () => {
    const filed = (id: string, boroughKey: string, goingCount: number) => ({
      ...at(id, 'nyc-new-jersey', [40.7, -73.95], goingCount),
      boroughKey,
    });
    const page = [
      filed('popular', 'manhattan', 150),
      filed('local', 'brooklyn', 0),
      filed('queens', 'queens', 90),
    ];
    expect(rankFrom('brooklyn', page)[0]).toBe('local');
    expect(rankFrom('queens', page)[0]).toBe('queens');
  });

  test('events on the far side of the metro are listed for the whole metro, or if there is nothing nearer', () => {
    expect(rankFrom('nyc-new-jersey')).toContain('small in Hoboken');
    expect(rankFrom('brooklyn', [smallInHoboken])).toEqual(['small in Hoboken']);
  });
});

describe('providers', () => {
  const from = (sourceName: string, count: number) =>
    Array.from({ length: count }, (_, n) => buildEvent({ id: `${sourceName} ${n}`, sourceName }));

  test('take turns on the first page, without losing or repeating an event', () => {
    const events = [...from('Ticketmaster', 20), ...from('Eventbrite', 10)];
    const mixed = applyDiscoverySourceDiversity(events);
    const firstPage = mixed.slice(0, 12);
    expect(firstPage.filter(({ sourceName }) => sourceName === 'Ticketmaster')).toHaveLength(6);
    expect(mixed.slice(12)).toEqual(events.filter((event) => !firstPage.includes(event)));
  });

  test('one provider’s events fill the page if there is no other provider', () => {
    const events = from('Ticketmaster', 15);
    expect(applyDiscoverySourceDiversity(events)).toEqual(events);
  });
});
