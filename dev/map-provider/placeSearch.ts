import { Hono } from 'hono';

import { foldWords } from '@/core/text/fold';

import { type GazetteerPlace, TOWNS } from './gazetteer';
import { findAddresses, matchesWords, readProximity, sortByDistance, toFeatureCollection } from './geocoder';

async function listVenues(): Promise<GazetteerPlace[]> {
  const { SAMPLE_PLACES } = await import('@dev/sample-data/world/sampleWorld');
  const venues = SAMPLE_PLACES.flatMap(({ id, name, address, lat, lng, city }): GazetteerPlace[] => {
    const town = TOWNS.find((place) => place.name === city.city && place.countryCode === city.country);
    return town ? [{ ...town, id, type: 'poi', name, street: address, town: town.name, lat, lng }] : [];
  });
  const halls = TOWNS.map((town): GazetteerPlace => ({
    ...town,
    id: `${town.id}-hall`,
    type: 'poi',
    name: `${town.name} Town Hall`,
    street: '1 Main Street',
    town: town.name,
  }));
  return [...venues, ...halls];
}

export const placeSearch = new Hono().get('/forward', async (context) => {
  const query: Record<string, string | undefined> = context.req.query();
  if (!query.q?.trim()) return context.json({ message: 'The query "q" is required' }, 422);

  const proximity = readProximity(query);
  const words = foldWords(query.q).split(' ');
  const venues = (await listVenues()).filter((venue) => matchesWords(venue, words));
  return context.json(
    toFeatureCollection([...findAddresses(query.q, proximity), ...sortByDistance(venues, proximity)], query),
  );
});
