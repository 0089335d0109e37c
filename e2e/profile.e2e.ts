import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { jpeg } from './support/composer';
import { button, expectBriefly, expectHeading, expectText, fill, press } from './support/entry';
import { expect, takeBackendDown, test, untilProfileIsKept } from './support/journey';
import { answerGoing, uniqueName } from './support/members';

const follow = (backend: BackendKit, fan: Member, followed: Member) =>
  backend.sql("insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)", [
    fan.id,
    followed.id,
  ]);

const confirm = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click();

test('pressing a name opens the profile, and two members can like each other’s profiles', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const [name, friendName, title] = [uniqueName('Bea'), uniqueName('Cleo'), uniqueName('Fado')];
  const handle = `bea_${member.id.slice(0, 8)}`;
  const bea = await createMember({
    profile: { display_name: name, username: handle, bio: 'Always near the stage.' },
    passport: { interest_clusters: ['Music'], interest_cluster_ids: ['int-music'] },
  });
  const friend = await createMember({ profile: { display_name: friendName } });
  const eventId = await insertEvent(backend, { title });
  await answerGoing(bea, eventId);
  await backend.sql("update event_rsvps set visibility = 'public' where user_id = $1", [bea.id]);
  await follow(backend, member, friend);
  await follow(backend, friend, bea);
  await backend.sql(
    `insert into pulse_clips (creator_id, caption, media_url, content_kind, visibility)
     select $1, 'Sunset set', media_url, 'story', 'public' from pulse_clips order by created_at limit 1`,
    [bea.id],
  );

  await page.goto(`/event/${eventId}/attendees`);
  await press(page, `View ${name}'s profile`);
  await expectHeading(page, name);
  await expectText(page, 'Always near the stage.');
  await expect(page.getByTestId('public-profile-moments-grid')).toContainText('Sunset set');
  await expect(page.getByTestId('public-profile-events-section')).toContainText(title);
  await expect(page.getByTestId('public-profile-badges-row')).toContainText('First Timer');
  await expect(page.getByTestId('public-profile-mutuals-row')).toContainText(friendName);

  await press(page, 'Like profile');
  await expect(button(page, 'Liked')).toBeDisabled();
  await page.reload();
  await expect(button(page, 'Liked')).toBeDisabled();

  await page.goto(`/followers?userId=${bea.id}`);
  await page.getByRole('button', { name: new RegExp(`^${friendName}`) }).click();
  await expectHeading(page, friendName);
  for (const address of [`/u/${handle}`, `/profile/${bea.id}`]) {
    await page.goto(address);
    await expectHeading(page, name);
  }
  await page.goto('/u/nobody_of_this_name');
  await expectHeading(page, 'Profile not found');

  const beasPage = await openBrowser(bea);
  await beasPage.goto('/notifications');
  await expect(beasPage.getByText('Robin Vale liked your profile')).toHaveCount(1);
  await beasPage.goto(`/user/${member.id}`);
  await press(beasPage, 'Like back');
  await expect(button(beasPage, 'Liked')).toBeDisabled();
  await beasPage.goto(`/user/${bea.id}`);
  await expect(beasPage.getByTestId('profile-tab')).toBeVisible();
});

test('strangers can’t read a private profile, and a blocked profile can’t be read until it is unblocked', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Dora');
  const dora = await createMember({ profile: { display_name: name, bio: 'Ask me about jazz.' } });
  const address = `/user/${dora.id}`;
  await backend.sql("update profiles set privacy_visibility = 'private' where id = $1", [dora.id]);
  await page.goto(address);
  await expectText(page, 'This profile is private');
  await expectHeading(page, name);
  await expect(page.getByText('Ask me about jazz.')).toHaveCount(0);

  await backend.sql("update profiles set privacy_visibility = 'public' where id = $1", [dora.id]);
  await page.reload();
  await expectText(page, 'Ask me about jazz.');
  await page.getByTestId('public-profile-menu').click();
  await press(page, 'Block');
  await confirm(page, 'Block');
  await confirm(page, 'OK');
  await expectText(page, `You blocked ${name}`);

  const dorasPage = await openBrowser(dora);
  await dorasPage.goto(`/user/${member.id}`);
  await expectText(dorasPage, 'This profile isn’t visible');
  await expect(dorasPage.getByText(/block/i)).toHaveCount(0);

  await page.goto('/settings');
  await page.getByTestId('profile-settings-privacy-row').click();
  const blocked = page.getByTestId('privacy-blocked-users');
  await expect(blocked).toContainText('1');
  await blocked.click();
  await press(page, `Unblock ${name}`);
  await confirm(page, 'Unblock');
  await expectText(page, 'Nobody is blocked');
  await press(page, 'Back');
  await expect(blocked).toContainText('0');
  await page.goto(address);
  await expectText(page, 'Ask me about jazz.');
});

test('a profile that cannot be read offers to try again', async ({ page, member, backend }) => {
  await page.goto('/');
  await untilProfileIsKept(page);
  const bringBack = await takeBackendDown(page, backend);
  await page.goto(`/user/${crypto.randomUUID()}`);
  await expect(page.getByTestId('public-profile-failed')).toBeVisible();
  await bringBack();
  await press(page, 'Try again');
  await expectHeading(page, 'Profile not found');
  expect(member.id).toBeTruthy();
});

test('the editor refuses invalid values, warns of unsaved changes, and lets a member remove the last tribe', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Eva');
  const taken = `eva_${crypto.randomUUID().slice(0, 8)}`;
  await createMember({ profile: { username: taken } });
  const eva = await createMember({
    profile: { display_name: name },
    passport: { followed_tribes: ['tribe-jazz-cats'] },
  });
  const app = await openBrowser(eva);
  await app.goto('/profile');
  await press(app, 'What brings you out?');
  await expect(app.getByRole('textbox', { name: 'Bio (optional)' })).toBeVisible();
  await app.goto('/modal/edit-fan-passport');
  const save = app.getByTestId('edit-passport-save');
  await fill(app, 'Username', taken);
  await expectText(app, 'Already taken');
  await expect(save).toBeDisabled();
  await fill(app, 'Username', `${taken.slice(0, 8)}_new`);
  await expectText(app, 'Available');
  await fill(app, 'Display name', 'Eva Nova');

  await app.getByRole('tab', { name: 'About' }).click();
  await fill(app, 'Website (optional)', 'no address');
  await save.click();
  await expectText(app, 'This is not a web address.');
  await fill(app, 'Website (optional)', 'eva.example');
  await fill(app, 'Home city', 'Portland, ME');
  await app.getByRole('tab', { name: 'Scene' }).click();
  await app.getByRole('checkbox', { name: 'Jazz Cats' }).first().click();

  const bringBack = await takeBackendDown(app, backend);
  await save.click();
  await expect(app.getByRole('alert').first()).toBeVisible();
  await bringBack();
  await expectBriefly(app, 'Profile saved', () => save.click());

  await app.reload();
  await expect(app.getByRole('textbox', { name: 'Display name' })).toHaveValue('Eva Nova');
  await app.getByRole('tab', { name: 'About' }).click();
  await expect(app.getByRole('textbox', { name: 'Home city' })).toHaveValue('Portland, ME');
  const [stored] = await backend.sql<{ followed_tribes: string[]; home_state: string }>(
    'select followed_tribes, home_state from fan_passports where user_id = $1',
    [eva.id],
  );
  expect(stored).toEqual({ followed_tribes: [], home_state: 'ME' });

  await fill(app, 'Bio (optional)', 'Not saved');
  await press(app, 'Back');
  await expect(app.getByRole('dialog')).toBeVisible();
});

test('a photo whose upload fails stays selected for a retry, and isn’t shown as saved', async ({
  page,
  member,
}) => {
  expect(member.id).toBeTruthy();
  await page.goto('/modal/edit-fan-passport');
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('edit-passport-cover').click();
  await press(page, 'Choose from library');
  await (await chooser).setFiles(jpeg('roof.jpg', await takePhoto()));
  const save = page.getByTestId('edit-passport-save');
  const file = '**/storage/v1/object/ugc-quarantine/**';
  await page.route(file, (route) => route.fulfill({ status: 503 }));
  await save.click();
  await expect(page.getByRole('alert').first()).toContainText('cover');
  await expect(page.getByTestId('save-checkmark-flash')).toHaveCount(0);

  await page.unroute(file);
  await save.click();
  await expectText(page, 'Cover photo submitted for review');
  await press(page, 'OK');
  await expect(save).toBeDisabled();
});

test('a long name without spaces is shown whole', async ({ page, member: _, createMember }) => {
  const name = 'MariaFernandaGonzalezDominguez';
  const { id } = await createMember({ profile: { display_name: name } });
  await page.goto(`/user/${id}`);
  const { x, width } = (await page.getByRole('heading', { name }).boundingBox()) ?? { x: 0, width: Infinity };
  expect(x + width).toBeLessThanOrEqual(390);
});
