import { randomInt } from 'node:crypto';

import type { Route } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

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
  signOut,
  signUpByEmail,
} from './support/entry';
import { expect, overrideSettings, takeBackendDown, test, untilProfileIsKept } from './support/journey';
import { openChat, openToAll } from './support/messages';

const IDENTITY_STEP = 'What should we call you?';
const PROFILE_REQUESTS = /\/rest\/v1\/(profiles|fan_passports|rpc\/get_my)/;

test('a sign-up link leads to the identity step, and works only once', async ({
  page,
  backend,
  openBrowser,
}) => {
  const link = await signUpByEmail(page, backend);
  await expectHeading(page, IDENTITY_STEP);
  expect(page.url()).not.toContain('token_hash=');

  const other = await openBrowser();
  await other.goto(link);
  await expectHeading(other, 'We couldn’t finish signing you in');
  await expect(other).toHaveURL(/callback$/);
  await press(other, 'Back to sign in');
  await expectHeading(other, 'Welcome back');
});

test('a newcomer who signs up from an invite link reaches its event after onboarding', async ({
  page,
  backend,
  createMember,
}) => {
  const [host, email] = [await createMember(), newEmail()];
  const id = await insertEvent(backend, {
    created_by: host.id,
    visibility: 'event_only',
    title: 'Secret Set',
  });
  const { data: token } = await host.client.rpc('issue_unlisted_event_link', { p_event_id: id });

  await page.goto(`/event/${id}?invite=${token}`);
  await press(page, 'Continue with email');
  await expectHeading(page, 'Sign in with email');
  await signUpByEmail(page, backend, email);
  await expectHeading(page, IDENTITY_STEP);

  // Close the app first. Otherwise, it might notice the change and go to the event before the test has opened the app
  // again.
  await page.goto('about:blank');
  await backend.sql(
    `update profiles set display_name = 'Noor', username = $2, onboarding_completed = true
     where id = (select id from auth.users where email = $1)`,
    [email, newHandle()],
  );
  await page.goto('/');
  await expectHeading(page, 'Secret Set');
});

test('signing in from an event returns to that page, with home behind it', async ({
  page,
  backend,
  createMember,
}) => {
  const { email, password } = await createMember();
  await page.goto(`/event/${await insertEvent(backend)}`);
  await page.getByTestId('event-bar-going').click();
  await press(page, 'Continue with email');
  await fill(page, 'Email', email);
  await fill(page, 'Password', password);
  await press(page, 'Sign in');

  await expectHeading(page, 'Rooftop Salsa');
  await expect(page.getByTestId('event-rsvp-going')).toHaveCount(1);
  await press(page, 'Go back');
  await expectTabs(page);
});

test('after a sign-in in one tab, the other tabs also show private events', async ({
  page,
  context,
  backend,
  createMember,
}) => {
  const host = await createMember();
  const id = await insertEvent(backend, { created_by: host.id, visibility: 'private', title: 'Potluck' });
  await page.goto(`/event/${id}`);
  await expectText(page, 'Event not found');
  const other = await context.newPage();
  await signInWithPassword(other, host);
  await expectTabs(other);
  await expectHeading(page, 'Potluck');
});

test('after signing in, the page of a link opens in the tab in which the member signed in', async ({
  page,
  context,
  createMember,
}) => {
  const [ana, ben] = [await createMember(openToAll('Ana')), await createMember(openToAll('Ben'))];
  const other = await context.newPage();
  await other.goto('/');
  await expect(other).toHaveURL(/choose-language/);
  await page.goto(`/thread/${await openChat(ana, ben)}`);
  await expect(page).toHaveURL(/choose-language/);
  await signInWithPassword(page, ana);
  await expectHeading(page, 'Ben');
  await expectTabs(other);
});

test('a newcomer who signs up by e-mail for an event is on its guest list after giving a name and a city', async ({
  page,
  backend,
}) => {
  const email = newEmail();
  const id = await insertEvent(backend);
  await page.goto(`/event/${id}`);
  await page.getByTestId('event-bar-going').click();
  await press(page, 'Continue with email');
  await expectText(page, 'For Rooftop Salsa');
  await fill(page, 'Email', email);
  await press(page, 'New here? Create an account');
  await press(page, 'Create account');
  await expectText(page, 'Check your inbox');
  // A phone's browser may reload the page while the member reads the email.
  await page.reload();
  await expect(page.getByTestId('auth-email-code')).toBeVisible();
  await openEmailLink(page, backend, email);
  await expectHeading(page, IDENTITY_STEP);
  const readAnswers = () =>
    backend.sql(
      `select r.status, p.display_name from event_rsvps r join auth.users u on u.id = r.user_id
       join profiles p on p.id = u.id where u.email = $1 and r.event_id = $2`,
      [email, id],
    );
  expect(await readAnswers()).toEqual([]);
  await fill(page, 'Display name', 'Noor');
  await fill(page, 'Username', newHandle());
  await press(page, 'Continue');
  await page.getByRole('radio', { name: 'Miami' }).click();
  await press(page, 'Continue');
  await expect.poll(readAnswers).toEqual([{ status: 'going', display_name: 'Noor' }]);
});

test('an expired link says so, and offers the way back', async ({ page, backend }) => {
  const email = newEmail();
  await page.goto('/sign-up');
  await fill(page, 'Email', email);
  await press(page, 'Create account');
  await expectText(page, 'Check your inbox');
  await backend.sql('update auth.one_time_codes set expires_at = now() where sent_to = $1', [email]);

  await openEmailLink(page, backend, email);
  await expectText(page, /expired/);
  await press(page, 'Back to sign in');
  await expectHeading(page, 'Welcome back');
});

test('signing in with a password opens the tabs, which reload even with the backend down', async ({
  page,
  backend,
  createMember,
}) => {
  const member = await createMember();
  await signInWithPassword(page, { ...member, password: 'not-the-password' });
  await expectText(page, 'Invalid password.');

  await fill(page, 'Email', newEmail());
  await press(page, 'Send magic link');
  await expectText(page, 'No account found');

  await fill(page, 'Email', member.email);
  await press(page, 'Send magic link');
  await expectText(page, 'Check your inbox');
  await press(page, 'Send it again');
  await expectText(page, /Wait \d+ seconds/);

  await fill(page, 'Password', member.password);
  await press(page, 'Sign in');
  await expectTabs(page);
  await page.reload();
  await expectTabs(page);
  await untilProfileIsKept(page);
  await takeBackendDown(page, backend);
  await page.reload();
  await expectTabs(page);
});

test('phone sign-in accepts the right code after a wrong one', async ({ page, backend }) => {
  const number = `416555${randomInt(1000, 9999)}`;
  await overrideSettings(page, { EXPO_PUBLIC_ENABLE_PHONE_SIGN_IN: 'true' });
  await page.goto('/sign-up');
  await press(page, 'Other ways to sign in');
  await press(page, 'Continue with phone');
  await page.getByTestId('phone-country-picker-button').click();
  await page.getByTestId('phone-country-option-CA').click();
  await fill(page, 'Phone number', '416');
  await press(page, 'Send code');
  await expectText(page, /valid phone number/);

  await fill(page, 'Phone number', number);
  await press(page, 'Send code');
  await expectHeading(page, 'Enter your code');
  const { code } = await backend.lastMessage(`+1${number}`);
  await fill(page, '6-digit code', code === '000000' ? '111111' : '000000');
  await expectText(page, /That code isn’t right/);
  await fill(page, '6-digit code', code);
  await expectHeading(page, IDENTITY_STEP);
});

test('a reset link sets a new password in place of the old one', async ({ page, backend, createMember }) => {
  const member = await createMember();
  const password = 'a-brand-new-password';
  await page.goto('/magic-link');
  await press(page, 'Forgot password?');
  await fill(page, 'Email', member.email);
  await press(page, 'Send reset link');
  await openEmailLink(page, backend, member.email);

  async function choose(typed: string, confirmation: string, answer: string) {
    await fill(page, 'New password', typed);
    await fill(page, 'Confirm password', confirmation);
    await press(page, 'Update password');
    await expectText(page, answer);
  }
  await choose('short', 'short', 'needs at least 8 characters');
  await choose(password, 'something-else', 'don’t match');
  await expect(page).toHaveURL(/reset-password$/);
  await choose(password, password, 'Password updated');
  await press(page, 'Continue');
  await expectTabs(page);

  await backend.signIn({ ...member, password });
  await expect(backend.signIn(member)).rejects.toThrow(/invalid/i);
});

test('the code from a reset mail opens the form for a new password, and the code from a sign-in mail opens the app', async ({
  page,
  backend,
  createMember,
}) => {
  const [member, other] = [await createMember(), await createMember()];
  async function enterCode(email: string) {
    const { code } = await backend.lastMessage(email);
    await fill(page, '6-digit code', code === '000000' ? '111111' : '000000');
    await press(page, 'Verify code');
    await expectText(page, 'That code isn’t right');
    await fill(page, '6-digit code', code);
    await press(page, 'Verify code');
  }

  await page.goto('/magic-link');
  await press(page, 'Forgot password?');
  await fill(page, 'Email', member.email);
  await press(page, 'Send reset link');
  await expectText(page, 'Check your inbox');
  await enterCode(member.email);
  await fill(page, 'New password', 'a-brand-new-password');
  await press(page, 'Sign out');
  await expectHeading(page, 'Welcome back');

  await press(page, 'Continue with email');
  await fill(page, 'Email', other.email);
  await press(page, 'Send magic link');
  await expectText(page, 'Check your inbox');
  await enterCode(other.email);
  await expectTabs(page);
});

test('a link with a forged code opens home for a signed-in member, and no password form', async ({
  page,
  member,
}) => {
  for (const link of ['reset-password?type=recovery&', 'callback?']) {
    await page.goto(`/auth/${link}code=${member.id}`);
    await expectTabs(page);
  }
});

test('data of a member who signed out offline never reaches the next account', async ({
  page,
  backend,
  createMember,
}) => {
  const first = await createMember({ profile: { display_name: 'Avery First' } });
  const second = await createMember({ profile: { display_name: 'Blake Second' } });
  await signInWithPassword(page, first);
  await page.getByTestId('tab-profile').click();
  await expectText(page, 'Avery First');

  const restoreBackend = await takeBackendDown(page, backend);
  await signOut(page);
  await restoreBackend();

  await signInWithPassword(page, second);
  await page.getByTestId('tab-profile').click();
  await expectText(page, 'Blake Second');
  await expect(page.getByText('Avery First')).toHaveCount(0);
  const stored = await page.evaluate(() => Object.entries(localStorage));
  const traces = new RegExp(`${first.id}|${first.email}|Avery`);
  const keysWithTraces = stored.filter((entry) => traces.test(entry.join(' '))).map(([key]) => key);
  // Two kinds of data may stay: error reports that are sent when this member signs in again, and tips that they closed.
  expect(keysWithTraces.filter((key) => !/error_log_queue|contextual_tip/.test(key))).toEqual([]);
});

test('a profile that can’t be read leads to the recovery screen, whose retry opens the tabs', async ({
  page,
  createMember,
}) => {
  await page.route(PROFILE_REQUESTS, (route) => route.fulfill({ status: 500, json: { message: 'down' } }));
  await signInWithPassword(page, await createMember());
  await expectHeading(page, 'We couldn’t load your profile');

  await page.unroute(PROFILE_REQUESTS);
  await press(page, 'Try again');
  await expectTabs(page);
});

test('signing out while the account loads causes no late navigation', async ({ page, createMember }) => {
  await page.route(PROFILE_REQUESTS, (route) => route.fulfill({ status: 500, json: { message: 'down' } }));
  await signInWithPassword(page, await createMember());
  await expectHeading(page, 'We couldn’t load your profile');

  const heldRequests: Route[] = [];
  await page.route(PROFILE_REQUESTS, (route) => void heldRequests.push(route));
  await press(page, 'Try again');
  await expect.poll(() => heldRequests.length).toBeGreaterThan(0);
  await press(page, 'Sign out');
  await expectHeading(page, 'Welcome back');

  const lateAnswer = page.waitForResponse(PROFILE_REQUESTS);
  await Promise.all(heldRequests.map((route) => route.continue()));
  await lateAnswer;
  await press(page, 'Continue with email');
  await expectHeading(page, 'Sign in with email');
});

test('a typed name survives a reload, and completing a profile saves it to the backend', async ({
  page,
  backend,
}) => {
  const handle = newHandle();
  await signUpByEmail(page, backend);
  await expectHeading(page, IDENTITY_STEP);
  await fill(page, 'Display name', 'Casey Complete');
  await page.goto('/complete-profile');
  await expect(page.getByLabel('Display name')).toHaveValue('Casey Complete');
  await fill(page, 'Username', 'abc');
  await press(page, 'Continue');
  await expectText(page, 'Usernames must be at least 4 characters.');
  await fill(page, 'Username', `@${handle.toUpperCase()}`);
  await press(page, 'Continue');

  await expect(page).not.toHaveURL(/complete-profile/);
  const rows = await backend.sql('select display_name from profiles where username = $1', [handle]);
  expect(rows).toEqual([{ display_name: 'Casey Complete' }]);
});

test('a link that confirms a new email address signs nobody in on a device that did not request it', async ({
  page,
  backend,
  baseURL,
  createMember,
}) => {
  const { client } = await createMember();
  const email = newEmail();
  await client.auth.updateUser({ email }, { emailRedirectTo: `${baseURL}/auth/callback` });

  await page.goto((await backend.lastMessage(email)).link ?? '');
  await expectHeading(page, 'We couldn’t finish signing you in');
});
