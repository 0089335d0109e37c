import type { Page } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectBriefly, expectText, openSettings, press, signInWithPassword, signOut } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { answerGoing, livingIn, uniqueName } from './support/members';

const home = (page: Page) => page.getByTestId('home-screen');

const MIAMI_ACCENT = 'rgb(255, 154, 203)';

// prettier-ignore
const RELOADED_PATHS = [
  '/profile', '/pulse', '/my-plans', '/travel-mode', '/contact-discovery', '/followers', '/following',
  '/following/live', '/following/organizers', '/following/recent-activity', '/following/scenes-near-you',
  '/following/stories', '/following/suggested', '/following/teams', '/following/users', '/following/venues',
  '/pulse/activity', '/pulse/highlights', '/pulse/live', '/modal',
];

test('a first visit leads to the language choice and the welcome screen, and never shows the tabs', async ({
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

test('a member can sign in and post in a browser that blocks the storage of websites', async ({
  page,
  createMember,
  faults,
}) => {
  faults.allow(/BroadcastChannel/);
  await page.addInitScript(() => {
    function refuse(): never {
      throw new DOMException('Access is denied', 'SecurityError');
    }
    for (const name of ['localStorage', 'sessionStorage'])
      Object.defineProperty(window, name, { get: refuse });
    // Firefox then refuses these too.
    Object.assign(window, { BroadcastChannel: refuse });
    Object.assign(LockManager.prototype, { request: async () => refuse(), query: async () => refuse() });
  });

  await signInWithPassword(page, await createMember());
  await page.getByTestId('tab-create').click();
  await press(page, /^Post an update/);
  await page.getByTestId('post-update-text').fill('Doors at nine');
  await page.getByTestId('post-update-publish').click();
  await expectText(page, 'Update posted');
});

test('the app opens on home for a returning member, also with the backend down', async ({
  page,
  member: _,
  backend,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('home-city')).toContainText('New York');
  await page.getByTestId('tab-profile').click();
  await expect(page.getByRole('heading', { name: 'Robin Vale' })).toBeVisible();

  await takeBackendDown(page, backend);
  await page.goto('/');
  await expect(page.getByTestId('home-city')).toContainText('New York');
  await expect(page.getByTestId('startup-gate')).toBeHidden();
});

test('tabs keep their state, Back works, and older links open home', async ({ page, member: _ }) => {
  await page.goto('/');
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('jazz');
  await page.getByTestId('search-close').click();

  await page.getByTestId('tab-profile').click();
  await page.getByTestId('profile-settings-button').dblclick();
  await expect(page).toHaveURL(/\/settings$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/profile$/);
  await page.getByTestId('tab-home').click();
  await expect(page.getByTestId('home-active-search')).toContainText('jazz');

  await page.goto('/travel-mode');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(home(page)).toBeVisible();

  // While the app follows a sign-in link, it doesn't redirect. It must not mistake `promo_code` for such a link.
  for (const path of ['/welcome?promo_code=1', '/scenes?cityKey=miami', '/u/maya/scenes', '/explore']) {
    await page.goto(path);
    await expect(page).toHaveURL('/');
    await expect(home(page)).toHaveCount(1);
  }
  await expect(page.getByTestId('map-scope-local')).toBeVisible();
});

test('the browser’s Back closes a sheet or a dialog together with its screen', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Save event' }).first()).toBeVisible();
  for (const opener of ['profile-avatar', 'profile-owner-overflow-button']) {
    await page.getByTestId('tab-profile').click();
    await expect(page).toHaveURL(/\/profile$/);
    await page.getByTestId(opener).click();
    await expect(page.getByRole('dialog')).toBeVisible();

    await page.goBack();
    await expect(page.getByRole('dialog')).toBeHidden();
    await expect(home(page)).toBeVisible();
  }
});

test('Back returns home after a member opens their own profile from an event and then switches to another tab', async ({
  page,
  member,
  backend,
}) => {
  const title = uniqueName('Fado');
  await answerGoing(member, await insertEvent(backend, { title, city_key: 'nyc-new-jersey' }));
  await page.goto('/');
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill(title);
  await page.getByTestId('search-results').getByText(title).click();
  await press(page, 'Going 1. See who’s going');
  await press(page, /^View Robin Vale/);
  await page.getByRole('tab', { name: 'Pulse' }).click();
  await expect(page).toHaveURL(/\/pulse$/);
  await page.goBack();
  await expect(home(page)).toBeVisible();
});

test('links that lead nowhere say so, and offer the way home', async ({ page, member: _ }) => {
  const links = {
    '/u/nobody_has_this_name': 'universal-link-profile-not-found',
    '/u/%3Cscript%3Ealert(1)%3C%2Fscript%3E': 'universal-link-profile-not-found',
    '/_sitemap': 'route-not-found-screen',
    '/javascript:alert(1)': 'route-not-found-screen',
    '/no/such/page?next=javascript:alert(1)': 'route-not-found-screen',
  };
  for (const [path, state] of Object.entries(links)) {
    await page.goto(path);
    await page.getByTestId(state).getByRole('button', { name: 'Go home' }).click();
    await expect(home(page)).toBeVisible();
  }

  for (const path of ['/event/00000000-0000-4000-8000-000000000000', '/event/junk/comments']) {
    await page.goto(path);
    await expectText(page, 'Event not found');
    await press(page, 'Back');
    await expect(home(page)).toBeVisible();
  }
});

test('a signed-out visitor reaches their link after signing in', async ({ page, createMember }) => {
  const member = await createMember();
  await page.goto('/travel-mode');
  await expect(page).toHaveURL(/\/choose-language$/);

  await signInWithPassword(page, member);
  await expect(page).toHaveURL(/\/travel-mode$/);
});

test('a closed tip stays closed for that member only', async ({ page, member, createMember }) => {
  const tip = page.getByTestId('contextual-tip-travel-mode');
  await page.goto('/travel-mode');
  await tip.getByRole('button', { name: 'Dismiss tip' }).click();
  await expect(tip).toBeHidden();

  for (const [next, tips] of [
    [await createMember(), 1],
    [member, 0],
  ] as const) {
    await page.goto('/');
    await signOut(page);
    await signInWithPassword(page, next);
    await openSettings(page);
    await page.getByTestId('profile-settings-travel-mode-row').click();
    await page.getByTestId('travel-city').fill('mia');
    await expect(page.getByTestId('travel-option-miami')).toBeVisible();
    await expect(tip).toHaveCount(tips);
  }
});

test('a double tap opens an event’s page once, and its menu can copy the link and report the event', async ({
  page,
  member: _,
}) => {
  await page.context().grantPermissions(['clipboard-write']);
  await page.goto('/');
  const card = page.getByTestId('home-events-feed').getByRole('article').first().getByRole('button').first();
  await card.evaluate((button: HTMLElement) => [button.click(), button.click()]);

  await press(page, 'More options');
  await expectBriefly(page, 'Link copied', () => press(page, 'Copy link'));
  await press(page, 'More options');
  await press(page, 'Report event');
  await press(page, 'Spam or scam');
  await expectText(page, 'Report sent');
  await press(page, 'OK');

  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a long-standing member is welcomed back, and can take the whole tour', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const member = await createMember();
  await backend.sql("update auth.users set created_at = now() - interval '30 days' where id = $1", [
    member.id,
  ]);
  const page = await openBrowser(member);
  const card = page.getByTestId('guided-tour-card');
  await page.goto('/');
  // The greeting appears only after the feed has loaded and the page has been idle for a moment.
  await expect(page.getByRole('button', { name: 'Save event' }).first()).toBeVisible();
  await press(page, 'Take the quick tour');

  const heading = card.getByRole('heading');
  await expect(heading).toHaveText('Find your next plan');
  while (await card.getByRole('button', { name: 'Next' }).isVisible()) {
    const title = await heading.innerText();
    await card.getByRole('button', { name: 'Next' }).click();
    await expect(heading).not.toHaveText(title);
    await expect(page.getByTestId('guided-tour-highlight')).toBeInViewport();
  }
  await card.getByRole('button', { name: 'Done' }).click();
  await expect(card).toBeHidden();
});

test('the appearance changes an open screen at once, and survives a reload', async ({ page, member: _ }) => {
  const name = page.getByRole('heading').first();
  const readColor = () => name.evaluate((element) => getComputedStyle(element).color);
  await page.goto('/accessibility-settings');
  const onDark = await readColor();

  await page.getByTestId('appearance-option-light').click();
  await expect(name).not.toHaveCSS('color', onDark);
  const onLight = await readColor();
  await page.reload();
  await expect(name).toHaveCSS('color', onLight);

  await page.emulateMedia({ colorScheme: 'dark' });
  await page.getByTestId('appearance-option-automatic').click();
  await expect(name).toHaveCSS('color', onDark);
  await page.emulateMedia({ colorScheme: 'light' });
  await expect(name).toHaveCSS('color', onLight);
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

  // The profile tab is the first screen that shows this member's handle.
  const plant = await page.evaluateHandle(() => {
    const { set, ...rest } = Object.getOwnPropertyDescriptor(Node.prototype, 'textContent') ?? {};
    Object.defineProperty(Node.prototype, 'textContent', {
      ...rest,
      set(text: string) {
        if (text.startsWith('@robin_')) throw new Error('planted fault');
        set?.call(this, text);
      },
    });
    return { remove: () => Object.defineProperty(Node.prototype, 'textContent', { ...rest, set }) };
  });
  await page.getByTestId('tab-profile').click();
  await expect(page.getByTestId('app-error-boundary')).toBeVisible();

  const reports = "select 1 from client_error_logs where user_id = $1 and message like '%planted fault%'";
  await expect.poll(() => backend.sql(reports, [member.id])).toHaveLength(1);

  await plant.evaluate((fault) => fault.remove());
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('heading', { name: 'Robin Vale' })).toBeVisible();
});

test('the settings change the language, start the tour and sign out', async ({ page, member: _ }) => {
  await page.goto('/');
  await openSettings(page);
  await page.getByRole('button', { name: /^More/ }).click();
  await page.getByRole('button', { name: 'Quick tour' }).click();
  await expect(page.getByTestId('guided-tour-card')).toContainText('Find your next plan');
  await expect(page).toHaveURL('/');
  await page.getByRole('button', { name: 'End the tour' }).click();
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('jazz');
  await page.getByTestId('search-close').click();

  await openSettings(page);
  await page.getByTestId('profile-language').click();
  await page.getByRole('radio', { name: 'Español' }).click();
  await expectText(page, 'Cerrar sesión');
  await page.reload();
  await page.getByRole('button', { name: 'Cerrar sesión' }).click();
  await page
    .getByRole('alertdialog')
    .or(page.getByRole('dialog'))
    .getByText('Cerrar sesión', { exact: true })
    .click();
  await expect(page).toHaveURL(/\/(choose-language|welcome|sign-in)$/);
  await expect(page.getByTestId('bottom-nav')).toHaveCount(0);
});

test('home has a masthead in Miami, which has its own edition, but not in Toronto', async ({
  page,
  member: _,
}) => {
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

test('a link that starts the app opens in the colours of the member’s city, like home', async ({
  createMember,
  openBrowser,
}) => {
  const page = await openBrowser(await createMember(livingIn('Miami')));
  const wayHome = page.getByRole('button', { name: 'Go home' });
  await page.emulateMedia({ colorScheme: 'dark' });

  await page.goto('/no/such/page');
  await expect(wayHome).toHaveCSS('background-color', MIAMI_ACCENT);
});

test('screens open again at their own address after a reload', async ({ page, member: _ }) => {
  test.slow();
  for (const path of RELOADED_PATHS) {
    await page.goto(path);
    await expect(page.getByRole('heading').first()).toBeVisible();
    await expect(page.getByTestId('startup-gate')).toBeHidden();
    await expect(page).toHaveURL(path);
    await expect(page.getByTestId(/route-not-found-screen|app-error-boundary/)).toHaveCount(0);
  }
});

test('a page from an older release reloads when it needs a screen that the new release has replaced', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('bottom-nav')).toBeVisible();
  let isReplaced = true;
  await page.route('**/messageScreens-*.js', (route) =>
    isReplaced ? route.fulfill({ status: 404 }) : route.continue(),
  );
  await page.route('/', (route) => {
    isReplaced = false;
    return route.fulfill({ body: '<script src="/_expo/static/js/web/entry-next.js"></script>' });
  });
  await page.getByTestId('home-messages').click();
  await expect(page.getByRole('heading', { name: 'Messages' })).toBeVisible();
});

test('a screen that was never opened says that there is no connection, and opens when there is one', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('bottom-nav')).toBeVisible();
  await page.waitForLoadState('networkidle');
  await page.context().setOffline(true);
  await page.getByTestId('tab-create').click();
  await expect(page.getByRole('heading', { name: 'No connection' })).toBeVisible();

  await page.context().setOffline(false);
  await expect(page.getByTestId('screen-without-connection')).toBeHidden();
  await expect(page.getByTestId('app-error-boundary')).toHaveCount(0);
});
