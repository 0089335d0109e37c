import type { Page, Request } from '@playwright/test';

import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { getZonedParts } from '@/core/time/zones';

import { createGate } from './support/gate';
import { expect, loseResponse, takeBackendDown, test } from './support/journey';
import { uniqueName } from './support/members';

const NEW_YORK = 'nyc-new-jersey';
const results = (page: Page) => page.getByTestId('search-results');
const eventRows = (page: Page) => results(page).getByTestId('search-result-event');

async function openSearch(page: Page) {
  await page.goto('/');
  await page.getByTestId('home-search-toggle').click();
}

async function search(page: Page, query: string) {
  await page.getByTestId('home-search-field').fill(query);
}

/** A time after 8 p.m. today in New York. If it is already night there, a few minutes ago. */
function tonightInNewYork(): string {
  const { hour } = getZonedParts(new Date(), 'America/New_York');
  return hoursFromNow(hour >= 5 && hour < 20 ? 20 - hour : -0.1);
}

test('a search says how it was understood and why each event matches, and is still there after going back', async ({
  page,
  member: _,
  backend,
}) => {
  const title = uniqueName('Salsa on the Pier');
  await insertEvent(backend, {
    title,
    city_key: NEW_YORK,
    starts_at: tonightInNewYork(),
    event_category: 'music',
  });
  // Open the search on a slow network, before its code has loaded.
  const gate = createGate();
  await page.route('**/laterScreens-*.js', (route) => gate.promise.then(() => route.continue()));
  await openSearch(page);
  gate.resolve();
  await search(page, 'salsa tonight');
  await expect(page.getByTestId('search-reading')).toContainText('Salsa tonight');
  const row = eventRows(page).filter({ hasText: title });
  await expect(row).toHaveCount(1);
  await expect(row).toContainText('● In your city');

  await row.click();
  await expect(page.getByTestId('event-detail')).toContainText(title);
  await page.goBack();
  await expect(row).toBeVisible();

  // After the search is closed, its text filters the feed until it is cleared.
  await page.getByTestId('search-close').click();
  await expect(page.getByTestId('home-active-search')).toContainText('salsa tonight');
  await expect(page.getByTestId('home-events-feed')).toContainText(title);
  await expect(page.getByTestId('home-feed-matches')).toBeVisible();
  await page.getByTestId('home-active-search-clear').click();
  await expect(page.getByTestId('home-v6-discover-heading')).toBeVisible();
});

test('a search understands another city, other days, a misspelt word and an event’s full title', async ({
  page,
  member: _,
  backend,
}) => {
  const brunch = uniqueName('Bottomless Brunch');
  const withdrawn = uniqueName('Brunch at Ours');
  const named = uniqueName('Tomorrow Never Rains');
  await insertEvent(backend, { title: brunch, city_key: 'miami', starts_at: hoursFromNow(60) });
  await insertEvent(backend, { title: withdrawn, city_key: 'miami', starts_at: hoursFromNow(60) });
  const farOut = { city_key: NEW_YORK, lat: 40.91, lng: -73.78 };
  await insertEvent(backend, { title: named, ...farOut, starts_at: hoursFromNow(24 * 40) });
  await openSearch(page);

  await search(page, 'brunch in Miami');
  await expect(eventRows(page).filter({ hasText: brunch })).toHaveCount(1);
  await expect(eventRows(page).filter({ hasText: withdrawn })).toHaveCount(1);
  await eventRows(page).filter({ hasText: 'Garden Brunch with Live Bossa' }).click();
  await expect(page.getByRole('heading', { name: 'Garden Brunch with Live Bossa' })).toBeVisible();
  await backend.sql(`update watch_events set visibility = 'private' where title = $1`, [withdrawn]);
  await page.goBack();
  await expect(eventRows(page).filter({ hasText: withdrawn })).toHaveCount(0);
  await expect(eventRows(page).filter({ hasText: brunch })).toHaveCount(1);
  await search(page, 'brnch in Miami');
  await expect(eventRows(page).filter({ hasText: brunch })).toHaveCount(1);
  await search(page, named);
  await expect(eventRows(page).first()).toContainText(named);
  await page.getByTestId('search-view-on-map').click();
  await expect(page.getByText('1 scene in view')).toBeVisible();
  await page.getByTestId('home-active-search-open').click();
  await search(page, 'things to do');
  await expect(eventRows(page).nth(5)).toBeAttached();
  await search(page, 'events this weekend');
  await expect(eventRows(page).nth(2)).toBeAttached();
  await search(page, 'when do the knicks play');
  await expect(results(page)).toContainText('New York Knicks');

  await search(page, 'brunch in Miami');
  await page.getByTestId('search-view-on-map').click();
  await expect(page.getByTestId('home-active-search')).toContainText('brunch in Miami');

  // Brooklyn is a part of the member's city, so the map shows that city.
  await page.getByTestId('home-active-search-open').click();
  await search(page, 'things to do in Brooklyn');
  await page.getByTestId('search-view-on-map').click();
  await expect(page.getByTestId('home-active-search')).toContainText('Brooklyn');
  await expect(page.getByText('Nothing upcoming yet')).toBeHidden();

  await page.getByTestId('home-view-globe').click();
  await page.getByTestId('home-active-search-open').click();
  await page.getByTestId('search-view-on-map').click();
  await expect(page.getByTestId('home-view-map')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByTestId('home-active-search')).toContainText('Brooklyn');
});

test('a venue in the results opens, an address or a city moves the map, and a missing place can be requested', async ({
  page,
  member: _,
  backend,
}) => {
  const venue = uniqueName('Copper Lantern');
  await backend.sql(
    `insert into watch_places (name, city_key, city_name, lat, lng) values ($1, $2, 'New York', 40.72, -73.98)`,
    [venue, NEW_YORK],
  );
  await openSearch(page);
  await search(page, venue);
  await page.getByTestId('search-result-venue').filter({ hasText: venue }).click();
  await expect(page.getByRole('heading', { name: venue })).toBeVisible();
  await page.goBack();

  await search(page, 'Miami');
  await expect(page.getByTestId('search-request-place')).toBeHidden();
  await page.getByTestId('search-result-city').first().click();
  await expect(page.getByTestId('home-map-view')).toBeVisible();
  await expect(page.getByTestId('search-overlay')).toBeHidden();

  await page.getByTestId('home-search-toggle').click();
  await search(page, '120 Ocean Drive');
  await page.getByTestId('search-result-mapbox_place').first().click();
  const preview = page.getByTestId('map-search-preview');
  await expect(preview).toContainText('120 Ocean Drive');

  // The app requests the place before it opens the camera. It must not open the camera if the member has left in the
  // meantime.
  const createScene = page.getByTestId('map-search-create-scene');
  const asked = createGate();
  await page.route('**/rpc/enqueue_candidate_place*', (route) => asked.promise.then(() => route.continue()));
  await createScene.click();
  await expect(createScene).toHaveAttribute('aria-busy', 'true');
  await page.getByTestId('home-view-events').click();
  asked.resolve();
  await expect(createScene).not.toHaveAttribute('aria-busy', 'true');
  await page.getByTestId('home-view-map').click();
  await expect(preview).toBeVisible();

  const missing = uniqueName('Zorbax Lounge');
  await page.getByTestId('home-search-toggle').click();
  await search(page, missing);
  // The answer comes only after the member has started another search.
  const gate = createGate();
  await page.route('**/rest/v1/candidate_places*', (route) => gate.promise.then(() => route.continue()));
  await page.getByTestId('search-request-place').click();
  await expect(page.getByTestId('search-request-place')).toHaveAttribute('aria-busy', 'true');
  await search(page, venue);
  gate.resolve();
  await expect(page.getByText('Request sent')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByTestId('home-search-field')).toHaveValue(venue);
  expect(await backend.sql('select from candidate_places where name = $1', [missing])).toHaveLength(1);

  await search(page, uniqueName('Mislaid Lounge'));
  await page.route('**/rest/v1/candidate_places?select=id', loseResponse);
  await page.getByTestId('search-request-place').click();
  await expect(page.getByText('this may have worked')).toBeVisible();
});

test('members are found by name, except those who have blocked the viewer, and every category has results or says that there are none', async ({
  page,
  member,
  createMember,
}) => {
  const name = uniqueName('Quillon');
  const [other, blocker] = await Promise.all([
    createMember({ profile: { display_name: name } }),
    createMember({ profile: { display_name: `${name} Blocks` } }),
  ]);
  await blocker.client
    .from('user_blocks')
    .insert({ blocker_id: blocker.id, blocked_id: member.id })
    .throwOnError();
  await openSearch(page);
  await search(page, `@${name}`);
  const people = page.getByTestId('search-people');
  await expect(people).toContainText(name);
  await expect(people).not.toContainText('Blocks');
  expect(other.id).toBeTruthy();
  await search(page, name);
  await expect(page.getByTestId('search-people-preview')).toContainText(name);
  // "No results" would be wrong below these people.
  await expect(page.getByTestId('search-empty')).toBeHidden();

  for (const query of ['', 'zzyzx']) {
    for (const pill of ['cities', 'venues', 'events', 'people', 'teams', 'live', 'artists', 'vibes']) {
      await search(page, query);
      await page.getByTestId(`search-pill-${pill}`).click();
      await expect(results(page)).toContainText(/\w{3}/);
      await page.getByTestId(`search-pill-${pill}`).click();
    }
  }
  await search(page, '');
  await page.getByTestId('search-pill-artists').click();
  await expect(page.getByTestId('search-result-artist').first()).toContainText('Artist');
});

test('a member can compare two events, and save one and send an RSVP to it, without leaving the search', async ({
  page,
  member,
  createMember,
  backend,
}) => {
  const word = uniqueName('Quibble').replace(/\W/g, '');
  const [first = '', second] = await Promise.all(
    ['One', 'Two', 'Three'].map((name) =>
      insertEvent(backend, { title: `${word} ${name}`, city_key: NEW_YORK, starts_at: hoursFromNow(30) }),
    ),
  );
  const friend = await createMember({ profile: { display_name: 'Bea Soler' } });
  await member.client
    .from('user_follows')
    .insert({ user_id: member.id, subject_type: 'user', subject_key: friend.id, display_name: 'Bea Soler' })
    .throwOnError();
  await backend.sql(
    `insert into event_room_plans (event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos first')`,
    [first, friend.id],
  );
  expect(second).toBeTruthy();

  await openSearch(page);
  await search(page, word);
  await expect(eventRows(page)).toHaveCount(3);
  await page.getByTestId('search-compare').click();
  const cards = page.getByTestId('search-compare-card');
  await cards.filter({ hasText: 'One' }).click();
  await cards.filter({ hasText: 'Two' }).click();
  await expect(cards.filter({ hasText: 'Three' })).toBeDisabled();
  await page.getByTestId('search-compare-start').click();

  const panel = page.getByTestId('search-compare-panel');
  await expect(panel).toContainText('Bea Soler');
  await panel.getByRole('button', { name: `Decide on ${word} One` }).click();
  const status = page.getByTestId('search-decision-status');
  await page.getByTestId('search-decision-going').click();
  await expect(status).toContainText('Your answer is in: Going');
  // The write and its retry both lose their answers. Then the app checks whether the event was saved.
  await page.route('**/rest/v1/event_saves*', loseResponse, { times: 2 });
  await page.getByTestId('search-decision-save').click();
  await expect(status).toContainText('Saved to your events.');

  await page.goto(`/event/${first}`);
  await expect(page.getByTestId('event-save')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('button', { name: 'Going', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
});

test('a search result shows the event’s fresh scenes, except those that the viewer may not see', async ({
  page,
  member: _,
  createMember,
  backend,
}) => {
  const title = uniqueName('Marimba Nights');
  const eventId = await insertEvent(backend, { title, city_key: NEW_YORK, starts_at: hoursFromNow(3) });
  const author = await createMember();
  await backend.sql(
    `insert into pulse_clips (creator_id, content_kind, event_id, media_url, caption, expires_at, visibility)
     select $1, 'story', $2, (select media_url from pulse_clips order by created_at limit 1), 'Warm-up',
       now() + interval '1 day', audience
     from unnest(array['public', 'private']) as audience`,
    [author.id, eventId],
  );
  await openSearch(page);
  await search(page, title);
  await expect(page.getByTestId('search-result-scenes')).toHaveAccessibleName(/^1 scene/);
  await page.getByTestId('search-result-scenes').click();
  await page.getByRole('button', { name: 'Open the event' }).click();
  await expect(page.getByTestId('event-detail')).toContainText(title);
});

test('a search finds loaded events while the backend is down, ignores late results, and refuses to find people by religion', async ({
  page,
  member,
  backend,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('home-events-feed').getByRole('article').first()).toBeVisible();
  const restore = await takeBackendDown(page, backend);
  await page.getByTestId('home-search-toggle').click();
  await search(page, 'things to do');
  await expect(eventRows(page).first()).toBeVisible();
  await expect(page.getByTestId('search-partial')).toBeVisible();
  await search(page, 'zzyzx qwv');
  await expect(page.getByText('Search temporarily failed')).toBeVisible();
  await restore();
  await page.getByTestId('search-retry').click();
  await expect(page.getByText('Search temporarily failed')).toBeHidden();

  const { promise: held, resolve: release } = createGate();
  const asksForCasa = (request: Request) => /search_scene.*Casa/.test(request.url() + request.postData());
  await page.route('**/rpc/search_scene*', async (route) => {
    if (asksForCasa(route.request())) await held;
    await route.continue();
  });
  await Promise.all([page.waitForRequest(asksForCasa), search(page, 'Casa Azul')]);
  await search(page, 'Copper');
  release();
  await expect(page.getByTestId('search-loading-0')).toBeHidden();
  await expect(results(page)).not.toContainText('Casa Azul');

  await search(page, 'find muslim women');
  await expect(results(page)).toContainText('not people’s identities');
  await page.getByRole('button', { name: 'Live music', exact: true }).click();
  await expect(page.getByTestId('home-search-field')).toHaveValue('Live music');
  expect(
    await backend.sql(`select from search_interest_signals where user_id = $1 and topic_key ~ 'muslim'`, [
      member.id,
    ]),
  ).toEqual([]);
});

test('a search with many results renders fewer than 20 rows at first, and the others when the member scrolls', async ({
  page,
  member: _,
  backend,
}) => {
  const series = uniqueName('Quiet Night');
  for (let night = 1; night <= 30; night += 1) {
    const startsAt = hoursFromNow(24 + night);
    await insertEvent(backend, { title: `${series} ${night}`, city_key: NEW_YORK, starts_at: startsAt });
  }
  await openSearch(page);
  await search(page, series);
  const rows = eventRows(page).filter({ hasText: series });
  await expect(rows.nth(10)).toBeVisible();
  expect(await rows.count()).toBeLessThan(20);
  await results(page).hover();
  await page.mouse.wheel(0, 300);
  await expect(rows).toHaveCount(30);
});
