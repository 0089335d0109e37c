/*
 * Runs place requests against a test backend, to check duplicates, privacy, forged fields and
 * failures. Ana is signed in to the app and submits through the service, while Ben uses his own
 * client to play a rival or a curious member. The public places are inserted once and shared, but
 * candidates are deleted before each test, so that no test finds another's request as a duplicate.
 */
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';

import { buildCandidateRow } from '@/domain/places/requests/candidateRow';
import { buildMapboxPlaceRequestInput, type PlaceRequestInput } from '@/domain/places/requests/placeRequest';
import { searchCandidatePlacesByQuery } from '@/services/search/entitySearch';

import { submitUnifiedPlaceRequest } from './placeRequests';

const app = setUpApp();
const { backend } = app;
const MIAMI = { cityKey: 'miami', cityName: 'Miami' };
let ana: Member;
let ben: Member;

/**
 * Has no provider id or coordinates, so only the name and the city can identify the place.
 */
const typed = (name: string, fields?: Partial<PlaceRequestInput>): PlaceRequestInput => ({
  requestType: 'mapbox_place_request',
  name,
  ...MIAMI,
  ...fields,
});
/**
 * Mimics a pick from the map search, with a provider id and a position.
 */
const searched = (name: string, lat = 25.8) =>
  buildMapboxPlaceRequestInput({ ...MIAMI, mapboxId: `poi.${name}`, name, lat, lng: -80.2 });
const candidates = () => backend.sql('select * from candidate_places');
const reasons = async () =>
  (
    await backend.sql<{ reason: string }>('select reason from candidate_place_review_queue order by reason')
  ).map(({ reason }) => reason);

async function submit(input: PlaceRequestInput) {
  const result = await submitUnifiedPlaceRequest(input);
  // Throwing puts the whole failure into the test output, and lets the tests read the data
  // directly.
  if (!result.ok) throw new Error(JSON.stringify(result));
  return result.data;
}

beforeAll(async () => {
  ben = await backend.createMember();
  ana = await app.signInNewMember();
  await backend.sql(`insert into watch_places (name, city_key, lat, lng)
    values ('Blue Anchor', 'miami-beach', 25.8, -80.2), ('Red Lion', 'london', 51.5, -0.12)`);
});
beforeEach(() => backend.sql('delete from candidate_places'));

it('creates one candidate for simultaneous requests, keeps every reason, and accepts a new request after a rejection', async () => {
  const request = searched('Casa Nueva');
  const [rival, ...results] = await Promise.all([
    ben.client.from('candidate_places').insert(buildCandidateRow(request, ben.id)),
    submit(request),
    submit({ ...request, userNote: 'Great patio' }),
  ]);
  expect(await candidates()).toHaveLength(1);
  // Any of the three inserts can win. If Ben's fails, one of Ana's requests created the candidate
  // and the other was attached. If Ben's succeeds, both of hers were attached.
  expect(results.filter((result) => !result.duplicateAttached)).toHaveLength(rival.error ? 1 : 0);
  // Ben's direct insert queues nothing, so the two reasons come from Ana's two requests.
  expect(await reasons()).toHaveLength(2);
  expect((await reasons()).join()).toContain('source=mapbox · via=map_search · note=Great patio');

  await backend.sql(`update candidate_places set review_status = 'rejected'`);
  expect(await submit(request)).not.toHaveProperty('duplicateAttached');
});

// A degree of latitude is about 111 km, so 0.0007 degrees are about 78 metres and 0.0009 about
// 100. The third case also crosses city keys, from "miami" to "miami-beach". In the last one, the
// percent sign must count as an ordinary character.
it.each([
  ['at a point 78 metres away', searched('Blue Anchor', 25.8007), true],
  ['at a point 100 metres away', searched('Blue Anchor', 25.8009), undefined],
  ['by name in the metro', typed('blue anchor'), true],
  ['by the name of a pub abroad', typed('Red Lion'), undefined],
  ['by wildcards', typed('Blue%Anchor'), undefined],
])('recognizes whether a place that is requested %s is already public', async (_, request, alreadyPublic) => {
  expect((await submit(request)).alreadyPublic).toBe(alreadyPublic);
  // A place that is already public must not leave a candidate behind.
  expect(await candidates()).toHaveLength(alreadyPublic ? 0 : 1);
});

it('hides a report from other members and from search, and never shows who asked or why', async () => {
  const { candidateId = '' } = await submit(
    typed('Blue Anchor', { requestType: 'report_issue', userNote: 'Closed' }),
  );
  await submit(typed('Blue Door'));

  const hits = await searchCandidatePlacesByQuery({ searchTerm: 'Blue', cityKey: 'miami' });
  // Both names contain "Blue", so the report is missing because it is hidden, not because the
  // search failed to match it.
  expect(hits.map(({ name }) => name)).toEqual(['Blue Door']);
  expect((await ben.client.from('candidate_places').select('name')).data).toEqual([{ name: 'Blue Door' }]);

  const refusals = await Promise.all([
    ...['notes', 'created_by', 'raw_payload', 'source_candidate_key'].map((column) =>
      ben.client.from('candidate_places').select(column),
    ),
    ben.client.from('candidate_place_review_queue').select('reason'),
    ben.client.rpc('enqueue_candidate_place_review_system', {
      p_candidate_place_id: candidateId,
      p_reason: 'x',
    }),
  ]);
  // 42501 is PostgreSQL's code for insufficient privilege. It is expected for the four columns and
  // the queue table. P0002 means that no data was found, so the procedure doesn't reveal that the
  // candidate exists.
  expect(refusals.map(({ error }) => error?.code)).toEqual([...Array<string>(5).fill('42501'), 'P0002']);
  const probe = await ben.client.rpc('find_open_candidate_place', {
    p_candidate_key: `user:${ana.id}:blue-door:miami`,
  });
  // A key with another member's id gets the same answer as an unknown one: no data and no error.
  expect(probe).toMatchObject({ data: null, error: null });
});

it('refuses a forged approval or author, and overrides forged visibility', async () => {
  const insert = (fields: object) =>
    ben.client.from('candidate_places').insert({ name: 'Forged', created_by: ben.id, ...fields });
  expect((await insert({ review_status: 'approved' })).error?.code).toBe('42501');
  expect((await insert({ created_by: ana.id })).error?.code).toBe('42501');

  await insert({ should_show_publicly: true, promotion_status: 'promoted' });
  // The array must match in length too, so this also proves that the two refused inserts stored
  // nothing.
  expect(await candidates()).toMatchObject([{ should_show_publicly: false, promotion_status: 'candidate' }]);
});

it('while requests can’t be queued for review, accepts the first one for a place, but not the second', async () => {
  // No row can pass this check, so every new queue entry fails. Adding it also tests the existing
  // rows, so the queue must be empty at this point.
  await backend.sql(`alter table candidate_place_review_queue add constraint closed check (false)`);
  const first = await submitUnifiedPlaceRequest(typed('Casa Nueva'));
  const second = await submitUnifiedPlaceRequest(typed('Casa Nueva'));
  // Dropped before the expectation, so that a failed one can't leave the queue closed for later
  // tests.
  await backend.sql('alter table candidate_place_review_queue drop constraint closed');
  // The first request is stored as a candidate even without a queue entry. The second would exist
  // only as a queue entry, so it has to fail.
  expect([first.ok, second.ok]).toEqual([true, false]);
});

it('fails offline and leaves no row', async () => {
  app.goOffline();
  expect(await submitUnifiedPlaceRequest(searched('Casa Nueva'))).toMatchObject({
    error: { code: 'NETWORK_ERROR' },
  });
  expect(await candidates()).toEqual([]);
});
