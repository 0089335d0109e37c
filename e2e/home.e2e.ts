import type { Page } from '@playwright/test';

import { findPlace } from '@dev/sample-data/world/sampleWorld';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { watchCardDraws } from './support/cardDraws';
import { leaveAndReturn } from './support/entry';
import { createGate } from './support/gate';
import { expect, overrideSettings, takeBackendDown, test } from './support/journey';
import { fillCityWithEvents, ROWS_TO_PASS, scrollThroughFeed } from './support/longFeed';
import { livingIn, storeSession } from './support/members';
import { tripToMiami } from './support/trips';

const rowsOf = (page: Page) => page.getByTestId('home-events-feed').getByRole('article');
const heroOf = (page: Page) => page.getByTestId('home-v6-discover-heading');

async function openHome(page: Page) {
  await page.goto('/');
  await expect(rowsOf(page).first()).toBeVisible();
}

async function chooseFilters(page: Page, ...chips: string[]) {
  await page.getByTestId('home-filter-button').click();
  for (const chip of chips) await page.getByTestId(`filter-sheet-chip-${chip}`).click();
}

test('home shows a skeleton, then its feed', async ({ page, member: _ }) => {
  const { promise: held, resolve: release } = createGate();
  await page.route('**/rpc/get_events_for_city*', (route) => held.then(() => route.continue()));
  await page.goto('/');
  await expect(page.getByTestId('events-feed-loading')).toBeVisible();
  release();

  for (const part of ['v6-discover-hero', 'v41-quick-filters', 'for-you-rail', 'event-category-filters']) {
    await expect(page.getByTestId(`home-${part}`)).toBeVisible();
  }
  const card = rowsOf(page).first();
  await expect(card).toContainText(/\d:\d\d.*going/s);
  await card.scrollIntoViewIfNeeded();
  await expect(card.locator('img[src*="width=800"]')).toHaveJSProperty('complete', true);
});

test('a card that stays in view is counted as an impression, sent when the app goes to the background', async ({
  page,
  member,
  backend,
}) => {
  await openHome(page);
  await rowsOf(page).first().scrollIntoViewIfNeeded();

  await expect
    .poll(async () => {
      await leaveAndReturn(page);
      return backend.sql(
        'select distinct interaction_type, source from user_interactions where user_id = $1',
        [member.id],
      );
    })
    .toEqual([{ interaction_type: 'event_impression', source: 'home' }]);
});

test('scrolling through a long feed loads five pages and keeps fewer than 70 rows mounted', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  test.slow();
  const page = await openBrowser(await createMember(await fillCityWithEvents(backend)));
  await openHome(page);
  const { passed, usuallyMounted } = await scrollThroughFeed(page);
  expect(passed).toBeGreaterThanOrEqual(ROWS_TO_PASS);
  expect(usuallyMounted).toBeLessThan(70);
  await expect.poll(() => rowsOf(page).count()).toBeLessThan(70);
});

test('a category tile turns its filter on and off, and filters that hide all events can be reset', async ({
  page,
  member: _,
}) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await openHome(page);
  const tile = page.getByTestId('home-event-category-food');
  await tile.click();
  await expect(page.getByTestId('home-feed-matches')).toBeInViewport();
  await expect(rowsOf(page).first()).toContainText(/food/i);
  await expect(rowsOf(page).filter({ hasNotText: /food/i })).toHaveCount(0);
  await tile.click();
  await expect(page.getByTestId('home-for-you-rail')).toBeVisible();

  await chooseFilters(page, 'category-sports', 'venue-club');
  await page.getByTestId('filter-sheet-apply').click();
  await page.getByTestId('home-v41-explore-map').click();
  await expect(page.getByTestId('city-map')).toBeVisible();

  // The feed must have the same filters as before.
  await page.getByTestId('home-view-events').click();
  await page.getByTestId('home-v41-reset-filters').click();
  await expect(rowsOf(page).first()).toBeVisible();
  await expect(page.getByTestId('home-filter-summary')).toBeHidden();
});

test('a bookmark changes at once and survives a reload, and the card opens its event', async ({
  page,
  member,
  backend,
}) => {
  await openHome(page);
  const card = rowsOf(page).first();
  const title = (await card.getAttribute('aria-label')) ?? '';
  await card.getByRole('button', { name: 'Save event' }).click();
  await expect(card.getByRole('button', { name: 'Remove bookmark' })).toBeVisible();
  await expect
    .poll(() => backend.sql('select from event_saves where user_id = $1', [member.id]))
    .toHaveLength(1);
  await expect(card).toHaveAttribute('aria-label', title);
  await expect(page).toHaveURL('/');

  await openHome(page);
  await page.getByTestId('home-v6-scene-search').click();
  await page.getByTestId('home-search-field').fill(title);
  await page.getByTestId('search-close').click();
  await expect(page.getByTestId('home-feed-matches')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Remove bookmark' })).toHaveCount(1);

  await rowsOf(page).first().getByRole('button').first().click();
  await expect(page).toHaveURL(/\/event\/[0-9a-f-]{36}/);
});

test('saving an event re-renders only its card', async ({ page, member: _ }) => {
  const { takeDraws, settle } = await watchCardDraws(page);
  await openHome(page);
  const card = rowsOf(page).first();
  await card.scrollIntoViewIfNeeded();
  await settle();

  // Saving also reloads the profile, on which the context of all cards depends.
  const profileRead = page.waitForResponse('**/rpc/get_my_profile_content');
  await card.getByRole('button', { name: 'Save event' }).click();
  await (await profileRead).finished();
  await expect(card.getByRole('button', { name: 'Remove bookmark' })).toBeVisible();
  expect(await takeDraws()).toEqual([await card.getAttribute('aria-label')]);
});

test('home doesn’t re-render under the open search, and keeps its scroll position', async ({
  page,
  member: _,
}) => {
  const { takeDraws, settle } = await watchCardDraws(page);
  await openHome(page);
  const feed = page.getByTestId('home-events-feed');
  const readOffset = () => feed.evaluate(({ scrollTop }) => scrollTop);
  await rowsOf(page).nth(2).scrollIntoViewIfNeeded();
  await page.getByTestId('home-search-toggle').click();
  const field = page.getByTestId('home-search-field');
  await expect(field).toBeVisible();
  await settle();
  const offset = await readOffset();
  expect(offset).toBeGreaterThan(0);

  await field.pressSequentially('salsa');
  await expect(page.getByTestId('search-results').getByTestId('search-result-event').first()).toBeVisible();
  expect(await takeDraws()).toEqual([]);
  await field.fill('');
  await page.getByTestId('search-close').click();
  await expect(field).toBeHidden();
  await settle();
  expect(await readOffset()).toBe(offset);
});

test('if the first load fails, a button loads the feed again', async ({ page, member: _ }) => {
  const reads = /rpc\/get_events_for_city|\/(watch_events|public_event_cards)\?/;
  await page.route(reads, (route) => route.abort('connectionrefused'));
  await page.goto('/');
  await expect(page.getByTestId('home-events-error-retry')).toBeInViewport();

  await page.unroute(reads);
  await page.getByTestId('home-events-error-retry').click();
  await expect(rowsOf(page).first()).toBeVisible();
});

test('a default preset applies after a restart, and not for another member', async ({
  page,
  member: _,
  backend,
  createMember,
}) => {
  await openHome(page);
  await chooseFilters(page, 'category-music');
  await page.getByTestId('home-filter-advanced-toggle').click();
  const saveAsPreset = page.getByRole('button', { name: 'Save as a preset' });
  await expect(saveAsPreset).toBeInViewport();
  await saveAsPreset.click();
  const name = page.getByTestId('preset-name-dialog').getByRole('textbox');
  await expect(name).toBeFocused();
  await name.fill('Gigs');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await page.getByRole('button', { name: 'Make Gigs the default' }).click();
  await expect(page.getByRole('button', { name: 'Stop using Gigs as the default' })).toBeVisible();

  await openHome(page);
  await expect(page.getByTestId('home-filter-summary')).toHaveText('Music');

  await storeSession(page, backend, await createMember());
  await openHome(page);
  await expect(page.getByTestId('home-for-you-rail')).toBeVisible();
  await expect(page.getByTestId('home-filter-summary')).toBeHidden();
});

test('a preset can be applied, renamed and deleted', async ({ page, member }) => {
  const presets = [{ id: 'gigs', name: 'Gigs', categoryFilter: 'music' }];
  await page.evaluate((item) => localStorage.setItem(item.key, item.value), {
    key: `oravine.discovery_preferences_v1:${member.id}`,
    value: JSON.stringify({ presets }),
  });
  await openHome(page);
  await chooseFilters(page);
  await page.getByTestId('home-filter-advanced-toggle').click();
  const panel = page.getByTestId('home-filter-preferences');
  await expect(panel.getByText('Gigs')).toBeInViewport();
  await panel.getByText('Gigs').click();
  await expect(page.getByTestId('home-filter-summary')).toHaveText('Music');

  async function act(presetName: string, action: string) {
    await panel.getByRole('button', { name: `Options for ${presetName}` }).click();
    await page.getByRole('button', { name: action, exact: true }).click();
  }
  await act('Gigs', 'Rename');
  const name = page.getByTestId('preset-name-dialog').getByRole('textbox');
  await expect(name).toBeFocused();
  await name.fill('Concerts');
  await name.press('Enter');
  await act('Concerts', 'Delete');
  await expect(panel.getByText(/Gigs|Concerts/)).toHaveCount(0);
});

test('home shows events of a followed venue, a suggestion can be dismissed, and each surprise is a new one', async ({
  page,
  member,
  backend,
}) => {
  const venue = findPlace('nyc-new-jersey', 'club');
  await backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key, display_name) values ($1, 'venue', $2, $3)`,
    [member.id, venue.id, venue.name],
  );
  await openHome(page);
  const rail = page.getByTestId('home-follow-rail');
  await expect(rail.getByTestId('event-card').first()).toContainText(venue.name);

  const turnDown = rail.getByRole('button', { name: /^Not interested in/ }).first();
  const name = (await turnDown.getAttribute('aria-label')) ?? '';
  await turnDown.click();
  await expect(page.getByRole('button', { name, exact: true })).toBeHidden();
  await expect
    .poll(() => backend.sql('select from suggestion_dismissals where user_id = $1', [member.id]))
    .toHaveLength(1);

  const surprise = page.getByTestId('home-surprise');
  const seen = new Set([await surprise.innerText()]);
  for (let press = 0; press < 2; press += 1) {
    await page.getByTestId('home-surprise-draw').click();
    await expect.poll(async () => seen.has(await surprise.innerText())).toBe(false);
    seen.add(await surprise.innerText());
  }
});

test('home shows the city of a planned trip, and ending the trip offline returns to the home city', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const page = await openBrowser(await createMember(tripToMiami(2, 5)));
  await openHome(page);
  await expect(heroOf(page)).toHaveText(/Miami|Art Week/);
  await expect(page.getByTestId('home-v41-filter-tonight')).toBeDisabled();
  // The festival starts today and continues during the trip.
  await expect(rowsOf(page).filter({ hasText: /Today/, hasNotText: 'Marea Alta Festival' })).toHaveCount(0);

  await page.goto('/travel-mode');
  await expect(page.getByTestId('travel-turn-off')).toBeVisible();
  await takeBackendDown(page, backend);
  await page.getByTestId('travel-turn-off').click();
  await expect(page.getByTestId('home-city')).toContainText(/New York|NYC/i);
  await expect(heroOf(page)).toHaveText('Find your scene');
});

test('a trip with nothing on its dates offers the whole city', async ({ createMember, openBrowser }) => {
  const page = await openBrowser(await createMember(tripToMiami(300, 303)));
  await page.goto('/');
  await expect(page.getByTestId('home-events-empty-state')).toContainText(
    'Nothing in Miami on your dates yet',
  );
  // The feed must open below the hero, so that the message is visible.
  await expect(page.getByTestId('home-v6-discover-hero')).not.toBeInViewport();
  await page.getByRole('button', { name: 'See all of Miami' }).click();
  await expect(rowsOf(page).first()).toBeVisible();
});

test('home offers the feed of another city when the member arrives there', async ({
  createMember,
  openBrowser,
}) => {
  const page = await openBrowser(await createMember(livingIn('Toronto')));
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: 25.78, longitude: -80.19 });
  await openHome(page);
  await expect(heroOf(page)).toHaveText('Find your scene');

  await page.getByTestId('arrival-explore').click();
  await expect(heroOf(page)).toHaveText(/Miami|Art Week/);
  await page.getByTestId('home-v41-filter-near_me').click();
  await expect(page.getByTestId('home-feed-matches')).toBeVisible();
});

test('without a city and a location, the member chooses the feed’s city in the banner', async ({
  createMember,
  openBrowser,
}) => {
  const passport = { home_city: null, home_city_name: null, home_city_key: null };
  const page = await openBrowser(await createMember({ profile: { home_city: null }, passport }));
  await openHome(page);
  await page.getByTestId('location-city-prompt-choose-city').click();
  await page.getByTestId('location-city-prompt-input').fill('mia');
  await page.getByTestId('location-city-option-miami').click();
  await expect(heroOf(page)).toHaveText(/Miami|Art Week/);
  await expect(rowsOf(page).first()).toBeVisible();
});

test('the placeholder replaces a slow cover until the cover arrives', async ({ page, member: _ }) => {
  const { promise: held, resolve: release } = createGate();
  await page.route('**/storage/v1/**', (route) => held.then(() => route.continue()));
  await openHome(page);
  const cover = page.getByTestId('home-for-you-rail').getByTestId('event-card').first();
  await expect(cover.locator('img[src*="/storage/v1/"]')).toHaveCount(1);
  await expect(cover.locator('img[src*="/storage/v1/"]')).toHaveCount(0);
  await expect(cover.locator('img[src*="event-artwork-placeholder"]').first()).toBeVisible();

  release();
  await expect(cover.locator('img[src*="/storage/v1/"]')).toBeVisible();
});

test('with the backend down, home shows the stored feed with built-in pictures', async ({
  page,
  member: _,
  backend,
}) => {
  await openHome(page);
  // The feed is stored when the thread is idle, which can be later than its first visible row.
  await page.waitForFunction(() =>
    Object.keys(localStorage).some((key) => key.startsWith('feed_cache_events:')),
  );
  await takeBackendDown(page, backend);
  await page.reload();

  const art = rowsOf(page).first().locator('img[src*="event-artwork-placeholder"]').first();
  await rowsOf(page).first().scrollIntoViewIfNeeded();
  await expect(art).toHaveJSProperty('naturalWidth', 960);
  const hero = page.getByTestId('home-v6-discover-hero');
  // One picture fades into the next, so there may be two.
  await expect(hero.locator('img').first()).not.toHaveJSProperty('naturalWidth', 0);
});

test('a review-safe build shows no restricted wording, no official badge and no branded picture', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const picture = `${backend.address.url}/storage/v1/object/public/event-images/branded.jpg`;
  await insertEvent(backend, {
    title: 'FIFA World Cup Night',
    description: 'Doors at six.\nThen the NBA game.',
    city_key: 'tijuana',
    lat: 32.51,
    lng: -117.03,
    trust_badge: 'official_fan_zone',
    official_verified_at: new Date().toISOString(),
    image_url: picture,
    source_payload: { eventbriteEvent: { logo: { url: picture } } },
  });
  const page = await openBrowser(await createMember(livingIn('Tijuana')));
  const requests: string[] = [];
  page.on('request', (request) => requests.push(request.url()));
  await overrideSettings(page, { EXPO_PUBLIC_APP_STORE_REVIEW_SAFE_CONTENT: 'true' });
  const restricted = /fifa|world cup|\bnba\b|official/i;

  await page.goto('/');
  const card = page.getByTestId('event-card').filter({ hasText: 'Matchday Night' });
  await expect(card.locator('img[src*="event-artwork-placeholder"]').first()).toBeAttached();
  await expect(card).not.toContainText(restricted);

  await card.getByRole('button').first().click();
  const about = page.getByTestId('event-detail').getByText('Then the basketball game.');
  await expect.poll(() => about.textContent()).toBe('Doors at six.\nThen the basketball game.');
  await expect(page.getByTestId('event-check-in').or(page.getByTestId('event-invite'))).toBeVisible();
  await expect(page.getByTestId('event-detail')).not.toContainText(restricted);
  expect(requests.filter((url) => url.includes('branded.jpg'))).toEqual([]);
});
