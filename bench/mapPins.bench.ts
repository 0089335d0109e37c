/*
 * Checks that the time to compose map pins grows roughly in line with the size of a city.
 * `buildCity` makes equal numbers of places and events, and `measure` times only the composing,
 * not the building.
 */
import { createDice } from '@dev/artwork/canvas';
import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';
import { buildPlace } from '@dev/testing/fixtures/places';

import { composeCityMapPins } from '@/domain/map/pins/composeCityPins';

import { median, reportRatio } from './figures';

function buildCity(size: number) {
  const dice = createDice('map pins');
  // Places 0 and 1 share an address, as do 10 and 11, so a fifth of them are in pairs.
  const spots = Array.from({ length: size }, (_, index) =>
    buildPlace({
      id: `place-${index}`,
      name: `Anchor No. ${index}`,
      lat: dice.between(40.65, 40.8),
      lng: dice.between(-74.05, -73.9),
      sameAddressGroup: index % 10 < 2 ? `address-${Math.floor(index / 10)}` : null,
    }),
  );
  const events = spots.map((_, index) => {
    // Three events in a row share a venue: events 3, 4 and 5 are all at place 3.
    const { id, name, lat, lng } = spots[index - (index % 3)] ?? buildPlace();
    return buildEvent({
      id: `event-${index}`,
      tags: ['live_music', 'late_night'],
      startTime: new Date(FIXTURE_NOW.getTime() + dice.between(0, 6e8)).toISOString(),
      endTime: undefined,
      venue: { id, name, location: { coordinates: [lat ?? 0, lng ?? 0] } },
    });
  });
  return { events, spots };
}

function measure(size: number): number {
  const city = buildCity(size);
  const start = performance.now();
  const { cityPins } = composeCityMapPins({ ...city, activeCategory: 'all', now: FIXTURE_NOW });
  const elapsed = performance.now() - start;
  // Guards against a fast result that merely left places out: 500 places need at least 400 pins.
  if (cityPins.length < size * 0.8) throw new Error(`Only ${cityPins.length} of ${size} places became pins.`);
  return elapsed;
}

// Alternate between the sizes, so that the warm-up and other work on the machine affect both equally.
const runs = Array.from({ length: 15 }, () => ({ small: measure(500), large: measure(5000) }));
reportRatio(
  'composing pins for 5,000 events and places, against 500',
  median(runs.map(({ large }) => large)),
  median(runs.map(({ small }) => small)),
  12,
);
