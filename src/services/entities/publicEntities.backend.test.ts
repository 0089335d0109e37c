/*
 * Runs the entity services against a test backend and checks what members and guests get back.
 * Entities are made through the app's own functions, while events, places and other records are
 * inserted directly. Each test starts with a new signed-in member. Tests about guests create their
 * entities first and then sign out, because a guest's request creates nothing.
 */
import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { PublicEntityType } from '@/domain/entities/publicEntity';

import {
  fetchSceneProfileDetails,
  fetchTeamProfileDetails,
  fetchVenueLocationDetails,
} from './entityDetails';
import { fetchPastEventsForEntity, fetchUpcomingEventsForEntity } from './entityEvents';
import { lookupPublicEntityId, resolveOrCreatePublicEntityId } from './entityIds';
import {
  fetchEntityFollowerCount,
  fetchEntityRoles,
  fetchOrCreatePublicEntityByName,
  fetchPublicEntityById,
  fetchSimilarPublicEntities,
} from './publicEntities';
import { fetchRelatedEntitiesForProfile } from './relatedEntities';

const app = setUpApp();
/**
 * Reads app.backend when a test calls it, not while the module loads.
 */
const service = () => app.backend.service();

beforeEach(() => app.signInNewMember());

/**
 * Throws if there is no id, so a failed setup stops the test by name instead of showing up in a
 * later comparison.
 */
async function create(entityType: PublicEntityType, name: string, canonicalId?: string): Promise<string> {
  const id = await resolveOrCreatePublicEntityId({ entityType, name, canonicalId });
  if (!id) throw new Error(`No entity for ${name}`);
  return id;
}

test('a name creates only one entity, later requests cannot edit it, and guests can find it but create none', async () => {
  // The spellings differ only in case and spaces, and they are sent at the same time, so this also
  // covers simultaneous creation.
  const ids = await Promise.all(['DJ Luna', ' dj  LUNA ', 'DJ Luna'].map((name) => create('artist', name)));
  const [id = ''] = ids;
  expect(new Set(ids).size).toBe(1);
  // Asks for the same artist with a website. The stored entity must keep its null.
  await resolveOrCreatePublicEntityId({
    entityType: 'artist',
    name: 'DJ Luna',
    websiteUrl: 'https://example.com',
  });
  expect(await fetchPublicEntityById(id)).toMatchObject({ websiteUrl: null });

  await app.signOut();
  expect(await fetchOrCreatePublicEntityByName({ entityType: 'artist', name: 'Dj   Luna' })).toMatchObject({
    id,
  });
  // Names are matched within one type, so the artist isn't found as a person.
  expect(await lookupPublicEntityId({ entityType: 'person', name: 'DJ Luna' })).toBeNull();
  expect(await fetchOrCreatePublicEntityByName({ entityType: 'artist', name: 'Nobody Yet' })).toBeNull();
});

test('an entity that a member created appears in search only after an event credits it', async () => {
  // The name has a curly apostrophe and the default query has none, so a match also shows that the
  // search ignores it.
  const id = await create('artist', 'Joe’s Duo');
  const search = async (p_query = 'joes duo') =>
    (await service().rpc('search_scene', { p_query, p_filters: { result_types: ['artist'] } })).data;
  // The empty result before the credit proves that the credit, and not the creation, makes the
  // entity searchable.
  expect(await search()).toEqual([]);
  const credit = { event_id: await insertEvent(app.backend), public_entity_id: id, role: 'artist' };
  await service().from('event_entities').insert(credit).throwOnError();
  expect(await search()).toMatchObject([{ id }]);
  // The app sends "Joe's" as "joe s", here with a typing error.
  expect(await search('joe s duoo')).toMatchObject([{ id }]);
});

test('an entity’s page shows whether its owner accepts messages from the viewer', async () => {
  const owner = await app.backend.createMember();
  const id = await create('artist', 'Inés Calloway');
  // The signed-in viewer doesn't follow the owner, so the audience 'followers' shuts the viewer
  // out.
  await app.backend.sql(`insert into profiles (id, direct_message_audience) values ($1, 'followers')`, [
    owner.id,
  ]);
  await app.backend.sql('update public_entities set claimed_by_user_id = $1 where id = $2', [owner.id, id]);
  const acceptsMessages = async () => (await fetchPublicEntityById(id))?.acceptsMessages;

  expect(await acceptsMessages()).toBe(false);
  // This changes every profile, which does no harm because the test only looks at the owner's
  // setting.
  await app.backend.sql(`update profiles set direct_message_audience = 'everyone'`);
  expect(await acceptsMessages()).toBe(true);
  // The audience is still 'everyone' here, so the last result depends only on being signed out.
  await app.signOut();
  expect(await acceptsMessages()).toBe(false);
});

test('an entity for a place uses the place’s name, not the requested one, and simultaneous look-ups send one request', async () => {
  const placeId = randomUUID();
  await service()
    .from('watch_places')
    .insert({ id: placeId, name: 'Blue Bar', venue_type: 'bar', lat: 30.2 })
    .throwOnError();
  // The id of the place is passed as canonical id, together with a name that must be ignored.
  const id = await create('venue', 'Closed for good', placeId);

  expect(await fetchOrCreatePublicEntityByName({ entityType: 'venue', canonicalKey: placeId })).toMatchObject(
    { id, name: 'Blue Bar' },
  );
  expect(await fetchVenueLocationDetails(id)).toMatchObject({ venueType: 'bar', lat: 30.2 });

  // The count so far is the baseline, so requests made earlier in the test don't matter.
  const asked = device.countRequests('/venue_public_entities');
  // Covers a known place, an unknown UUID, a key that isn't a UUID, and the known place again. One
  // request must serve them all, and each caller must get its own answer.
  const rows = [placeId, randomUUID(), 'blue-bar', placeId].map((canonicalId) =>
    lookupPublicEntityId({ entityType: 'venue', name: '', canonicalId }),
  );
  expect(await Promise.all(rows)).toEqual([id, null, null, id]);
  expect(device.countRequests('/venue_public_entities')).toBe(asked + 1);
});

test('the page of a venue that is known only from events shows its public events', async () => {
  // The three events share the venue's name. One is private and one is in another city, so only
  // the first belongs on the page.
  const named = { venue_name: 'Pier 9 Lawn', city_name: 'Austin' };
  await insertEvent(app.backend, { ...named, title: 'Kite Evening' });
  await insertEvent(app.backend, { ...named, title: 'Family Table', visibility: 'private' });
  await insertEvent(app.backend, { ...named, title: 'Far away', city_name: 'Boston' });

  const venue = { entityType: 'venue', name: 'Pier 9 Lawn', cityKey: 'Austin' } as const;
  // With its prefix the key isn't a UUID, and no slug matches it, so the venue is found or created
  // by name and city.
  const page = await fetchOrCreatePublicEntityByName({ ...venue, canonicalKey: `venue_${randomUUID()}` });
  expect(await fetchUpcomingEventsForEntity(page?.id ?? '')).toMatchObject([{ title: 'Kite Evening' }]);
});

test('a shared link opens its entity, never recreates a deleted one, and an outage does not look like a missing profile', async () => {
  const id = await create('artist', 'Zoë & the Tides');
  // The id is a UUID without a record. The request is made while signed in and with a name,
  // because a guest would get null anyway and prove nothing.
  const gone = { entityType: 'organization', canonicalKey: randomUUID(), name: 'Nights by Zoë' } as const;
  expect(await fetchOrCreatePublicEntityByName(gone)).toBeNull();
  await app.signOut();
  // The slug has neither the accent nor the ampersand of the name.
  const request = { entityType: 'artist', canonicalKey: 'zoe-the-tides' } as const;
  expect(await fetchOrCreatePublicEntityByName(request)).toMatchObject({ id });
  // A slug counts only together with its type, so the artist's slug opens no venue.
  expect(await fetchOrCreatePublicEntityByName({ ...request, entityType: 'venue' })).toBeNull();

  // Lost replies must reject. A null would look like a profile that doesn't exist.
  device.loseReplies('/public_entities', 2);
  await expect(fetchOrCreatePublicEntityByName(request)).rejects.toBeDefined();
  device.loseReplies('/get_entity_events', 2);
  await expect(fetchUpcomingEventsForEntity(id)).rejects.toBeDefined();
});

test('a team is found by its code, with its scenes', async () => {
  const [teamId, sceneId] = [randomUUID(), randomUUID()];
  await service().from('teams').insert({ id: teamId, code: 'ATL', name: 'Atlantis' }).throwOnError();
  await service()
    .from('scenes')
    .insert({ id: sceneId, name: 'The Tide', scene_type: 'fans', related_team_id: teamId })
    .throwOnError();
  // The team is requested by its code in lower case and without an id, while the scene is
  // requested by the id of its record.
  const [team, scene] = await Promise.all([create('team', 'atl'), create('scene', 'The Tide', sceneId)]);

  expect(await fetchTeamProfileDetails(team)).toMatchObject({ code: 'ATL' });
  expect(await fetchSceneProfileDetails(scene)).toMatchObject({ sceneType: 'fans' });
  // The scene is found through related_team_id, with no event that credits both.
  expect(await fetchRelatedEntitiesForProfile(team, { entityType: 'team' })).toMatchObject({
    scenes: [{ id: scene }],
  });
});

test('a profile shows its public events, and the artists who are credited for them', async () => {
  const [organizer, rival, opener, headliner] = await Promise.all([
    create('organizer', 'Night Shift'),
    create('organizer', 'Day Shift'),
    create('artist', 'Opener'),
    create('artist', 'Headliner'),
  ]);
  // The last two events, one cancelled and one private, are gathered in `unlisted` and must not
  // appear in any list below.
  const [soon, later, past, ...unlisted] = await Promise.all([
    insertEvent(app.backend, { source_payload: { isAllDay: true } }),
    insertEvent(app.backend, { starts_at: hoursFromNow(48) }),
    insertEvent(app.backend, { starts_at: hoursFromNow(-48) }),
    insertEvent(app.backend, { status: 'cancelled' }),
    insertEvent(app.backend, { visibility: 'private' }),
  ]);
  // The organizer is credited for all five events, and for the first one also as promoter, so a
  // list that doesn't remove duplicates would show that event twice. The opener has no billing
  // order and is inserted before the headliner, so insertion order alone would give the wrong
  // line-up.
  await service()
    .from('event_entities')
    .insert([
      ...[soon, later, past, ...unlisted].map((id) => ({
        event_id: id,
        public_entity_id: organizer,
        role: 'organizer',
      })),
      { event_id: soon, public_entity_id: organizer, role: 'promoter' },
      { event_id: soon, public_entity_id: rival, role: 'organizer' },
      { event_id: soon, public_entity_id: opener, role: 'artist' },
      { event_id: soon, public_entity_id: headliner, role: 'artist', billing_order: 1 },
    ])
    .throwOnError();

  await app.signOut();
  // The arrays must also match in length, so this shows that nothing unlisted or repeated gets
  // through.
  expect(await fetchUpcomingEventsForEntity(organizer)).toMatchObject([
    { id: soon, artistNames: ['Headliner', 'Opener'], isAllDay: true },
    { id: later, artistNames: [] },
  ]);
  // Skipping one event and taking one leaves the later of the two.
  expect(await fetchUpcomingEventsForEntity(organizer, { limit: 1, offset: 1 })).toMatchObject([
    { id: later },
  ]);
  expect(await fetchPastEventsForEntity(organizer)).toMatchObject([{ id: past }]);

  const connections = await fetchRelatedEntitiesForProfile(organizer, { entityType: 'organizer' });
  // Sorted because this test makes no demand on the order of connections.
  expect(connections.artists.map(({ name }) => name).sort()).toEqual(['Headliner', 'Opener']);
  // The rival is credited for the same event, but an organizer's page doesn't list other
  // organizers.
  expect(connections.organizers).toEqual([]);
});

test('an entity shows only its approved categories, with genres first and the registry’s labels', async () => {
  const id = await create('artist', 'Casa Alta');
  await app.backend.sql(`insert into taxonomy_registry values ('music_genre', 'test_rnb', 'R&B')`);
  // The genre is inserted after the event category but must come first. The pending genre must be
  // missing.
  await app.backend.sql(
    `insert into entity_categories (entity_id, category_group, category_key, review_status) values
     ($1, 'event_category', 'live_music', 'approved'), ($1, 'music_genre', 'test_rnb', 'approved'),
     ($1, 'music_genre', 'polka', 'pending')`,
    [id],
  );
  expect(await fetchPublicEntityById(id)).toMatchObject({ categories: ['R&B', 'Live Music'] });
});

test('a private follow is counted but not shown, and nobody can follow for another member', async () => {
  const id = await create('artist', 'Quiet Storm');
  const [fan, other] = await Promise.all([app.backend.createMember(), app.backend.createMember()]);
  await app.backend.sql(
    `insert into profiles (id, social_graph_audience) values ($1, 'only_me')
     on conflict (id) do update set social_graph_audience = 'only_me'`,
    [fan.id],
  );
  // Writes as the fan whichever follower id is given, so passing another member's id tries to
  // follow in that member's name.
  const follow = (userId: string) =>
    fan.client
      .from('entity_follows')
      .upsert(
        { follower_user_id: userId, public_entity_id: id },
        { onConflict: 'follower_user_id,public_entity_id' },
      );

  // The second follow meets the existing row through onConflict, and must neither fail nor raise
  // the count.
  await follow(fan.id).throwOnError();
  await follow(fan.id).throwOnError();
  // Postgres uses 42501 for insufficient privilege, so the row is refused for lack of permission
  // and not for some other error.
  expect((await follow(other.id)).error?.code).toBe('42501');
  expect((await other.client.from('entity_follows').select()).data).toEqual([]);
  // The follow counts although the other member has just seen no rows.
  expect(await fetchEntityFollowerCount(id)).toBe(1);
});

test('an entity’s main role is first, and entities of the same type in its city count as similar', async () => {
  // The first two results are Quay, whose page is tested, and Dock, its neighbour. Pier is left
  // unnamed because it is only expected to be missing.
  const [entityId = '', neighbour] = await Promise.all(
    ['Quay', 'Dock', 'Pier'].map((name) => create('venue', name)),
  );
  // The third entity was only requested by a member, so it isn't suggested.
  await app.backend.sql(
    `update public_entities set city_name = 'Lisbon', source_name = case when id = $1 then null else source_name end
     where name in ('Quay', 'Dock', 'Pier')`,
    [neighbour],
  );
  // The organizer role comes first both in the insert and in the alphabet, so seeing the venue
  // role first proves that the main role decides.
  await app.backend.sql(
    `insert into entity_roles (public_entity_id, role, is_primary) values ($1, 'organizer', false), ($1, 'venue', true)
     on conflict do nothing`,
    [entityId],
  );

  // Staff approved only the first of these venues.
  await app.backend.sql(
    `insert into watch_places (name, city_name, general_venue_review_status)
     values ('Slip', 'Lisbon', 'approved'), ('Wharf', 'Lisbon', 'rejected'), ('Jetty', 'Lisbon', 'pending')`,
  );

  expect((await fetchEntityRoles(entityId)).map(({ role }) => role)).toEqual(['venue', 'organizer']);
  const similar = await fetchSimilarPublicEntities({ entityId, entityType: 'venue', cityName: 'Lisbon' });
  // Quay is the page itself, Pier is only a member's request, and Wharf and Jetty aren't approved,
  // which leaves two.
  expect(similar.map(({ name }) => name).sort()).toEqual(['Dock', 'Slip']);
  // Without a city, venues have nothing to be compared by.
  expect(await fetchSimilarPublicEntities({ entityId, entityType: 'venue' })).toEqual([]);
});
