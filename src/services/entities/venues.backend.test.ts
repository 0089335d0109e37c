/*
 * Tests venue reads against a backend whose tables are filled with SQL: the discovery card, the
 * fit score and the social activity. Each test creates its own venue with a random id, so rows
 * from another test can't change its counts. The social test builds up check-ins step by step, so
 * the order of its inserts and reads matters.
 */
import { randomUUID } from 'node:crypto';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { calculateVenueFit, fetchVenueDiscoveryDetails } from './venueDiscovery';
import { fetchVenueSocialPulse } from './venuePulse';

const app = setUpApp();

async function createVenue(): Promise<string> {
  const id = randomUUID();
  await app.backend.sql(`insert into watch_places (id, name, city_key) values ($1, 'Tin Roof', 'austin')`, [
    id,
  ]);
  return id;
}

/**
 * A check-in lasts an hour, so it stays current for the whole test. By default it has the
 * visibility `event_only`.
 */
const checkIn = (eventId: string, member: Member, visibility = 'event_only') =>
  app.backend.sql(
    `insert into event_checkins (event_id, user_id, visibility, expires_at)
     values ($1, $2, $3, now() + interval '1 hour')`,
    [eventId, member.id, visibility],
  );

/**
 * Stores one direction only. Two members follow each other only after a second call with the
 * arguments swapped.
 */
const follow = (one: Member, other: Member) =>
  app.backend.sql(`insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)`, [
    one.id,
    other.id,
  ]);

test('a venue’s card shows its facts, data from its public events, and how well an event would fit', async () => {
  const id = await createVenue();
  await app.backend.sql(
    `insert into venue_facts (watch_place_id, capacity, age_policy, genre_tags) values ($1, 200, '18_plus', '{hip_hop}')`,
    [id],
  );
  const place = { watch_place_id: id, event_category: 'music' };
  await insertEvent(app.backend, place);
  // This event must leave no trace on the card: the count below stays 1, and `art` is missing from
  // the categories.
  await insertEvent(app.backend, { ...place, visibility: 'private', event_category: 'art' });

  expect(await fetchVenueDiscoveryDetails(id)).toMatchObject({
    watchPlaceId: id,
    facts: { capacity: 200, agePolicy: '18_plus' },
    intelligence: { historicalEventCount: 1, topEventCategories: ['music'] },
  });
  const fit = (
    genres: string[],
    expectedAttendance: number | null = null,
    agePolicy?: 'all_ages' | '21_plus',
  ) => calculateVenueFit(id, { genres, expectedAttendance, agePolicy });
  // Only signals that the caller gives are scored. Here that is the genres: ` Hip-Hop ` matches
  // the stored `hip_hop` despite its spelling and `techno` doesn't, so one of two gives 50.
  expect(await fit([' Hip-Hop ', 'techno'])).toMatchObject({ data: { score: 50, evaluatedSignals: 1 } });
  // All three signals agree: the genre matches, 150 people fit into 200 places, and a venue for
  // ages 18 and up accepts an event for 21 and up.
  expect(await fit(['hip hop'], 150, '21_plus')).toMatchObject({ data: { score: 100, evaluatedSignals: 3 } });
  // An empty genre list isn't evaluated. The other two signals both fail, as 300 exceeds 200 and
  // `all_ages` conflicts with `18_plus`, so the score is 0 out of two.
  expect(await fit([], 300, 'all_ages')).toMatchObject({ data: { score: 0, evaluatedSignals: 2 } });
  // A blank genre leaves nothing to evaluate. The result is then null, which differs from a score
  // of 0.
  expect(await fit([' '])).toMatchObject({ data: null });
});

test('the activity at a venue shows friends whom the viewer may see, and counts people only if there are at least three', async () => {
  const id = await createVenue();
  const viewer = await app.signInNewMember();
  const members = await Promise.all(Array.from({ length: 4 }, () => app.backend.createMember()));
  const [friend, shy, idol, stranger] = members as [Member, Member, Member, Member];
  await app.backend.sql(
    `insert into profiles (id, display_name) select unnest($1::uuid[]), 'Someone' on conflict (id) do nothing`,
    [members.map((member) => member.id)],
  );
  // `friend` and `shy` follow the viewer back. `idol` is followed without following back, and
  // `stranger` has no link to the viewer.
  for (const mutual of [friend, shy]) {
    await follow(viewer, mutual);
    await follow(mutual, viewer);
  }
  await follow(viewer, idol);
  const eventId = await insertEvent(app.backend, { watch_place_id: id, starts_at: hoursFromNow(-1) });
  const hiddenId = await insertEvent(app.backend, {
    watch_place_id: id,
    starts_at: hoursFromNow(-1),
    visibility: 'private',
  });
  const read = async () => {
    const pulse = await fetchVenueSocialPulse(id);
    if (!pulse.ok) throw new Error(pulse.error.message);
    return { level: pulse.data.activityBucket, here: pulse.data.friendsHereNow.map(({ userId }) => userId) };
  };

  // Three people check in, but `friend` does so at the private event, which doesn't count. That
  // leaves two at the public event, below the minimum of three.
  await checkIn(eventId, shy, 'private');
  await checkIn(eventId, idol);
  await checkIn(hiddenId, friend);
  expect(await read()).toEqual({ level: 'none', here: [] });

  // Now `shy`, `idol` and `friend` are at the public event, which makes three. `shy` counts
  // although the check-in is private, but only `friend` is named.
  await checkIn(eventId, friend);
  expect(await read()).toEqual({ level: 'few', here: [friend.id] });
  // Without a signed-in viewer the level stays the same and no names are shown.
  await app.signOut();
  expect(await read()).toEqual({ level: 'few', here: [] });
  await app.backend.sql('delete from event_checkins where user_id = $1', [idol.id]);
  expect(await read()).toEqual({ level: 'none', here: [] });
  // Removing `idol` left two people, which hid the level. `stranger` is the third again, so the
  // level returns.
  await checkIn(eventId, stranger);
  expect(await read()).toEqual({ level: 'few', here: [] });
});
