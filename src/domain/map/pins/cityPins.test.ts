import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';
import { buildPin, buildPlace } from '@dev/testing/fixtures/places';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { composeCityMapPins } from './composeCityPins';
import { clusterVenuePinsForDisplay } from './displayGroups';
import { buildEventStubFromMapPin, resolveMapPinEventRouteId, resolveMapPinSheetEvent } from './pinEvents';
import { pinIdMatchesCandidate } from './pinIds';
import { computeMapPinPulseLevel } from './pinPulse';
import { capMapPinsForRender } from './renderCap';
import { resolveVisibleMapPins } from './visiblePins';

const compose = (spots: WatchPlace[], events: DiscoveryEvent[] = []) =>
  composeCityMapPins({ events, spots, activeCategory: 'all', now: FIXTURE_NOW }).cityPins;

describe('composing a city', () => {
  it('gives a venue one pin that shows its live event, and no second pin for the place', () => {
    const events = [
      buildEvent({ id: 'later', goingCount: 2 }),
      buildEvent({ id: 'live', goingCount: 3, category: 'food', startTime: '2026-06-11T15:30:00Z' }),
      buildEvent({ id: 'also-later', goingCount: 4 }),
      buildEvent({ id: 'past', startTime: '2026-06-01T15:00:00Z', endTime: '2026-06-01T17:00:00Z' }),
      buildEvent({ id: 'seeded', source: 'seed' }),
      buildEvent({ id: 'nameless', title: 'Evento de prueba' }),
    ];
    const spots = [
      buildPlace({ id: 'copper-room' }),
      buildPlace({ name: 'COPPER ROOM!', lat: 40.73, lng: -73.99 }),
    ];
    expect(compose(spots, events)).toMatchObject([
      {
        id: 'event:copper-room',
        matchLabel: '3 events',
        goingCount: 9,
        primaryEventId: 'live',
        pinAccentHex: '#F97316',
      },
    ]);
  });

  it('merges a bar and its rooftop into one pin at the bar', () => {
    const address = { sameAddressGroup: '12-main', addressDisplay: '12 Main St' };
    const [pin, ...others] = compose([
      buildPlace({ ...address, id: 'roof', name: 'Casa Azul Rooftop', venueRole: 'rooftop', lat: 40.7266 }),
      buildPlace({ ...address, id: 'bar', name: 'Casa Azul', venueRole: 'parent_venue' }),
    ]);
    expect(others).toEqual([]);
    expect(pin).toMatchObject({
      id: 'same_address:12-main',
      venueName: 'Casa Azul',
      matchLabel: '2 venues · 12 Main St',
      lat: 40.7265,
      sameAddressMembers: [{ roleLabel: 'Parent Venue' }, { roleLabel: 'Rooftop' }],
    });
  });

  it.each<Partial<WatchPlace>>([
    { mergedIntoPlaceId: 'other' },
    { submissionStatus: 'suspended' },
    { isActive: false },
    { venueType: 'residence' },
    ...['Test Kitchen', 'N/A', 'Lugar por confirmar', 'Sans nom', 'Localização', 'venue_00123', '????'].map(
      (name) => ({ name }),
    ),
    { lat: 0, lng: 0 },
    { lat: null },
    { lat: 25.77, lng: -80.19 },
    { lat: 40.52, lng: -73.95 },
  ])('draws no pin for a place with %j', (fault) => {
    expect(compose([buildPlace(fault)])).toEqual([]);
  });

  it.each([
    { cityKey: 'queens', name: 'Citi Field', lat: 40.757, lng: -73.846 },
    { cityKey: 'bronx', name: 'Van Cortlandt Park', lat: 40.898, lng: -73.886 },
    { cityKey: 'fort-worth', name: 'Western Fort Worth', lat: 32.74, lng: -97.45 },
  ])('accepts a place at the edge of the metro: %j', (place) => {
    expect(compose([buildPlace(place)])).toMatchObject([{ venueName: place.name }]);
  });

  it('lists all venues at an address on the pin of the event there', () => {
    const address = { sameAddressGroup: '12-main', addressDisplay: '12 Main St' };
    const spots = [
      buildPlace({ ...address, id: 'copper-room', venueRole: 'parent_venue' }),
      buildPlace({ ...address, id: 'roof', name: 'Copper Room Rooftop', venueRole: 'rooftop' }),
    ];
    expect(compose(spots, [buildEvent()])).toMatchObject([
      { id: 'event:copper-room', sameAddressMembers: [{ placeId: 'copper-room' }, { placeId: 'roof' }] },
    ]);
  });

  it.each(['Testing Grounds', 'Restaurante Pujol', 'Le Lieu Unique', '230 Fifth', '居酒屋 さくら'])(
    'keeps the name %s',
    (name) => {
      expect(compose([buildPlace({ name })])).toMatchObject([{ venueName: name }]);
    },
  );

  it('corrects swapped coordinates, and names an unnamed venue after its kind', () => {
    const event = buildEvent({ venue: { name: 'Venue TBA', location: { coordinates: [-73.99, 40.73] } } });
    expect(compose([buildPlace({ lat: -73.98, lng: 40.72 })], [event])).toMatchObject([
      { lat: 40.73, lng: -73.99, venueName: 'Bar / Pub' },
      { lat: 40.72, lng: -73.98 },
    ]);
  });

  it('removes five evenly spaced pins on one meridian, even if some are events and others are places', () => {
    const spots = [40.731, 40.732, 40.733, 40.734].map((lat) =>
      buildPlace({ id: `${lat}`, lat, lng: -73.99 }),
    );
    expect(compose(spots)).toHaveLength(4);
    expect(compose(spots, [buildEvent()])).toEqual([]);
  });
});

describe('drawing', () => {
  it.each([
    [12.49, 70],
    [12.5, 100],
    [14, 130],
  ])('at zoom %d, draws at most %d pins, and the selected and the live pin first', (mapZoom, limit) => {
    const pins = [
      ...Array.from({ length: 200 }, (_, index) => buildPin({ id: `event:${index}`, goingCount: 50 })),
      buildPin({ id: 'place:live', hereNowCount: 1 }),
      buildPin({ id: 'place:selected' }),
    ];
    const ids = capMapPinsForRender({ pins, mapZoom, preservePinIds: ['place:selected'] }).map(
      ({ id }) => id,
    );
    expect(ids).toHaveLength(limit);
    expect(ids.slice(0, 2)).toEqual(['place:selected', 'place:live']);
  });

  it('ignores pins outside the visible part of a tilted map', () => {
    const cityPins = [buildPin({ lat: 40, lng: -74 }), buildPin({ lat: 39.1, lng: -74.9 })];
    const visible = resolveVisibleMapPins({
      mapLayer: 'venue_event_pins',
      cityPins,
      mapBounds: { north: 41, south: 39, east: -73, west: -75 },
      mapOutline: [
        [-75, 41],
        [-73, 41],
        [-73.8, 39],
        [-74.2, 39],
      ],
    });
    expect(visible).toEqual([cityPins[0]]);
  });

  it('groups neighbouring pins until the map is zoomed in', () => {
    const pins = [
      buildPin({ id: 'event:a', venueEventCount: 3, hereNowCount: 1 }),
      buildPin({ lat: 40.7266 }),
    ];
    expect(clusterVenuePinsForDisplay(pins, 12)).toMatchObject([
      { groupDisplayTitle: '4 scenes', displayClusterHasLiveEvent: true },
    ]);
    expect(clusterVenuePinsForDisplay(pins, 13.5)).toBe(pins);

    const besideTheEdge = [buildPin({ lat: 40.7279 }), buildPin({ lat: 40.7281 }), buildPin({ lat: 40.76 })];
    expect(clusterVenuePinsForDisplay(besideTheEdge, 12)).toMatchObject([
      { groupVenueCount: 2 },
      { lat: 40.76 },
    ]);
  });

  it.each([
    [{ goingCount: 4 }, 0, 1],
    [{ goingCount: 5 }, 2276, 1],
    [{ friendsGoingCount: 1 }, 1986, 2],
    [{ hereNowCount: 40 }, 1200, 3],
  ])('finds the pulse of a place with %j', (counts, pulseDurationMs, ringCount) => {
    expect(computeMapPinPulseLevel(buildPin(counts))).toMatchObject({ pulseDurationMs, ringCount });
  });
});

describe('tapping', () => {
  const pin = buildPin({ id: 'event:copper-room', placeId: 'copper-room', primaryEventId: 'second' });

  it('finds an event pin by its older id, but not by the id of a place pin', () => {
    expect(pinIdMatchesCandidate(pin, 'venue_copper-room')).toBe(true);
    expect(pinIdMatchesCandidate(pin, 'place:copper-room')).toBe(false);
  });

  it('prefers the primary event, and never opens a venue id as an event', () => {
    const events = [buildEvent({ id: 'first' }), buildEvent({ id: 'second' })];
    expect(resolveMapPinSheetEvent(pin, [[], events])?.id).toBe('second');

    const stub = buildEventStubFromMapPin(pin);
    expect(resolveMapPinEventRouteId(pin, stub)).toBe('second');
    expect(resolveMapPinEventRouteId({ ...pin, primaryEventId: undefined }, stub)).toBeNull();
  });
});
