import type { Page } from '@playwright/test';

import { watchCardDraws } from './support/cardDraws';
import { button, expectBriefly, fill, openSettings, press, switchAccount } from './support/entry';
import { createGate } from './support/gate';
import { expect, takeBackendDown, test } from './support/journey';
import { uniqueName } from './support/members';

async function searchPeople(page: Page, name: string) {
  await openSettings(page);
  await press(page, 'Find friends');
  await fill(page, 'Search by name or username', name);
}

async function returnToProfile(page: Page) {
  await page.goBack();
  await page.goBack();
}

test('a follow is shown at once, survives a reload and stays if unfollowing fails, and search finds the follower among many others', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Bea');
  const bea = await createMember({ profile: { display_name: name } });
  await page.goto('/');
  await searchPeople(page, name);
  await press(page, `Follow ${name}`);
  await expect(button(page, `Unfollow ${name}`)).toHaveText('Following');
  await returnToProfile(page);
  await expect(page.getByTestId('profile-following')).toHaveAccessibleName('Following 1');
  const listFollows = () => backend.sql('select from user_follows where user_id = $1', [member.id]);
  await expect.poll(listFollows).toHaveLength(1);
  await page.reload();
  await expect(page.getByTestId('profile-following')).toHaveAccessibleName('Following 1');

  // Add so many newer followers that the member is on the second page.
  await backend.sql(
    `with fans as (insert into auth.users (id) select gen_random_uuid() from generate_series(1, 55) returning id),
     named as (insert into profiles (id, display_name) select id, 'Later Fan' from fans)
     insert into user_follows (user_id, subject_type, subject_key) select id, 'user', $1 from fans`,
    [bea.id],
  );
  const beasPage = await openBrowser(bea);
  await beasPage.goto('/followers');
  await expect(beasPage.getByRole('tab', { name: 'Followers 56' })).toBeVisible();
  await fill(beasPage, 'Search by name or username', '@Röbin');
  await expect(button(beasPage, 'Follow Robin Vale')).toBeVisible();
  await expect(beasPage.getByText('Later Fan')).toHaveCount(0);

  await page.getByTestId('profile-following').click();
  await expect(button(page, `Unfollow ${name}`)).toBeVisible();
  await takeBackendDown(page, backend);
  await expectBriefly(page, 'Couldn’t unfollow. Please try again.', () => press(page, `Unfollow ${name}`));
  await expect(button(page, `Unfollow ${name}`)).toHaveText('Following');
  expect(await listFollows()).toHaveLength(1);
});

test('followed, attended, dismissed and blocked items are no longer suggested', async ({
  createMember,
  backend,
  openBrowser,
}) => {
  const fan = await createMember({ passport: { world_cup_teams: ['BR'] } });
  const app = await openBrowser(fan);
  await app.goto('/following/suggested');

  const followed: string[] = [];
  for (const [filter, kind] of [
    ['Venues', 'venue'],
    ['Teams', 'team'],
    ['Organizers', 'organizer'],
    ['Artists', 'artist'],
  ] as const) {
    await app.getByRole('radio', { name: filter }).click();
    const follow = app.getByTestId(new RegExp(`^follow-${kind}-`)).first();
    followed.push((await follow.getAttribute('aria-label'))?.replace('Follow ', '') ?? '');
    await follow.click();
    await expect(follow).toHaveText('Following');
  }

  await app.getByRole('radio', { name: 'Events' }).click();
  const events = app.getByTestId('suggestion-event').getByRole('button', { name: /^View / });
  const attended = (await events.first().getAttribute('aria-label')) ?? '';
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status) select id, $1, 'going' from watch_events where title = $2`,
    [fan.id, attended.replace('View ', '')],
  );

  await app.getByRole('radio', { name: 'People' }).click();
  const people = app.getByTestId(/^follow-user-/);
  const dismissedId = (await people.nth(0).getAttribute('data-testid')) ?? '';
  const blockedId = (await people.nth(1).getAttribute('data-testid')) ?? '';
  await app
    .getByRole('button', { name: /^Hide suggestion/ })
    .first()
    .click();
  await press(app, 'Not interested');
  await expect(app.getByTestId(dismissedId)).toBeHidden();
  await expect
    .poll(() => backend.sql('select from suggestion_dismissals where user_id = $1', [fan.id]))
    .toHaveLength(1);
  await fan.client
    .from('user_blocks')
    .insert({ blocker_id: fan.id, blocked_id: blockedId.replace('follow-user-', '') })
    .throwOnError();

  await app.reload();
  await app.getByRole('radio', { name: 'People' }).click();
  await expect(people.first()).toBeVisible();
  await expect(app.getByTestId(dismissedId).or(app.getByTestId(blockedId))).toHaveCount(0);
  await app.getByRole('radio', { name: 'Events' }).click();
  await expect(events.first()).toBeVisible();
  await expect(button(app, attended)).toHaveCount(0);
  await app.getByRole('radio', { name: 'All' }).click();
  for (const name of followed) {
    await fill(app, 'Search people and places', name);
    await expect(app.getByRole('heading', { name: 'People' })).toBeVisible();
    await expect(button(app, `Follow ${name}`).or(button(app, `Unfollow ${name}`))).toHaveCount(0);
  }

  await app.goto('/following');
  for (const name of followed) {
    await expect(button(app, `Unfollow ${name}`)).toHaveText('Following');
    await button(app, `Unfollow ${name}`).click();
    await expect(button(app, `Follow ${name}`)).toHaveText('Follow');
  }
  await expect
    .poll(() => backend.sql('select from entity_follows where follower_user_id = $1', [fan.id]))
    .toEqual([]);
});

test('a follow that is being sent when the account changes never reaches the new account', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Cleo');
  await createMember({ profile: { display_name: name } });
  const next = await createMember();
  await page.goto('/');
  await searchPeople(page, name);

  const { promise: released, resolve: release } = createGate();
  await page.route('**/rest/v1/user_follows?on_conflict*', async (route) => {
    const response = await route.fetch();
    await released;
    await route.fulfill({ response });
  });
  await press(page, `Follow ${name}`);
  await expect
    .poll(() => backend.sql('select from user_follows where user_id = $1', [member.id]))
    .toHaveLength(1);
  await returnToProfile(page);
  await switchAccount(page, next);
  const answered = page.waitForResponse(/user_follows\?on_conflict/);
  release();
  await answered;

  await searchPeople(page, name);
  await expect(button(page, `Follow ${name}`)).toHaveText('Follow');
  await returnToProfile(page);
  await expect(page.getByTestId('profile-following')).toHaveAccessibleName('Following 0');
});

test('a follow that was made from the empty list of follows is in the list after going back', async ({
  page,
  member: _,
  createMember,
}) => {
  const name = uniqueName('Dara');
  await createMember({ profile: { display_name: name } });
  await page.goto('/following');
  await expect(page.getByRole('tab', { name: 'Following 0' })).toBeVisible();
  await press(page, 'Find friends');
  await fill(page, 'Search people and places', name);
  await press(page, `Follow ${name}`);
  await expect(button(page, `Unfollow ${name}`)).toHaveText('Following');
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Following 1' })).toBeVisible();
  await expect(page.getByTestId('following-list')).toContainText(name);
});

test('typing in a search doesn’t re-render the rows that stay', async ({ page, member: _ }) => {
  const { takeDraws, settle } = await watchCardDraws(page);
  for (const [path, label] of [
    ['/following/users', 'Search by name or username'],
    ['/following/suggested', 'Search people and places'],
  ] as const) {
    await page.goto(path);
    await expect(button(page, /^Follow /).first()).toBeVisible();
    await settle();
    await fill(page, label, 'a');
    await expect(button(page, 'Clear search')).toBeVisible();
    expect(await takeDraws(), path).toEqual([]);
  }
});
