/*
 * Fills in the venue side of the places that the sample world already lists: first facts for each
 * place, then an operator for every fourth place, and last a profile text for organizers and
 * artists. The place rows take their ids from SAMPLE_PLACES, and the operator links and the
 * profiles share entityId as the way from a name to its row. The last statement is a plain update,
 * so it reaches only entities that exist by the time this step runs.
 */
import type { SampleStep } from './runner/sampleContext';
import { PUBLIC_BIOS } from './world/bios';
import { ARTIST_NAMES, ORGANIZER_NAMES } from './world/cast';
import { cycle, entityId, SAMPLE_PLACES } from './world/sampleWorld';
import { VENUE_KINDS } from './world/venueKinds';

export const loadVenues: SampleStep = async (context) => {
  await context.upsert(
    'venue_facts',
    SAMPLE_PLACES.map(({ id, kind }, index) => {
      // Capacity climbs in steps of 65 from 80 to 600 and starts again at every ninth place, so
      // index 10 gives 80 + 1 * 65 = 145. The entrance tag looks at the full feature list, while
      // the scene tags keep only its first three entries.
      const { ages, space, genres, features } = VENUE_KINDS[kind];
      return {
        watch_place_id: id,
        capacity: 80 + (index % 9) * 65,
        age_policy: ages,
        space_type: space,
        genre_tags: genres,
        typical_scene_tags: features.slice(0, 3),
        accessibility_tags: features.includes('wheelchair_accessible') ? ['step_free_entrance'] : [],
      };
    }),
    { key: ['watch_place_id'] },
  );
  // The second index counts only the places that passed the filter: places 0, 4 and 8 get 0, 1 and
  // 2, so neighbouring operators differ.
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
  // unnest pairs the three arrays by position, so all of them must list organizers first and
  // artists second. An entity that already has a bio is skipped as a whole, its status included.
  await context.sql(
    `update public.public_entities entity set bio = described.bio, city_name = coalesce(city_name, 'New York City'),
       opportunity_status = described.status, looking_for = '{venue,artist}', opportunity_types = '{booking,co_host}'
     from unnest($1::uuid[], $2::text[], $3::text[]) as described (id, bio, status)
     where entity.id = described.id and entity.bio is null`,
    [
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map(entityId),
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map((name) => PUBLIC_BIOS[name]),
      [...ORGANIZER_NAMES, ...ARTIST_NAMES].map((_, index) =>
        cycle(['open', 'limited', 'unavailable'], index),
      ),
    ],
  );
};
