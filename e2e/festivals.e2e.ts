import { specialEventId } from '@dev/sample-data/world/specialEvents';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { sayInRoom } from './support/comments';
import { expectHeading, expectText, leaveAndReturn, press } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { livingIn } from './support/members';

test('a festival’s schedule can be filtered by day and stage, and keeps a saved set offline', async ({
  page,
  member,
  backend,
}) => {
  await page.goto(`/event/${specialEventId('festival')}/comments`);
  await press(page, 'Open the full schedule');
  const schedule = page.getByTestId('festival-schedule');
  const sets = schedule.getByTestId('festival-session');
  await schedule.getByRole('radiogroup', { name: 'Day' }).getByRole('radio').last().click();
  await expect(sets).toHaveCount(9);
  await schedule.getByRole('radio', { name: 'Tower Stage' }).click();
  await expect(sets).toHaveText([/Tower Stage/, /Tower Stage/, /Tower Stage/]);

  const savedSet = await sets.first().textContent();
  await schedule
    .getByRole('button', { name: /^Save / })
    .first()
    .click();
  await expect(schedule.getByRole('button', { name: /from saved$/ })).toBeVisible();
  expect(
    await backend.sql('select from festival_session_saves where user_id = $1', [member.id]),
  ).toHaveLength(1);

  await sets.first().click();
  await expectText(page, 'Who’s catching this set?');
  await page.goBack();

  const bringBack = await takeBackendDown(page, backend);
  await page.goto(`/event/${specialEventId('festival')}/schedule`);
  await press(page, 'Saved');
  await expect(sets).toHaveText([savedSet ?? '']);
  await expect(page.getByText('Showing the schedule saved on this device.')).toBeVisible({ timeout: 20_000 });
  await bringBack();
  await leaveAndReturn(page);
  await expectHeading(page, 'Marea Alta Festival');
});

test('a hospitality listing opens from the feed, and has a room', async ({ page, member, backend }) => {
  const listings = /hospitality_events/;
  await page.route(listings, (route) => route.abort());
  await page.goto('/');
  await page.getByTestId('home-v6-scene-search').click();
  await page.getByTestId('home-search-field').fill('Garden Brunch with Live Bossa');
  // After it is closed, the search still filters the feed.
  await page.getByTestId('search-close').click();
  // If a listing can't be loaded, the app must not say that it doesn't exist.
  await expectText(page, 'Try again');
  await page.unroute(listings);
  await press(page, 'Try again');
  await page.getByTestId('home-events-feed').getByText('Garden Brunch with Live Bossa').click();
  await expectHeading(page, 'Garden Brunch with Live Bossa');
  await expectText(page, 'Oravine is not affiliated with');

  await press(page, /^\W*Event room/);
  await sayInRoom(page, 'Is the courtyard heated?');
  await expect(page.getByTestId('event-room-v6-delivery-accepted')).toBeVisible();
  expect(await backend.sql('select from content_comments where user_id = $1', [member.id])).toHaveLength(1);
});

test('the festival teaser on home leads to its schedule', async ({ createMember, openBrowser }) => {
  const page = await openBrowser(
    await createMember({
      profile: { home_city: 'Miami' },
      ...livingIn('Miami'),
    }),
  );
  await page.goto('/');
  await expect(page.getByTestId('festival-teaser')).toContainText('Marea Alta Festival');
  await press(page, 'View Schedule');
  await expect(page.getByTestId('festival-session').first()).toBeVisible();
});

test('a festival’s page leads a guest to its schedule', async ({ page }) => {
  await page.goto(`/event/${specialEventId('festival')}`);
  await expectText(page, /plans? to be there/);
  await page.getByTestId('event-festival-schedule').click();
  await expect(page.getByTestId('festival-session').first()).toBeVisible();
});

test('when the app returns from the background, it shows that a set was cancelled in the meantime', async ({
  page,
  backend,
}) => {
  const festivalId = await insertEvent(backend, { is_festival_hub: true });
  await backend.sql(
    `insert into festival_sessions (parent_event_id, title, artist_name, festival_day, starts_at, ends_at, stage_name, stage_type)
     select $1, 'Ana', 'Ana', start::date, start, start + interval '1 hour', 'Main Stage', 'main' from (select now() + interval '1 day') as one (start)`,
    [festivalId],
  );
  await page.goto(`/event/${festivalId}/schedule`);
  const set = page.getByTestId('festival-session');
  await expect(set).toContainText('Ana');

  await backend.sql(`update festival_sessions set status = 'cancelled' where parent_event_id = $1`, [
    festivalId,
  ]);
  await leaveAndReturn(page);
  await expect(set).toContainText('Cancelled');
});
