import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { ORGANIZER_NAMES, SAMPLE_MEMBERS } from './world/cast';
import { cycle, entityId, organizerId, SAMPLE_EVENTS, SAMPLE_PLACES } from './world/sampleWorld';

const OWNERS = ORGANIZER_NAMES.map((name, index) => ({ name, owner: cycle(SAMPLE_MEMBERS, index) }));
const PROMOTER = cycle(SAMPLE_MEMBERS, 0);
const PROMOTER_ID = sampleId(`promoter:${PROMOTER.handle}`);

export const loadProfessionals: SampleStep = async (context) => {
  await context.upsert(
    'organizer_memberships',
    OWNERS.map(({ name, owner }) => ({
      id: sampleId(`membership:${name}`),
      organizer_id: organizerId(name),
      user_id: sampleMemberId(owner.handle),
      role: 'owner',
    })),
  );
  await context.upsert(
    'pilot_entitlements',
    OWNERS.slice(0, 4).map(({ owner }) => ({
      user_id: sampleMemberId(owner.handle),
      flag_key: 'promoter_organizer_beta',
    })),
    { key: ['user_id', 'flag_key'] },
  );
  await context.upsert('public_entities', [
    {
      id: PROMOTER_ID,
      entity_type: 'promoter',
      name: `${PROMOTER.name} Presents`,
      city_name: 'New York City',
      bio: `Small rooms, late sets and one good surprise a month. Affiliations: ${ORGANIZER_NAMES[6]} — Resident promoter; ${ORGANIZER_NAMES[10]} — Booking partner.`,
      claimed_by_user_id: sampleMemberId(PROMOTER.handle),
      source_name: 'self_serve_promoter_claim',
    },
  ]);

  const venue = SAMPLE_PLACES.find(({ city }) => city.cityKey === 'miami');
  if (!venue) return;
  await context.upsert('entity_claims', [
    {
      id: sampleId('claim:venue'),
      public_entity_id: venue.id,
      claimant_user_id: sampleMemberId('diego'),
    },
  ]);
};

/** Newest first. */
const PROMOTER_NEWS = [
  'Bring a friend who says they never dance. We have a plan for them.',
  'I booked somebody I have been writing to for two years. They finally said yes, and I fell off my chair.',
  'Found: one silver shoe, left foot. You know who you are, and I have questions.',
];
const ORGANIZER_NEWS = [
  'New speakers are in. We tuned them with the same three records as always, and the floor shook in the right places.',
  'We are looking for two more people at the door. You get a jacket, a meal and the best stories.',
  'Thank you for leaving the room as clean as you found it. The neighbors sent cake.',
];

export const loadProfessionalNews: SampleStep = async (context) => {
  const organizer = ORGANIZER_NAMES[0];
  const events = SAMPLE_EVENTS.filter((event) => event.organizer === organizer).slice(0, 12);
  const organizerEntityId = entityId(organizer);

  await context.upsert(
    'event_entities',
    events.slice(0, 5).map(({ id }) => ({ event_id: id, public_entity_id: PROMOTER_ID, role: 'promoter' })),
    { key: ['event_id', 'public_entity_id', 'role'] },
  );
  const news = [
    [PROMOTER_ID, PROMOTER_NEWS],
    [organizerEntityId, ORGANIZER_NEWS],
  ] as const;
  const updates = news.flatMap(([entity, bodies]) =>
    bodies.map((body, index) => ({
      id: sampleId(`update:${entity}:${index}`),
      entity_id: entity,
      author_user_id: sampleMemberId(PROMOTER.handle),
      body,
      published_at: new Date(context.now.getTime() - (index * 40 + 3) * 3_600_000).toISOString(),
    })),
  );
  await context.upsert('promoter_updates', updates);
  await context.upsert(
    'promoter_update_events',
    updates.flatMap(({ id }, index) => {
      const event = events[index % 3];
      return event ? [{ update_id: id, event_id: event.id }] : [];
    }),
    { key: ['update_id', 'event_id'] },
  );

  await context.sql(
    `insert into private.entity_audience_signals (entity_id, kind, day, number)
     select entity_id, kind, current_date - age, 5
     from unnest($1::uuid[]) as entity_id,
       unnest(array['profile_view', 'update_view']) as kind, generate_series(0, 28) as age
     on conflict do nothing`,
    [[PROMOTER_ID, organizerEntityId]],
  );
  await context.sql(
    `insert into private.event_audience_signals (event_id, kind, day, number)
     select event_id, kind, current_date - age, case kind when 'view' then 5 else 1 end
     from unnest($1::uuid[]) as event_id, unnest(array['view', 'ticket_click']) as kind, generate_series(0, 14) as age
     on conflict do nothing`,
    [events.map(({ id }) => id)],
  );
};
