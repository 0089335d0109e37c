/*
 * Runs the app's own read functions against the loaded sample data and checks what a map user
 * would get: a pin for each listed place, filled lenses, and places that share an address. The
 * tests go through composeCity or read its result further, and they rely on names and ids that
 * loadWatchSpots writes.
 */
import { setUpApp } from '@dev/testing/appBackend';

import { getSupabase } from '@/core/backend/client';
import { MAP_FILTER_CATEGORIES, pinMatchesMapFilter } from '@/domain/map/lenses/lensFilters';
import { composeCityMapPins } from '@/domain/map/pins/composeCityPins';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import {
  fetchActiveWatchPlaces,
  fetchSameAddressGroupSiblingWatchPlaces,
} from '@/services/discovery/places/nearbyPlaces';
import { fetchWatchPlaceById } from '@/services/places/watchPlaceReads';

import { sampleId } from './runner/sampleIds';
import { SAMPLE_CITIES } from './world/cities';

setUpApp({ sampleData: true });

/** These lenses may be empty, because their results depend on the viewer's friends and on what is going on now. */
const SIGNAL_LENSES = ['friends', 'live', 'active', 'community', 'chill'];

/**
 * Events and spots are fetched separately and then merged into pins with no lens chosen, so a test
 * can apply the lenses itself. The spots come back too, as the list that the pins are compared
 * with.
 */
async function composeCity(cityKey: string) {
  const { events } = await fetchPublicWatchEventsForDiscovery({ cityKey, limit: 100 });
  const spots = await fetchActiveWatchPlaces({ cityKey, limit: 250 });
  return { spots, pins: composeCityMapPins({ events, spots, cityKey, activeCategory: 'all' }).cityPins };
}

it.each(SAMPLE_CITIES.map(({ key }) => key))('gives each listed place of %s a pin', async (cityKey) => {
  const { spots, pins } = await composeCity(cityKey);
  // A pin for a shared address stands for all its members, so it is unfolded into their place ids.
  // A pin without members counts as itself.
  const pinned = pins.flatMap((pin) => (pin.sameAddressMembers ?? [pin]).map(({ placeId }) => placeId));
  // Without this check, a city with no spots at all would pass, since the filter below would have
  // nothing to find.
  expect(spots.length).toBeGreaterThan(0);
  expect(spots.filter(({ id }) => !pinned.includes(id))).toEqual([]);
});

it('in New York, a bar shares its pin with its rooftop, and every lens has a pin unless it depends on friends or current activity', async () => {
  const { pins } = await composeCity('nyc-new-jersey');
  const empty = MAP_FILTER_CATEGORIES.filter((lens) => !pins.some((pin) => pinMatchesMapFilter(pin, lens)));
  // Comparing with an empty list, rather than a count, makes a failure name the lenses that have
  // no pin.
  expect(empty.filter((lens) => !SIGNAL_LENSES.includes(lens))).toEqual([]);

  // The text must match the one that loadWatchSpots passes to sampleId, including the spelling of
  // the name.
  const barId = sampleId('spot:nyc-new-jersey:Casa Azul');
  // Arrays must have equal length in toMatchObject, so this also proves that the city has exactly
  // one shared pin.
  expect(pins.filter((pin) => pin.isSameAddressGroupPin)).toMatchObject([
    { placeId: barId, groupVenueCount: 2 },
  ]);
  expect(await fetchWatchPlaceById(barId)).toMatchObject({
    name: 'Casa Azul',
    spotDescription: expect.any(String),
  });
});

it('finds all places at a shared address, even if the key of another address contains quotes and brackets', async () => {
  const { spots } = await composeCity('miami');
  // The quote, comma and bracket have a meaning of their own in PostgREST list filters. The odd
  // row exists only in this array, so it must not show up among the siblings.
  const seedRows = [{ id: 'odd', name: 'Odd', sameAddressGroup: 'a",b)' }, ...spots];
  const siblings = await fetchSameAddressGroupSiblingWatchPlaces({ supabase: getSupabase(), seedRows });
  expect(siblings.map(({ name }) => name).sort()).toEqual(['Casa Azul', 'Casa Azul Rooftop']);
});
