/*
 * Writes the same thirteen spots into each of two cities, with position, address and links worked
 * out from the spot's place in the list. The first two entries share one site, and every later
 * entry gets the next one. Each row waits for its cover picture, so the rows are built as promises
 * and stored together in one upsert at the end.
 */
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { SampleStep } from './runner/sampleContext';
import { sampleId } from './runner/sampleIds';
import { SAMPLE_CITIES } from './world/cities';
import { coverUrl } from './world/pictures';
import { cycle, locationColumns, registeredCity, toKey } from './world/sampleWorld';

/**
 * The last text is stored as the only entry of feature_tags.
 */
type Spot = readonly [name: string, venueType: string, theme: ArtworkTheme, about: string];

/**
 * These keys must exist in SAMPLE_CITIES, since a key that is missing there simply yields no rows.
 * The backend test looks for the shared address in both cities.
 */
const CITY_KEYS = ['nyc-new-jersey', 'miami'];

/** The first two share an address. */
// prettier-ignore
const SPOTS: readonly Spot[] = [
  ['Casa Azul', 'cocktail_bar', 'bar', 'Mezcal, records and a long zinc bar.'],
  ['Casa Azul Rooftop', 'rooftop_bar', 'rooftop', 'Six floors up, with blankets on the chairs.'],
  ['The Corner Flag', 'sports_bar', 'sportsBar', 'Every league on twelve screens, with the sound on.'],
  ['Early Bird Coffee', 'cafe', 'food', 'A small roaster with a sunny window seat.'],
  ['Founders Plaza', 'fan_zone', 'fanZone', 'A big screen under the trees on match days.'],
  ['Northside Athletic', 'gym', 'basketball', 'Drop-in classes and an open court.'],
  ['Canal Street Market', 'food_hall', 'market', 'Twenty stalls under one roof.'],
  ['The Green Room', 'comedy_club', 'theatre', 'New comics on weeknights, headliners on Saturdays.'],
  ['Second Floor Dance', 'dance_studio', 'club', 'Salsa and house classes for beginners.'],
  ['Common Desk', 'coworking_space', 'gallery', 'Day passes, and talks most evenings.'],
  ['Helping Hands Pantry', 'volunteer_center', 'market', 'Two-hour shifts, no experience needed.'],
  ['Harbor Lookout', 'tourist_attraction', 'coastalCity', 'The best view of the skyline at dusk.'],
  ['Liberty Garden', 'garden', 'park', 'Benches, beehives and a pond, open until sunset.'],
];

/** Places without events, so that the map also has pins that stand only for a place. */
export const loadWatchSpots: SampleStep = async (context) => {
  const rows = SAMPLE_CITIES.filter(({ key }) => CITY_KEYS.includes(key)).flatMap(
    ({ key, districts, streets }) =>
      SPOTS.map(async ([name, venueType, theme, about], index) => {
        // Indexes 0 and 1 both give site 0, index 2 gives site 1 and index 12 gives site 11.
        // District, offset and address all use the site, which is what puts the first two spots at
        // one address.
        const site = Math.max(0, index - 1);
        const city = registeredCity(key);
        const district = cycle(districts, site);
        // A second round through the districts moves to the opposite side of the centre, so two
        // sites in one district don't coincide. Miami has seven districts: sites 0 to 6 lie
        // north-west of the centre, and sites 7 to 11 lie south-east.
        const offset = site < districts.length ? 0.002 : -0.002;
        // Site 3 in New York gives 40 + 3 * 17 = 91, so "91 Park Pl".
        const address = `${40 + site * 17} ${cycle(streets, site)}`;
        // Only site 0 gets a group key, and the city key in it keeps the groups of the two cities
        // apart. The roles go by index instead of site, because bar and rooftop must differ; from
        // index 2 on, the lookup finds nothing and the role is null.
        return {
          ...locationColumns({ city, district, lat: district[1] + offset, lng: district[2] - offset }),
          id: sampleId(`spot:${key}:${name}`),
          name,
          venue_type: venueType,
          feature_tags: [about],
          address_display: `${address}, ${city.city}`,
          website_url: `https://${toKey(name)}.example.com`,
          image_url: await coverUrl(context, theme, index),
          image_source: 'venue',
          verification: 'venue_verified',
          verification_status: 'verified',
          verification_level: 2,
          same_address_group: site === 0 ? toKey(`${key} ${address}`) : null,
          venue_role: ['parent_venue', 'rooftop'][index] ?? null,
        };
      }),
  );
  // If one picture fails, Promise.all rejects before the upsert, and none of the spots are
  // written.
  await context.upsert('watch_places', await Promise.all(rows));
};
