import type { Page } from '@playwright/test';

import { leaveAndReturn, press, signInWithPassword, signOut } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { inDays, tripToMiami } from './support/trips';

async function pickDate(page: Page, field: 'startDate' | 'endDate', day: string) {
  await page.getByTestId(`travel-${field}`).click();
  const picker = page.getByTestId('travel-date-picker');
  await picker.locator('input').fill(day);
  await picker.getByRole('button', { name: 'Done' }).click();
  await expect(picker).toBeHidden();
}

async function planMiami(page: Page) {
  await page.goto('/travel-mode');
  await page.getByTestId('travel-city').fill('mia');
  await page.getByTestId('travel-option-miami').click();
}

async function save(page: Page) {
  await page.getByTestId('travel-save').click();
  await expect(page.getByTestId('travel-mode-screen')).toBeHidden();
}

test('a trip with valid dates is saved, survives a reload and shows in a second browser', async ({
  page,
  member,
  backend,
  openBrowser,
}) => {
  await planMiami(page);
  await pickDate(page, 'startDate', inDays(10));
  await expect(page.getByText('End date must be on or after start date.')).toBeVisible();
  await pickDate(page, 'endDate', inDays(375));
  await pickDate(page, 'startDate', inDays(9));
  await expect(page.getByText('Travel Mode can be set for up to 365 days.')).toBeVisible();
  await expect(page.getByTestId('travel-save')).toBeDisabled();

  await pickDate(page, 'startDate', inDays(10));
  await pickDate(page, 'endDate', inDays(14));
  await save(page);
  await expect(page.getByTestId('home-city')).toContainText('Miami');
  expect(
    await backend.sql(
      'select travel_city_key, travel_start_date::text, travel_until::text from fan_passports where user_id = $1',
      [member.id],
    ),
  ).toEqual([{ travel_city_key: 'miami', travel_start_date: inDays(10), travel_until: inDays(14) }]);

  for (const browser of [page, await openBrowser(member)]) {
    await browser.goto('/travel-mode');
    await expect(browser.getByRole('button', { name: /Explore Miami/ })).toBeVisible();
  }
});

test('a running trip is extended, then turned off offline, and stays off', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const member = await createMember(tripToMiami(-2, 3));
  const readTrip = async () =>
    (
      await backend.sql(
        'select travel_mode_enabled, travel_until::text from fan_passports where user_id = $1',
        [member.id],
      )
    )[0];
  const page = await openBrowser(member);

  await page.goto('/');
  await page.getByTestId('home-chip-travel').click();
  await page.getByRole('button', { name: 'Edit trip' }).click();
  await pickDate(page, 'endDate', inDays(9));
  await save(page);
  expect(await readTrip()).toEqual({ travel_mode_enabled: true, travel_until: inDays(9) });

  await page.goto('/travel-mode');
  await expect(page.getByTestId('travel-turn-off')).toBeVisible();
  const restore = await takeBackendDown(page, backend);
  await page.getByTestId('travel-turn-off').click();
  await expect(page.getByTestId('travel-mode-screen')).toBeHidden();

  await restore();
  await page.goto('/travel-mode');
  await expect(page.getByTestId('travel-city')).toHaveValue('');
  await expect.poll(readTrip).toEqual({ travel_mode_enabled: false, travel_until: null });
});

test('a trip that ends tomorrow asks once whether to extend it, and is over after its last midnight', async ({
  createMember,
  openBrowser,
}) => {
  const page = await openBrowser(await createMember(tripToMiami(-2, 1)));
  const reminder = page.getByText('Your trip to Miami ends tomorrow.');
  await page.clock.install();
  await page.goto('/');
  await expect(reminder).toBeVisible();
  await press(page, 'Keep dates');

  await page.reload();
  await expect(page.getByTestId('home-events-feed').getByRole('article').first()).toBeVisible();
  await expect(page.getByTestId('home-city')).toContainText('Miami');
  await expect(reminder).toBeHidden();

  await page.clock.fastForward('49:00:00');
  await expect(page.getByTestId('home-city')).toContainText('New York');
});

test('a trip that was ended on another device also ends here when the member returns to the app', async ({
  createMember,
  openBrowser,
}) => {
  const member = await createMember(tripToMiami(-2, 5));
  const [page, other] = [await openBrowser(member), await openBrowser(member)];
  await page.clock.install();
  await page.goto('/');
  await expect(page.getByTestId('home-city')).toContainText('Miami');

  await other.goto('/travel-mode');
  await other.getByTestId('travel-turn-off').click();
  await expect(other.getByTestId('home-city')).toContainText('New York');
  await page.clock.fastForward('03:00');
  await leaveAndReturn(page);
  await expect(page.getByTestId('home-city')).toContainText('New York');
});

test('one member’s trip and chosen city never reach the next account', async ({ page, createMember }) => {
  const city = page.getByTestId('home-city');
  await signInWithPassword(page, await createMember(tripToMiami(-1, 5)));
  await expect(city).toContainText('Miami');
  await signOut(page);

  await signInWithPassword(page, await createMember());
  await expect(city).toContainText('New York');
  await city.click();
  await page.getByPlaceholder('Search cities').fill('Toronto');
  await page.getByTestId('home-city-toronto').click();
  await expect(city).toContainText('Toronto');
  await signOut(page);

  await signInWithPassword(page, await createMember());
  await expect(city).toContainText('New York');
  await page.goto('/travel-mode');
  await expect(page.getByTestId('travel-city')).toHaveValue('');
});
