import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { formatShortDateTime } from '@/core/format/dateText';
import { WORLD_CUP_MATCH_SOURCE } from '@/domain/worldCup/tournament/matchIds';

import {
  fetchEventOptions,
  fetchMatchOptions,
  fetchWatchPlaceOptions,
  type WatchPlaceQueryParams,
} from './pickerOptions';
import { fetchCachedWatchPlaceOptions } from './watchPlaceOptionsCache';

const app = setUpApp();
const KICKOFF = hoursFromNow(48);

beforeAll(async () => {
  const service = app.backend.service();
  const listed = {
    submission_status: 'active',
    venue_type: 'bar',
    lat: 30.2,
    lng: -97.7,
    verification_level: 0,
  };
  await service
    .from('watch_places')
    .insert([
      { ...listed, name: 'The Lantern', city_key: 'austin', city_name: 'Austin', verification_level: 3 },
      { ...listed, name: '100% Agave', city_key: 'austin', city_name: 'Austin' },
      { ...listed, name: 'Ocean Bar', city_key: 'miami', city_name: 'Miami' },
    ])
    .throwOnError();
  const match = { source_name: WORLD_CUP_MATCH_SOURCE, city_key: 'los-angeles', kickoff_at: KICKOFF };
  await service
    .from('matches')
    .insert([
      { ...match, match_number: 2, team1_name: 'Mexico', team2_name: 'Canada', round_name: 'Final' },
      { ...match, match_number: 1, team1_name: null, team2_name: 'Brazil', round_name: null },
      {
        ...match,
        match_number: 3,
        team1_name: 'Peru',
        team2_name: null,
        round_name: null,
        kickoff_at: hoursFromNow(-3),
      },
    ])
    .throwOnError();
});

test.each<[WatchPlaceQueryParams, string[]]>([
  [{ cityKey: 'austin' }, ['The Lantern · Austin', '100% Agave · Austin']],
  [{ cityKey: 'austin', offset: 1 }, ['100% Agave · Austin']],
  [{ cityKey: 'austin', searchTerm: ' lant ' }, ['The Lantern · Austin']],
  [{ cityKey: 'austin', searchTerm: '%' }, ['100% Agave · Austin']],
  [{ cityKey: 'austin', searchTerm: 'a', offset: 1 }, ['The Lantern · Austin']],
  [{ cityKey: 'seattle', fallbackCityKey: 'miami' }, ['Ocean Bar · Miami']],
])('the places for %j are %j', async (params, labels) => {
  const options = await fetchWatchPlaceOptions(params);
  expect(options.ok && options.data.map(({ label }) => label)).toEqual(labels);
});

test('upcoming matches are labelled with their known teams, and the time in their city', async () => {
  const options = await fetchMatchOptions({ cityKey: 'los-angeles' });
  const kickoff = formatShortDateTime(KICKOFF, 'en', { timeZone: 'America/Los_Angeles' });
  expect(options).toMatchObject({
    ok: true,
    data: [{ label: `Brazil · ${kickoff}` }, { label: `Mexico vs Canada · Final · ${kickoff}` }],
  });
});

test('the event picker leaves out events that staff have refused or not yet approved', async () => {
  const { id } = await app.signInNewMember();
  const own = { created_by: id, city_key: 'austin', starts_at: hoursFromNow(2), status: 'published' };
  await insertEvent(app.backend, { ...own, title: 'New', review_status: 'needs_review' });
  await insertEvent(app.backend, { ...own, title: 'Refused', review_status: 'rejected' });
  const open = await insertEvent(app.backend, { ...own, title: 'Open' });
  expect(await fetchEventOptions({ cityKey: 'austin' })).toMatchObject({ data: [{ id: open }] });
});

test('a picker that opens offline shows the places that it loaded before, and a failure isn’t cached', async () => {
  const austin = { cityKey: 'austin' };
  const places = await fetchCachedWatchPlaceOptions(austin);
  device.interceptNextRequest('watch_places', async () => new Response('{}', { status: 400 }));
  expect(await fetchCachedWatchPlaceOptions({ cityKey: 'miami' })).toMatchObject({ ok: false });
  expect(await fetchCachedWatchPlaceOptions({ cityKey: 'miami' })).toMatchObject({ ok: true });

  app.goOffline();
  expect(await fetchCachedWatchPlaceOptions(austin)).toEqual(places);
});
