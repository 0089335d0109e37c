import type { SampleStep } from './runner/sampleContext';
import { ARTIST_NAMES, ORGANIZER_NAMES } from './world/cast';
import { cycle, entityId, SAMPLE_PLACES } from './world/sampleWorld';
import { VENUE_KINDS } from './world/venueKinds';

const GENRES = [
  ['house', 'disco'],
  ['salsa', 'latin'],
  ['indie', 'rock'],
  ['jazz', 'soul'],
];
const AGE_POLICIES = ['21_plus', 'all_ages', '18_plus'];
const SPACE_TYPES = ['indoor', 'indoor_outdoor', 'outdoor'];

const BIOS = [
  'Late nights, warm rooms and a record bag that never gets lighter. Started in a laundromat basement, and still happiest where the ceiling is low.',
  'Songs for the last train home.',
  'We put people who would never meet around one table, and keep the music at a volume that lets them talk.',
  'Seven friends, one borrowed sound system, every other Saturday.',
];

/** What venues tell of themselves and who runs them, and a few words about organizers and artists. */
export const loadVenues: SampleStep = async (context) => {
  await context.upsert(
    'venue_facts',
    SAMPLE_PLACES.map((place, index) => ({
      watch_place_id: place.id,
      capacity: 80 + (index % 9) * 65,
      age_policy: cycle(AGE_POLICIES, index),
      space_type: cycle(SPACE_TYPES, index),
      genre_tags: cycle(GENRES, index),
      typical_scene_tags: VENUE_KINDS[place.kind].features.slice(0, 3),
      accessibility_tags: index % 2 === 0 ? ['step_free_entrance'] : [],
    })),
    { key: ['watch_place_id'] },
  );
  await context.upsert(
    'venue_operator_relationships',
    SAMPLE_PLACES.filter((_, index) => index % 4 === 0).map((place, index) => ({
      watch_place_id: place.id,
      operator_entity_id: entityId(cycle(ORGANIZER_NAMES, index)),
      relationship_type: cycle(['operator', 'resident_promoter'], index),
      status: 'approved',
    })),
    { key: ['watch_place_id', 'operator_entity_id', 'relationship_type'] },
  );
  await context.sql(
    `update public.public_entities entity set bio = described.bio, city_name = coalesce(city_name, 'New York City'),
       opportunity_status = described.status, looking_for = '{venue,artist}', opportunity_types = '{booking,co_host}'
     from unnest($1::uuid[], $2::text[], $3::text[]) as described (id, bio, status)
     where entity.id = described.id and entity.bio is null`,
    [
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map(entityId),
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map((_, index) => cycle(BIOS, index)),
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map((_, index) =>
        cycle(['open', 'limited', 'unavailable'], index),
      ),
    ],
  );
};
