import { setUpApp } from '@dev/testing/appBackend';

import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';
import type { SceneSearchCommit } from '@/domain/search/scene/sceneRun';

import { searchWatchEventsByQuery } from './eventSearch';
import { readRecentEventScenes } from './recentEventScenes';
import { commitSceneSearchDemand } from './runSceneSearch';
import { fetchHotTeamCodes, getSceneDemandSignalCount, resetSceneDemandSignals } from './sceneDemandSignals';
import { createSimilarityOf, refreshSceneSearchEmbeddings } from './sceneSimilarity';
import { buildGlobalSearchProviders } from './searchProviders';
import { fetchSharedPlanNames, formatSharedPlanNames } from './sharedPlans';

const app = setUpApp();

const EVENT = '11111111-1111-4111-8111-111111111111';
const COMMIT: SceneSearchCommit = {
  normalizedQuery: 'brazil watch party',
  cityKey: 'miami',
  intentFamily: 'team_watch_scene',
  teamKeys: ['BR'],
  documents: [],
};

beforeAll(() =>
  app.backend.sql(
    `insert into watch_events (id, title, city_key, starts_at) values ($1, 'Salsa Night', 'miami', now())`,
    [EVENT],
  ),
);

test('interest in a topic is counted once per member, not per search, and nobody can read who searched', async () => {
  for (let count = 1; count <= 3; count += 1) {
    const member = await app.signInNewMember();
    resetSceneDemandSignals();
    await commitSceneSearchDemand(COMMIT);
    await member.client
      .from('search_interest_signals')
      .insert({ user_id: member.id, topic_key: 'team:BR', city_key: 'miami' });
    expect(getSceneDemandSignalCount({ ...COMMIT, teamKeys: ['BR'] })).toBe(count);
  }
  expect(await fetchHotTeamCodes('miami', ['MX', 'BR'])).toEqual(['BR']);
  const member = await app.signInNewMember();
  const add = (row: object) =>
    member.client
      .from('search_interest_signals')
      .insert({ user_id: member.id, topic_key: 'watch_party', city_key: 'miami', ...row });
  expect((await add({ topic_key: 'where does Ana live' })).error?.code).toBe('23514');
  expect((await add({ city_key: 'nowhere' })).error?.code).toBe('42501');
  expect((await member.client.from('search_interest_signals').select()).error?.code).toBe('42501');
});

test('the number of recent scenes includes only the clips that the viewer may see', async () => {
  const [ana, ben] = await Promise.all([app.backend.createMember(), app.backend.createMember()]);
  const post = (creator: string, visibility: string, age = '1 hour') =>
    app.backend.sql(
      `insert into pulse_clips (creator_id, event_id, media_url, thumbnail_url, visibility, created_at)
       values ($1, $2, 'https://media.test/clip.mp4', 'https://media.test/clip.jpg', $3, now() - $4::interval)`,
      [creator, EVENT, visibility, age],
    );
  await post(ana.id, 'public');
  await post(ana.id, 'private');
  await post(ana.id, 'public', '25 hours');
  await post(ben.id, 'public');

  const viewer = await app.signInNewMember();
  await app.backend.sql('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [
    viewer.id,
    ben.id,
  ]);
  const read = await readRecentEventScenes([EVENT, 'no id', EVENT]);
  expect(read.ok && read.byEventId.get(EVENT)).toMatchObject({
    sceneCount: 1,
    thumbnails: [{ thumbnailUrl: 'https://media.test/clip.jpg' }],
  });
});

test('an event that turned private is no longer found, and neither are its clips', async () => {
  const title = 'Lantern Supper';
  const author = await app.backend.createMember();
  const [event] = await app.backend.sql(
    `insert into watch_events (title, city_key, starts_at) values ($1, 'miami', now() + interval '1 hour') returning id`,
    [title],
  );
  const id = String(event?.id);
  await app.backend.sql(
    `insert into pulse_clips (creator_id, event_id, media_url) values ($1, $2, 'https://media.test/clip.jpg')`,
    [author.id, id],
  );
  await app.signInNewMember();
  async function look() {
    const { events } = await searchWatchEventsByQuery({ searchTerm: title, cityKey: 'miami', limit: 5 });
    const scenes = await readRecentEventScenes([id]);
    return [events.length, scenes.ok && scenes.byEventId.size];
  }
  expect(await look()).toEqual([1, 1]);
  await app.backend.sql(`update watch_events set visibility = 'private' where id = $1`, [id]);
  expect(await look()).toEqual([0, 0]);
});

test('the backend recognizes words with the same meaning, also for guests', async () => {
  await app.signOut();
  const documents = [
    { id: 'fiesta', haystack: 'fiesta en la azotea', type: 'event' as const },
    { id: 'chess', haystack: 'chess in the library', type: 'event' as const },
  ];
  const likeness = () => {
    const similarityOf = createSimilarityOf('rooftop party');
    return documents.map(similarityOf);
  };
  expect(likeness()).toEqual([0, 0]);
  await refreshSceneSearchEmbeddings({ normalizedQuery: 'rooftop party', documents });
  const [fiesta = 0, chess = 0] = likeness();
  expect(fiesta).toBeGreaterThan(0.2);
  expect(chess).toBeLessThan(0.1);

  const tooMany = Array.from({ length: 101 }, (_, id) => ({ id: String(id), haystack: 'x' }));
  const { error } = await app.backend.guest().functions.invoke('scene-search-embeddings', {
    body: { query: 'x', documents: tooMany },
  });
  expect(error?.context.status).toBe(400);
});

test('a query for a kind of place searches for places of that kind', async () => {
  await app.backend.sql(`insert into watch_places (name, city_key, venue_type, lat, lng)
    values ('Luna', 'miami', 'cocktail_bar', 25.77, -80.19), ('Bars & Books', 'miami', 'bookshop', 25.77, -80.19)`);
  const { searchRanked } = buildGlobalSearchProviders({
    isCancelled: () => false,
    parsed: parseSceneSearchQuery('bars'),
    category: null,
  });
  const { watchPlaces } = await searchRanked({ searchTerm: 'bars', cityKey: 'miami', limit: 24 });
  expect(watchPlaces.map(({ name }) => name)).toEqual(['Luna']);
});

test('the names of people with a shared plan include only followed members who aren’t blocked', async () => {
  const viewer = await app.signInNewMember();
  const people = await Promise.all([1, 2, 3].map(() => app.backend.createMember()));
  for (const { id } of people) {
    await app.backend.sql(
      `insert into profiles (id, display_name, onboarding_completed) values ($1, 'Ana', true)`,
      [id],
    );
    await app.backend.sql(
      `insert into event_room_plans (event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos first')`,
      [EVENT, id],
    );
  }
  const [ana = '', ben = ''] = people.map(({ id }) => id);
  const names = await fetchSharedPlanNames([EVENT], {
    userId: viewer.id,
    followedIds: [ana, ben],
    blockedIds: [ben],
  });
  expect(names?.get(EVENT)).toEqual(['Ana']);
  expect(formatSharedPlanNames(['Ana', 'Ben', 'Cleo', 'Dora'])).toBe('Ana, Ben +2');
});
