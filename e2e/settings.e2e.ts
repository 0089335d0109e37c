import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

import {
  button,
  expectBriefly,
  expectHeading,
  expectTabs,
  expectText,
  fill,
  press,
  signInWithPassword,
} from './support/entry';
import { createGate } from './support/gate';
import { expect, loseResponse, test } from './support/journey';
import { uniqueName } from './support/members';

async function proveIdentity(page: Page, backend: BackendKit, { email }: Member) {
  await page.getByTestId('reauthentication-send').click();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  const { code } = await backend.lastMessage(email);
  await page.getByTestId('reauthentication-code').fill(code ?? '');
  await press(page, 'Verify code');
  await expect(page.getByTestId('reauthentication-gate-panel')).toBeHidden();
}

test('the rows of the settings lead to their screens and back', async ({ page, member }) => {
  expect(member.id).toBeTruthy();
  await page.goto('/settings');
  const screens = [
    'Account and sign-in',
    'More',
    'Location',
    'Appearance and accessibility',
    'Blocked people',
  ];
  for (const name of screens) {
    await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await expectHeading(page, name);
    await press(page, 'Back');
    await expectHeading(page, 'Settings');
  }
});

test('the setting “Mix it up” survives a reload, and is undone if the save fails', async ({
  page,
  backend,
  member,
}) => {
  await page.goto('/settings');
  const mixItUp = page.getByTestId('profile-settings-mix-it-up-row');
  await expect(mixItUp).not.toBeChecked();
  await expectBriefly(page, 'Recommendations mixed up', () => mixItUp.click());
  await page.reload();
  await expect(mixItUp).toBeChecked();

  await page.context().route(`${backend.address.url}/rest/v1/fan_passports*`, (route) => route.abort());
  await mixItUp.click();
  await expect(mixItUp).toBeChecked();
  expect(member.id).toBeTruthy();
});

test('privacy settings take effect in another browser, and are undone if they can’t be saved', async ({
  backend,
  createMember,
  member: viewer,
  page: theirs,
  openBrowser,
}) => {
  const name = uniqueName('Greta');
  const greta = await createMember({ profile: { display_name: name, website_url: 'https://greta.example' } });
  const own = await openBrowser(greta);
  await own.goto('/settings');
  await own.getByTestId('profile-settings-privacy-row').click();
  const choose = async (setting: string) => {
    const saved = own.waitForResponse(/rpc\/update_my_privacy/);
    await own.getByTestId(`privacy-${setting}`).click();
    await saved;
    await expect(own.getByTestId('privacy-sync-message')).toContainText('Saved');
  };
  const search = async () => {
    await theirs.goto('/following/users');
    await theirs.getByRole('textbox').fill(name);
  };
  const profile = theirs.getByTestId('public-profile');
  const followers = profile.getByRole('button', { name: /^Followers/ });
  const message = profile.getByRole('button', { name: 'Message' });

  await search();
  await theirs.getByText(name).first().click();
  await expect(profile).toContainText('greta.example');
  await expect(profile).toContainText('New York');
  await expect(followers).toBeVisible();
  await expect(message).toHaveCount(0);

  for (const setting of ['links', 'city', 'graph-only_me', 'messages-everyone', 'suggestions'])
    await choose(setting);
  await theirs.goto(`/user/${greta.id}`);
  await expect(message).toBeVisible();
  await expect(profile).not.toContainText('greta.example');
  await expect(profile).not.toContainText('New York');
  await expect(followers).toHaveCount(0);
  await search();
  await expectText(theirs, 'No people match that search.');

  await choose('visibility-private');
  await theirs.goto(`/user/${greta.id}`);
  await expectText(theirs, 'This profile is private');
  const find = () => viewer.client.from('profiles').select('id').eq('id', greta.id).throwOnError();
  expect((await find()).data).toEqual([]);

  const { promise: held, resolve: release } = createGate();
  const saves = `${backend.address.url}/rest/v1/rpc/update_my_privacy*`;
  await own.route(saves, (route) => held.then(() => route.continue()), { times: 1 });
  await own.getByTestId('privacy-visibility-public').click();
  await press(own, 'Back');
  await own.getByTestId('profile-settings-privacy-row').click();
  await expect(own.getByTestId('privacy-visibility-public')).toBeChecked();
  await own.getByTestId('privacy-visibility-private').click();
  await own.getByTestId('privacy-city').click();
  await expect(own.getByTestId('privacy-city')).toBeChecked();
  release();
  await expect(own.getByTestId('privacy-visibility-private')).toBeChecked();
  await expect(own.getByTestId('privacy-sync-message')).toContainText('Saved');
  expect((await find()).data).toEqual([]);

  await own.context().route(saves, (route) => route.abort());
  await own.getByTestId('privacy-visibility-public').click();
  await expect(own.getByTestId('privacy-sync-message')).toContainText('Could not save this');
  await expect(own.getByTestId('privacy-visibility-private')).toBeChecked();
});

test('a new password needs the code from the mail, even if the answer to the request for it got lost', async ({
  page,
  backend,
  member,
  openBrowser,
}) => {
  const password = 'a-much-better-one-7';
  await page.goto('/change-password');
  await fill(page, 'New password', password);
  await fill(page, 'Confirm password', password);
  await press(page, 'Update password');
  await page.route('**/auth/v1/otp*', loseResponse, { times: 1 });
  await page.getByRole('dialog').getByRole('button', { name: 'Send verification email' }).click();
  await expect(page.getByRole('dialog')).toContainText('Not confirmed');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();

  const { code } = await backend.lastMessage(member.email);
  const field = page.getByTestId('reauthentication-code');
  await field.fill(code === '000000' ? '111111' : '000000');
  await press(page, 'Verify code');
  await expect(field).toBeVisible();
  await expect(page.getByTestId('reauthentication-gate-panel')).toContainText(/invalid|isn’t right|expired/i);
  await field.fill(code ?? '');
  await press(page, 'Verify code');
  await expect(page.getByTestId('reauthentication-gate-panel')).toBeHidden();
  await expectBriefly(page, 'Your new password is ready.', () => press(page, 'Update password'));

  const other = await openBrowser();
  await signInWithPassword(other, member);
  await expectText(other, /password/i);
  await fill(other, 'Password', password);
  await press(other, 'Sign in');
  await expect(other.getByTestId('bottom-nav')).toBeVisible();
  await expect(button(other, 'Sign in')).toBeHidden();
});

test('a member can sign in with a new e-mail address after opening the links in both e-mails', async ({
  page,
  backend,
  member,
  openBrowser,
}) => {
  const email = `new-${member.email}`;
  await page.goto('/change-email');
  await proveIdentity(page, backend, member);
  await fill(page, 'New email address', email);
  await press(page, 'Send confirmation');
  await expect(page.getByTestId('change-email-sent')).toContainText(email);

  await page.goto((await backend.lastMessage(member.email)).link ?? '');
  await expectHeading(page, 'One more link to open');
  await press(page, 'Continue');
  await page.goto((await backend.lastMessage(email)).link ?? '');
  await expectTabs(page);

  const other = await openBrowser();
  await signInWithPassword(other, { ...member, email });
  await expectTabs(other);
});

test('deleting an account needs the phrase and the code, signs out, and prevents signing in again', async ({
  page,
  backend,
  member,
  openBrowser,
}) => {
  const elsewhere = await openBrowser(member);
  await elsewhere.goto('/');
  await expectTabs(elsewhere);

  await page.goto('/account-settings');
  await page.getByTestId('account-delete').click();
  await press(page, 'Delete account');
  await expect(page.getByRole('dialog')).toContainText('Type DELETE');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await page.getByTestId('delete-account-phrase').fill(' DELETE ');
  await proveIdentity(page, backend, member);
  await press(page, 'Delete account');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete for good' }).click();
  await expectText(page, 'Your account is being deleted');

  await backend.sql(
    `update account_deletion_requests set requested_at = now() - interval '2 minutes' where user_id = $1`,
    [member.id],
  );
  await backend.runJob('delete-accounts');
  await signInWithPassword(page, member);
  await expectText(page, /Invalid|password/i);
  await elsewhere.reload();
  await expect(elsewhere.getByTestId('bottom-nav')).toBeHidden();
});
