import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';
import { buildGlobalSearchProviders } from '@/services/search/searchProviders';

import { fetchCuratedListEventIdsByCity } from './cityEventIds';
import { addToCuratedList, removeFromCuratedList, saveCuratorNote } from './curatedItemWrites';
import { fetchCuratedListItems } from './curatedListItems';
import {
  fetchCuratedListById,
  fetchCuratedListsByCity,
  fetchCuratedListsForEntity,
  searchCuratedListsByQuery,
} from './curatedLists';
import { createCuratedList, deleteCuratedList, updateCuratedList } from './curatedListWrites';
import { createMyCuratorOrganization, fetchMyCuratorEntityId } from './curatorProfile';
import { matchCuratorEventLink } from './eventLinkMatch';
import { fetchCuratorLinkSubmissions, submitCuratorLinksForReview } from './linkSubmissions';
import { fetchVerifiedCuratedDiscoveryPage } from './verifiedDiscovery';

const app = setUpApp();
const sql = (text: string, values: unknown[] = []) => app.backend.sql(text, values);

async function becomeCurator(name: string): Promise<string> {
  const curator = await createMyCuratorOrganization({ name, cityName: 'Miami', topics: ['music'] });
  if (!curator.ok) throw new Error(curator.error.message);
  return curator.data;
}

async function makeList(curatorEntityId: string, title: string): Promise<string> {
  const list = await createCuratedList({ curatorEntityId, title, cityKey: 'miami' });
  if (!list.ok) throw new Error(list.error.message);
  return list.data;
}

test('only the curator can see a list until it is published with an upcoming event', async () => {
  const curator = await app.signInNewMember();
  const entityId = await becomeCurator('Night Notes');
  expect(await fetchMyCuratorEntityId()).toMatchObject({ data: entityId });
  const listId = await makeList(entityId, 'Late sets');
  expect(await updateCuratedList(listId, { isPublished: true })).toMatchObject({ ok: false });

  const [event, past] = await Promise.all([
    insertEvent(app.backend, {
      title: 'Blue Hour',
      city_key: 'miami',
      starts_at: hoursFromNow(5),
      ticket_url: 'https://tickets.example/blue',
    }),
    insertEvent(app.backend, { city_key: 'miami', starts_at: hoursFromNow(-50) }),
  ]);
  expect(await addToCuratedList(listId, { kind: 'event', id: past })).toMatchObject({ ok: false });
  for (const item of [
    { kind: 'event' as const, id: event },
    { kind: 'event' as const, id: event },
  ])
    expect(await addToCuratedList(listId, item)).toMatchObject({ ok: true });
  await saveCuratorNote(listId, { kind: 'event', id: event }, 'Sit by the bar');

  await app.signInNewMember();
  expect(await fetchCuratedListById(listId)).toMatchObject({ data: null });
  expect(await addToCuratedList(listId, { kind: 'event', id: event })).toMatchObject({ ok: false });
  expect(await updateCuratedList(listId, { title: 'Mine now' })).toMatchObject({ ok: false });

  // Direct requests to the backend don't work either.
  const { client } = await app.backend.signIn(await app.backend.createMember());
  const raw = await Promise.all([
    client.from('curated_lists').select('id').eq('id', listId),
    client.from('curated_list_items').select('event_id').eq('list_id', listId),
    client
      .from('curated_lists')
      .update({ published_at: hoursFromNow(-1) })
      .eq('id', listId)
      .select('id'),
    client.from('curated_list_items').delete().eq('list_id', listId).select('event_id'),
    client.from('public_entities').update({ name: 'Mine' }).eq('id', entityId).select('id'),
    client.from('curated_lists').insert({ curator_entity_id: entityId, title: 'Theirs' }).select('id'),
    client.rpc('claim_curator_entity', { p_entity_id: entityId }),
  ]);
  expect(raw.filter(({ data }) => data?.length)).toEqual([]);

  await app.signIn(curator);
  expect(await updateCuratedList(listId, { isPublished: true })).toMatchObject({ ok: true });
  await app.signOut();
  expect(await fetchCuratedListsByCity('miami')).toMatchObject({
    data: [{ title: 'Late sets', itemCount: 1, curatorName: 'Night Notes' }],
  });
  expect(await searchCuratedListsByQuery({ searchTerm: 'LATE' })).toMatchObject({ data: [{ id: listId }] });
  const parsed = parseSceneSearchQuery('guides');
  const providers = buildGlobalSearchProviders({ isCancelled: () => false, parsed, category: null });
  for (const searchTerm of ['guides', 'sets guide in Miami'])
    expect(await providers.searchCuratedLists?.({ searchTerm, cityKey: 'miami', limit: 6 })).toMatchObject([
      { id: listId },
    ]);
  expect(await fetchCuratedListEventIdsByCity('miami')).toEqual([event]);
  expect(await fetchCuratedListItems(listId)).toMatchObject({
    data: [{ title: 'Blue Hour', curatorNote: 'Sit by the bar' }],
  });

  // When its events have ended, the list is no longer shown for its city, but it isn't deleted.
  await sql(`update watch_events set starts_at = now() - interval '2 days' where id = $1`, [event]);
  expect(await fetchCuratedListsByCity('miami')).toMatchObject({ data: [] });
  await sql(`update watch_events set starts_at = now() + interval '2 days' where id = $1`, [event]);

  // After staff hide the list, only its curator can open it. It is marked as hidden, and isn't in public results.
  await sql(`update curated_lists set editorial_status = 'rejected' where id = $1`, [listId]);
  expect(await fetchCuratedListById(listId)).toMatchObject({ data: null });
  await app.signIn(curator);
  expect(await fetchCuratedListsByCity('miami')).toMatchObject({ data: [] });
  expect(await fetchCuratedListById(listId)).toMatchObject({ data: { isHidden: true } });

  // The second call simulates pressing again after the first response got lost.
  const item = { kind: 'event', id: event } as const;
  const removals = [() => removeFromCuratedList(listId, item), () => deleteCuratedList(listId)];
  for (const remove of removals) {
    expect(await remove()).toMatchObject({ ok: true });
    expect(await remove()).toMatchObject({ ok: true });
  }
});

test('the next owner of a profile gets its published lists, and no drafts', async () => {
  await app.signInNewMember();
  const entityId = await becomeCurator('Handed On');
  await Promise.all([makeList(entityId, 'Do not tell Jonah'), makeList(entityId, 'Best of May')]);
  await sql(`update curated_lists set published_at = now() where title = 'Best of May'`);
  const next = await app.backend.createMember();
  for (const owner of [null, next.id])
    await sql('update public_entities set claimed_by_user_id = $2 where id = $1', [entityId, owner]);

  const lists = next.client.from('curated_lists').select('title').eq('curator_entity_id', entityId);
  expect((await lists).data).toEqual([{ title: 'Best of May' }]);
});

test('a list shows times in its events’ time zone, and its card omits internal notes', async () => {
  const event = await insertEvent(app.backend, {
    city_key: 'los-angeles',
    source_payload: { isAllDay: true },
  });
  const [list] = await sql(
    `with curator as (
       insert into public_entities (entity_type, name) values ('organization', 'West Notes') returning id),
     list as (
       insert into curated_lists (curator_entity_id, title, description, published_at)
       select id, 'Out west', 'From import batch 12', now() from curator returning id, curator_entity_id)
     insert into curated_list_items (list_id, event_id) select id, $1 from list
     returning list_id, (select curator_entity_id from list)`,
    [event],
  );
  expect(await fetchCuratedListItems(String(list?.list_id))).toMatchObject({
    data: [{ timeZone: 'America/Los_Angeles', isAllDay: true }],
  });
  expect(
    await fetchCuratedListsForEntity(String(list?.curator_entity_id), { publishedOnly: true }),
  ).toMatchObject({ data: [{ title: 'Out west', description: null }] });
});

test('a pasted link finds its event, and a link without an event can be sent to staff', async () => {
  await app.signInNewMember();
  const listId = await makeList(await becomeCurator('Link Club'), 'From elsewhere');
  const event = await insertEvent(app.backend, {
    title: 'Porch Songs',
    starts_at: hoursFromNow(5),
    source_url: 'https://venue.example/porch',
    source_payload: { eventLink: 'https://band.example/porch' },
  });

  const matches = await Promise.all(
    [
      'https://venue.example/porch/?utm_source=mail#top',
      `https://oravine.app/event/${event}`,
      'https://band.example/porch',
      'https://venue.example/other',
      'ftp://x',
    ].map(matchCuratorEventLink),
  );
  expect(matches).toMatchObject([
    { status: 'matched', event: { title: 'Porch Songs', closedBy: null } },
    { status: 'matched', event: { id: event } },
    { status: 'matched', event: { id: event } },
    { status: 'not_found' },
    { status: 'invalid' },
  ]);
  await sql(`update watch_events set status = 'cancelled' where id = $1`, [event]);
  expect(await matchCuratorEventLink('https://venue.example/porch')).toMatchObject({
    event: { closedBy: 'cancelled' },
  });
  expect(
    await submitCuratorLinksForReview(listId, ['https://venue.example/other', 'http://plain.example/x']),
  ).toMatchObject({ ok: false });
  for (const link of ['https://venue.example/other', 'https://venue.example/other/?ref=2'])
    expect(await submitCuratorLinksForReview(listId, [link])).toMatchObject({ ok: true });
  expect(await fetchCuratorLinkSubmissions(listId)).toMatchObject({ data: [{ status: 'pending' }] });
});

test('home shows the lists that editors approved, page by page and by genre', async () => {
  const [entity] = await sql(
    `insert into public_entities (entity_type, name) values ('organization', 'Editors') returning id`,
  );
  const event = await insertEvent(app.backend, { city_key: 'toronto', starts_at: hoursFromNow(5) });
  await sql(
    `with lists as (
       insert into curated_lists (curator_entity_id, title, description, city_key, published_at)
       select $1, 'Guide ' || number, repeat('Worth your evening. ', 3), 'toronto', now() from generate_series(10, 27) number
       returning id, title),
     items as (insert into curated_list_items (list_id, event_id) select id, $2 from lists)
     insert into curated_list_discovery_metadata (list_id, editorial_status, genre_tags, country_code)
     select id, 'approved', case when title = 'Guide 10' then '{music}'::text[] else '{}' end, 'CA' from lists`,
    [entity?.id, event],
  );
  const query = { cityKey: 'toronto', mode: 'locations' as const };
  const first = await fetchVerifiedCuratedDiscoveryPage(query);
  if (!first.ok) throw new Error(first.error.message);
  const second = await fetchVerifiedCuratedDiscoveryPage(query, first.data.nextCursor);
  expect([first.data.lists.length, second]).toMatchObject([16, { data: { nextCursor: null } }]);
  expect(await fetchVerifiedCuratedDiscoveryPage({ ...query, mode: 'genres', genre: 'Music' })).toMatchObject(
    {
      data: { lists: [{ title: 'Guide 10' }] },
    },
  );
});

test('a metro’s current lists are found among hundreds whose events have ended', async () => {
  const [entity] = await sql(
    `insert into public_entities (entity_type, name) values ('organization', 'Archive') returning id`,
  );
  const [event, past] = await Promise.all([
    insertEvent(app.backend, { city_key: 'denver', starts_at: hoursFromNow(5) }),
    insertEvent(app.backend, { city_key: 'denver', starts_at: hoursFromNow(-50) }),
  ]);
  // Only the oldest five lists still have an upcoming event.
  await sql(
    `with lists as (
       insert into curated_lists (curator_entity_id, title, city_key, published_at)
       select $1, 'Week ' || number, 'denver', now() - make_interval(hours => number) from generate_series(1, 600) number
       returning id, title)
     insert into curated_list_items (list_id, event_id)
     select id, case when split_part(title, ' ', 2)::integer > 595 then $2::uuid else $3 end from lists`,
    [entity?.id, event, past],
  );
  const lists = await fetchCuratedListsByCity('denver');
  expect(lists).toMatchObject({ ok: true, data: Array(5).fill({ itemCount: 1 }) });
});
