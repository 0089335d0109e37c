import type { Page } from '@playwright/test';

import { expect, takeBackendDown, test } from './support/journey';
import { storeSession } from './support/members';

const home = (page: Page) => page.getByTestId('home-screen');

test('a first visit goes from the splash to the language and the welcome, never showing the tabs', async ({
  page,
}) => {
  await page.addInitScript(() => {
    new MutationObserver(() => {
      if (document.querySelector('[data-testid="bottom-nav"]')) sessionStorage.setItem('sawTabs', 'yes');
    }).observe(document, { childList: true, subtree: true });
  });

  await page.goto('/profile');
  await expect(page).toHaveURL(/\/choose-language$/);
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL(/\/welcome$/);

  await page.goto('/');
  await expect(page).toHaveURL(/\/welcome$/);
  expect(await page.evaluate(() => sessionStorage.getItem('sawTabs'))).toBeNull();
});

test('a returning member opens on home, also with the backend down', async ({ page, member: _, backend }) => {
  await page.goto('/');
  await expect(page.getByTestId('home-city')).toContainText('New York');
  await page.getByTestId('tab-profile').click();
  await expect(page.getByRole('heading', { name: 'Robin Vale' })).toBeVisible();

  await takeBackendDown(page, backend);
  await page.goto('/');
  await expect(page.getByTestId('home-city')).toContainText('New York');
  await expect(page.getByTestId('startup-gate')).toBeHidden();
});

test('tabs keep their state, and back and reload work', async ({ page, member: _ }) => {
  await page.goto('/');
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('jazz');

  await page.getByTestId('tab-profile').click();
  await page.getByRole('button', { name: 'Travel Mode' }).dblclick();
  await expect(page).toHaveURL(/\/travel-mode$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/profile$/);
  await page.getByTestId('tab-home').click();
  await expect(page.getByTestId('home-search-field')).toHaveValue('jazz');

  await page.goto('/travel-mode');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(home(page)).toBeVisible();

  // An offer's code is not a sign-in link, which would hold every redirect.
  for (const path of ['/explore', '/welcome?promo_code=1', '/scenes?cityKey=miami', '/u/maya/scenes']) {
    await page.goto(path);
    await expect(page).toHaveURL('/');
    await expect(home(page)).toHaveCount(1);
  }
});

test('links that lead nowhere say so, and offer the way home', async ({ page, member: _ }) => {
  const links = {
    '/u/nobody_has_this_name': 'universal-link-profile-not-found',
    '/u/%3Cscript%3Ealert(1)%3C%2Fscript%3E': 'universal-link-profile-not-found',
    '/javascript:alert(1)': 'route-not-found-screen',
    '/no/such/page?next=javascript:alert(1)': 'route-not-found-screen',
  };
  for (const [path, state] of Object.entries(links)) {
    await page.goto(path);
    await page.getByTestId(state).getByRole('button', { name: 'Go home' }).click();
    await expect(home(page)).toBeVisible();
  }
});

test('a signed-out visitor reaches their link after signing in', async ({ page, backend, createMember }) => {
  const member = await createMember();
  await page.goto('/travel-mode');
  await expect(page).toHaveURL(/\/choose-language$/);

  await storeSession(page, backend, member);
  await page.goto('/');
  await expect(page).toHaveURL(/\/travel-mode$/);
});

test('a screen that throws is reported once, and can be tried again', async ({
  page,
  member,
  backend,
  faults,
}) => {
  faults.allow(/planted fault/);
  await page.goto('/');
  await expect(home(page)).toBeVisible();

  // The profile tab is the first to write this member's handle.
  const plant = await page.evaluateHandle(() => {
    const { createTextNode } = Document.prototype;
    document.createTextNode = (text) => {
      if (text.startsWith('robin_')) throw new Error('planted fault');
      return createTextNode.call(document, text);
    };
    return { remove: () => Reflect.deleteProperty(document, 'createTextNode') };
  });
  await page.getByTestId('tab-profile').click();
  await expect(page.getByTestId('app-error-boundary')).toBeVisible();

  const reports = "select 1 from client_error_logs where user_id = $1 and message like '%planted fault%'";
  await expect.poll(() => backend.sql(reports, [member.id])).toHaveLength(1);

  await plant.evaluate((fault) => fault.remove());
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { name: 'Robin Vale' })).toBeVisible();
});

test('the profile tab changes the language, starts the tour and signs out', async ({ page, member: _ }) => {
  await page.goto('/profile');
  await page.getByRole('button', { name: 'Quick tour' }).click();
  await expect(page.getByTestId('guided-tour-card')).toContainText('Find your next plan');
  await expect(page).toHaveURL('/');
  await page.getByRole('button', { name: 'End the tour' }).click();

  await page.getByTestId('tab-profile').click();
  await page.getByTestId('profile-language').click();
  await page.getByRole('radio', { name: 'Español' }).click();
  await page.getByRole('button', { name: 'Cerrar sesión' }).click();
  await page
    .getByRole('alertdialog')
    .or(page.getByRole('dialog'))
    .getByText('Cerrar sesión', { exact: true })
    .click();
  await expect(page).toHaveURL(/\/(choose-language|welcome|sign-in)$/);
  await expect(page.getByTestId('bottom-nav')).toHaveCount(0);
});

test('Miami wears its edition and Toronto does not', async ({ page, member: _ }) => {
  await page.goto('/');
  for (const [city, mastheads] of [
    ['Miami', 1],
    ['Toronto', 0],
  ] as const) {
    await page.getByTestId('home-city').click();
    await page.getByPlaceholder('Search cities').fill(city);
    await page.getByTestId(`home-city-${city.toLowerCase()}`).click();
    await expect(page.getByTestId('home-city')).toContainText(city);
    await expect(page.getByTestId('city-masthead')).toHaveCount(mastheads);
  }
});
