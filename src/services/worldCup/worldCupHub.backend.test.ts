import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchCountryBars } from './countryBars';
import { fetchWorldCupHub } from './worldCupHub';

const app = setUpApp();
const MIAMI = { cityKey: 'miami', cityName: 'Miami' };

async function insertPlace(name: string, columns: { city_key?: string; submission_status?: string } = {}) {
  const { city_key = 'miami', submission_status = 'active' } = columns;
  const [place] = await app.backend.sql<{ id: string }>(
    `insert into watch_places (name, city_key, submission_status, venue_type, lat, lng, verification_level)
     values ($1, $2, $3, 'sports_bar', 25.77, -80.19, 2) returning id`,
    [name, city_key, submission_status],
  );
  return place?.id ?? '';
}

test('a city’s hub has nothing private, closed or unreviewed, and nothing of another city', async () => {
  const party = { city_key: 'miami', is_world_cup_event: true, starts_at: hoursFromNow(2) };
  const shown = await insertEvent(app.backend, { ...party, title: 'Brazil watch party' });
  const hidden = await insertEvent(app.backend, { ...party, title: 'At home', visibility: 'private' });
  await insertEvent(app.backend, { ...party, title: 'Elsewhere', city_key: 'seattle' });
  const closed = await insertPlace('Closed Bar', { submission_status: 'suspended' });
  await insertPlace('Open Bar');
  await app.backend.sql(
    `insert into world_cup_hub_cache (section, title, city_key, event_id, place_id, score) values
       ('hero_alert', 'Everywhere', null, null, null, null), ('hot_scene', 'Here', 'miami', $1, null, 3),
       ('hot_scene', 'Private', 'miami', $2, null, 9), ('country_hub', 'Closed', 'miami', null, $3, 9),
       ('hot_scene', 'Seattle', 'seattle', null, null, 9)`,
    [shown, hidden, closed],
  );
  await app.backend.sql(
    `insert into candidate_places (name, city_key, notes, public_caption, review_status, has_watch_party_signal) values
       ('Pending Bar', 'miami', null, null, 'pending_review', true),
       ('Big Screen', 'miami', 'My cousin runs it', 'Six screens', 'approved', true),
       ('Seattle Screen', 'seattle', null, null, 'approved', true)`,
  );

  const hub = await fetchWorldCupHub(MIAMI);
  expect(hub.events.map(({ title }) => title)).toEqual(['Brazil watch party']);
  expect(hub.places.map(({ name }) => name)).toEqual(['Open Bar']);
  expect(hub.hubCacheRows.map(({ title }) => title)).toEqual(['Here', 'Everywhere']);
  expect(hub.candidates).toMatchObject([{ venueName: 'Big Screen', caption: 'Six screens' }]);
  expect(JSON.stringify(hub)).not.toContain('cousin');
});

test('a moved match is listed at its new time, and the other matches at their original time', async () => {
  await app.backend.sql(
    `insert into matches (source_name, match_number, team1_name, team2_name, kickoff_at)
     values ('openfootball/worldcup.json', 1, 'Mexico', 'South Africa', '2026-12-30T19:00:00Z')`,
  );
  const { matches } = await fetchWorldCupHub({ cityKey: 'seattle', cityName: 'Seattle' });
  expect([matches[0], matches.at(-1)]).toMatchObject([
    { id: 'wc2026-002', date: '2026-06-11' },
    { id: 'wc2026-001', date: '2026-12-30', kickoffIso: '2026-12-30T19:00:00.000Z' },
  ]);
});

test('an outage is reported and not cached', async () => {
  const tampa = { cityKey: 'tampa', cityName: 'Tampa' };
  device.interceptNextRequest('public_event_cards', async () =>
    Response.json({ message: 'down' }, { status: 500 }),
  );
  await expect(fetchWorldCupHub(tampa)).rejects.toThrow();
  expect(await fetchWorldCupHub(tampa)).toMatchObject({ events: [] });
  for (const table of ['world_cup_hub_cache', '/matches']) {
    device.interceptNextRequest(table, async () => Response.json({ message: 'down' }, { status: 500 }));
    await expect(fetchWorldCupHub({ ...tampa, isReload: true })).rejects.toThrow();
  }
});

test('a bar that is found by one label comes with all its labels', async () => {
  const [both, other, closed] = [
    await insertPlace('Both'),
    await insertPlace('Other'),
    await insertPlace('Gone', { submission_status: 'suspended' }),
  ];
  await app.backend.sql(
    `insert into watch_place_labels (place_id, label_type, label_value) values
       ($1, 'country_fan_bar', 'brazil'), ($1, 'general_soccer_bar', 'general'),
       ($2, 'general_soccer_bar', 'general'), ($3, 'country_fan_bar', 'brazil')`,
    [both, other, closed],
  );
  const brazil = await fetchCountryBars('miami', 'brazil');
  expect(brazil).toMatchObject([{ name: 'Both', placeLabels: [{}, {}] }]);
  expect((await fetchCountryBars('miami')).map(({ name }) => name)).toEqual(['Both', 'Other']);
  const labels = await app.backend
    .guest()
    .from('watch_place_labels')
    .select('place_id')
    .eq('place_id', closed);
  expect(labels.data).toEqual([]);
});
