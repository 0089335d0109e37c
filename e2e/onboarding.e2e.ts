import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import {
  expectHeading,
  expectTabs,
  expectText,
  fill,
  newEmail,
  newHandle,
  openEmailLink,
  press,
  signInWithPassword,
  signUpByEmail,
} from './support/entry';
import { expect, test } from './support/journey';

const PROFILE_WRITES = /\/rest\/v1\/(fan_passports|rpc\/save_my)/;

const pick = (page: Page, role: 'checkbox' | 'radio' | 'switch', name: string | RegExp) =>
  page.getByRole(role, { name }).first().click();

async function readProfile(backend: BackendKit, handle: string) {
  const [row] = await backend.sql<Record<string, unknown>>(
    'select p.*, f.* from profiles p left join fan_passports f on f.user_id = p.id where p.username = $1',
    [handle],
  );
  return row;
}

async function startAsGuest(page: Page) {
  await page.goto('/');
  await press(page, 'Continue');
  await press(page, 'Get started');
}

async function giveIdentity(page: Page, handle: string) {
  await fill(page, 'Display name', 'Noor Newcomer');
  await fill(page, 'Username', handle);
  await press(page, 'Continue');
}

async function leaveGuestDraft(page: Page, handle: string) {
  await startAsGuest(page);
  await press(page, 'Choose a city instead');
  await pick(page, 'radio', 'Miami');
  await press(page, 'Continue');
  await pick(page, 'checkbox', 'Food');
  await press(page, 'Continue');
  await giveIdentity(page, handle);
  await press(page, 'Save my profile');
  await expectHeading(page, 'Create your account');
}

async function signUpWhileSavesFail(page: Page, backend: BackendKit) {
  await page.route(PROFILE_WRITES, (route) =>
    route.request().method() === 'GET' ? route.continue() : route.abort(),
  );
  await Promise.all([
    // This waits during the whole sign-up, so it has no time limit of its own.
    page.waitForEvent('requestfailed', {
      predicate: (request) => PROFILE_WRITES.test(request.url()),
      timeout: 0,
    }),
    signUpByEmail(page, backend),
  ]);
  await expect(page).not.toHaveURL(/callback/);
  await page.unroute(PROFILE_WRITES);
}

test('a first visit ends at home, with the answers in the profile', async ({ page, context, backend }) => {
  const [email, handle] = [newEmail(), newHandle()];
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 41.88, longitude: -87.63 });

  await page.goto('/');
  await pick(page, 'radio', 'Español');
  await expectHeading(page, 'Elige tu idioma');
  await pick(page, 'radio', 'English');
  await press(page, 'Continue');
  await press(page, 'Get started');
  await expectHeading(page, 'Discover what is happening nearby');
  await press(page, 'Continue');
  await pick(page, 'checkbox', 'Music');
  await pick(page, 'checkbox', 'Other');
  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  await fill(page, 'What else are you into?', 'Salsa');
  await press(page, 'Continue');
  await giveIdentity(page, handle);

  await expectHeading(page, 'Looking good');
  await page.reload();
  for (const answer of [`@${handle}`, 'Chicago', 'Salsa']) await expectText(page, answer);
  await press(page, 'Save my profile');
  await expectHeading(page, 'Create your account');
  await press(page, 'Continue with email');
  await fill(page, 'Email', email);
  await press(page, 'Create account');
  await openEmailLink(page, backend, email);

  await expectTabs(page);
  await expect(page.getByTestId('home-city')).toContainText('Chicago');
  expect(await readProfile(backend, handle)).toMatchObject({
    display_name: 'Noor Newcomer',
    onboarding_completed: true,
    home_city_name: expect.stringContaining('Chicago'),
    interest_cluster_ids: ['int-music', 'int-other-salsa'],
  });
});

test('a member who refuses the location can choose a city, and is told why a name can’t be used', async ({
  page,
  createMember,
}) => {
  const taken = newHandle();
  await createMember({ profile: { username: taken } });
  await startAsGuest(page);
  await expectHeading(page, 'Discover what is happening nearby');
  await press(page, 'Continue');
  await expect(page.getByTestId('onboarding-location-settings-help')).toBeVisible();
  await press(page, 'Choose a city instead');

  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  await fill(page, 'Search cities', 'seat');
  await pick(page, 'radio', 'Seattle');
  await press(page, 'Continue');
  await press(page, 'Skip this step');

  for (const [handle, message] of Object.entries({
    abc: 'at least 4',
    admin: 'is reserved',
    [taken]: 'already taken',
  })) {
    await giveIdentity(page, handle);
    await expectText(page, message);
  }
  await fill(page, 'Display name', 'Oravine Support');
  await press(page, 'Continue');
  await expectText(page, 'looks like an official account');
});

test('a new member resumes onboarding in another browser, and all answers are saved in the profile', async ({
  page,
  backend,
  openBrowser,
}) => {
  test.slow();
  const [member, handle] = [await backend.createMember(), newHandle()];
  await signInWithPassword(page, member);
  await giveIdentity(page, handle);
  await expectHeading(page, 'Where’s home?');
  await pick(page, 'radio', 'Chicago');
  await press(page, 'Continue');
  await expectHeading(page, 'Looking good');
  await expect.poll(() => readProfile(backend, handle)).toMatchObject({ onboarding_step: 4 });

  const other = await openBrowser(member);
  await other.goto('/');
  await expectText(other, `@${handle}`);
  await press(other, /Home city/);
  await pick(other, 'radio', 'Miami');
  await press(other, 'Continue');
  await expectHeading(other, 'Looking good');

  await other.goto('/tribes');
  for (const [role, name] of [
    ['checkbox', 'Night Owls'],
    ['checkbox', 'Low-key'],
    ['checkbox', 'Spanish'],
    ['radio', 'Private'],
  ] as const) {
    await pick(other, role, name);
    await press(other, 'Continue');
  }
  await other.goto('/world-cup-mode');
  await press(other, /Matchday city/);
  await other.route('**/search/geocode/**', (route) => route.abort());
  await fill(other, 'Search for a city', 'Reykjavik');
  await expectText(other, 'City search isn’t working');
  await fill(other, 'Search for a city', '');
  await pick(other, 'radio', 'Seattle');
  await press(other, 'Continue');
  await pick(other, 'radio', 'Brazil');
  await press(other, 'Continue');
  await other.goto('/world-cup-preferences');
  await pick(other, 'switch', 'Match alerts and updates');
  await press(other, 'Continue');
  await press(other, 'Enter Oravine');
  await expectTabs(other);

  const profile = await readProfile(backend, handle);
  expect(profile).toMatchObject({
    onboarding_completed: true,
    privacy_visibility: 'private',
    world_cup_mode_enabled: true,
  });
  const saved = JSON.stringify(profile);
  for (const answer of [
    'tribe-night-owls',
    'low-key',
    '"es"',
    '"BR"',
    'seattle',
    'Miami',
    'matchAlertsAndUpdates:0',
  ])
    expect(saved).toContain(answer);
});

test('a draft whose sync failed is kept, and syncs at the next start', async ({ page, backend }) => {
  const handle = newHandle();
  await leaveGuestDraft(page, handle);
  await signUpWhileSavesFail(page, backend);
  await page.reload();
  await expectTabs(page);
  await expect.poll(() => readProfile(backend, handle)).toMatchObject({ interest_cluster_ids: ['int-food'] });
});

test('a draft that one account claimed never reaches the next account', async ({ page, backend }) => {
  await leaveGuestDraft(page, newHandle());
  await signUpWhileSavesFail(page, backend);
  // Remove the session without signing out, so that the draft stays on the device.
  await page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => /auth-token|auth:session/.test(key))
      .forEach((key) => localStorage.removeItem(key)),
  );

  const next = await backend.createMember();
  await signInWithPassword(page, next);
  await expect(page.getByRole('textbox', { name: 'Display name' })).toBeEmpty();
  const lists = await backend.sql(
    "select 1 from fan_passports where user_id = $1 and 'int-food' = any(interest_cluster_ids)",
    [next.id],
  );
  expect(lists).toEqual([]);
});

test('if somebody else took the handle before the sign-up, the member is asked for another one', async ({
  page,
  backend,
  createMember,
}) => {
  const handle = newHandle();
  await leaveGuestDraft(page, handle);
  await createMember({ profile: { username: handle } });
  await signUpByEmail(page, backend);

  await expectText(page, 'already taken');
  await giveIdentity(page, newHandle());
  await press(page, 'Enter Oravine');
  await expectTabs(page);
});

test('a member who signs in on a device with a guest’s draft keeps their own name and interests', async ({
  page,
  backend,
  createMember,
}) => {
  const username = newHandle();
  const member = await createMember({
    profile: { username },
    passport: { interest_cluster_ids: ['int-music'], interest_clusters: ['Music'] },
  });
  await leaveGuestDraft(page, newHandle());
  await signInWithPassword(page, member);

  await expectTabs(page);
  expect(await readProfile(backend, username)).toMatchObject({
    display_name: 'Robin Vale',
    interest_cluster_ids: ['int-music'],
  });
});
