import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import { button, expectHeading, expectText, press } from './support/entry';
import { expect, test } from './support/journey';
import { storeSession, uniqueName } from './support/members';

/** The backend keeps the real time. So the party starts `hoursAway` from now, and not on the date of the match. */
async function planParty(backend: BackendKit, matchNumber: number, hoursAway: number) {
  const title = uniqueName('Watch party');
  await backend.sql(
    `insert into watch_events
       (title, event_category, starts_at, ends_at, timezone, city_key, city_name, watch_place_id, venue_name,
        is_world_cup_event, match_id)
     select $1, 'watch_party', now() + $3 * interval '1 hour', now() + ($3 + 4) * interval '1 hour',
       'America/New_York', place.city_key, place.city_name, place.id, place.name, true, matches.id
     from matches, watch_places place
     where matches.source_name = 'openfootball/worldcup.json' and match_number = $2
       and place.city_key = 'nyc-new-jersey' and place.venue_type = 'sports_bar'
     limit 1`,
    [title, matchNumber, hoursAway],
  );
  return title;
}

/** Simulates staff's switch for this browser only, with the delay of a slow network. */
async function reviveWorldCup(page: Page) {
  await page.route('**/rest/v1/app_feature_flags*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500));
    await route.fulfill({
      json: [{ key: 'world_cup_2026_force_active', enabled: true }],
      headers: { 'access-control-allow-origin': '*' },
    });
  });
}

/** Until a browser has cached the app, the first screen may take long on a slow machine. */
const FIRST_SCREEN = { timeout: 60_000 };

test('during the World Cup, home leads to the tournament’s lists and to the parties of a match, and a followed team’s match is listed first', async ({
  page,
  backend,
  createMember,
}) => {
  test.slow();
  const party = await planParty(backend, 10, 5);
  const fan = await createMember({ passport: { world_cup_mode_enabled: true } });
  await storeSession(page, backend, fan);
  await page.clock.install({ time: new Date('2026-06-14T15:00:00Z') });
  await page.goto('/');
  await page.getByTestId('home-view-world_cup').click(FIRST_SCREEN);

  const ways = page.getByTestId(/^matchday-to-world-cup-/);
  await expect(ways).toHaveCount(9);
  for (const way of await ways.all()) {
    const id = ((await way.getAttribute('data-testid')) ?? '').replace('matchday-to-', '');
    await way.click();
    await expect(page).toHaveURL(`/${id.replace('world-cup-', 'world-cup/')}`);
    await expect(page.getByTestId(/^world-cup-.*-screen$/)).toBeVisible();
    await page.goBack();
  }

  const matches = page.getByTestId('world-cup-matches-screen').getByTestId(/^world-cup-list-match-/);
  await page.getByTestId('matchday-to-world-cup-matches').click();
  await expect(matches.first()).toContainText('Netherlands');
  await matches.first().click();
  await expect(page.getByTestId('world-cup-match-screen')).toContainText(party);

  await page.goto('/team/TN');
  await press(page, 'Follow Tunisia');
  await expect(button(page, 'Unfollow Tunisia')).toHaveText('Following');
  await page.goto('/world-cup/matches');
  await expect(matches.first()).toContainText('Tunisia');
});

test('staff can revive the tournament, and its lists report an outage and offer a retry', async ({
  page,
  backend,
  member: _,
}) => {
  test.slow();
  const party = await planParty(backend, 1, -1);
  await reviveWorldCup(page);
  const hub = '**/rest/v1/world_cup_hub_cache*';
  await page.route(hub, (route) => route.abort());
  await page.goto('/world-cup/country-hubs');
  await expect(page.getByTestId(/^world-cup-country-hub-/).first()).toBeVisible(FIRST_SCREEN);
  await expectText(page, 'Couldn’t load the World Cup’s scenes');
  await page.goto('/world-cup/watch-parties');
  await expectText(page, 'Couldn’t load the World Cup’s scenes');
  await page.unroute(hub);
  await press(page, 'Try again');
  await expectHeading(page, 'Where to watch tonight');
  await page.getByRole('textbox', { name: 'Search' }).fill(party);
  await page.getByText(party).click();
  await expect(page).toHaveURL(/\/event\//);

  await page.goto('/city/san-diego');
  await expect(page.getByTestId('city-pulse-places')).toContainText('Crystal Pier Sports Bar');
});

test('after the World Cup is over, its old links open Matchday', async ({ page, member: _ }) => {
  for (const path of ['/world-cup', '/world-cup/watch-parties?tab=tonight', '/city/miami']) {
    await page.goto(path);
    await expect(page.getByTestId('home-matchday-feed')).toBeVisible();
    await expect(page.getByTestId('world-cup-matchday')).toBeHidden();
  }
  await page.goto('/city/made-up');
  await expectHeading(page, 'City not found');
});
