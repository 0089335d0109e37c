import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import { sampleEmail, SAMPLE_PASSWORD } from '@dev/sample-data/runner/sampleAccounts';
import { sampleId } from '@dev/sample-data/runner/sampleIds';
import { entityId, SAMPLE_PLACES } from '@dev/sample-data/world/sampleWorld';
import { specialEventId } from '@dev/sample-data/world/specialEvents';

import { press } from './support/entry';
import { startEvent } from './support/eventEditor';
import { expect, test } from './support/journey';
import { markers } from './support/map';
import { storeSession } from './support/members';
import { travelToSuperBowl } from './support/superBowl';

// Text that is still fading in would fail the contrast check.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

async function audit(page: Page, screen: string) {
  // axe can't check the map frames, because they are sandboxed.
  const { violations } = await new AxeBuilder({ page })
    .setLegacyMode()
    .options({ iframes: false, resultTypes: ['violations'] })
    .analyze();
  const faults = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html, failureSummary }) => `${id}: ${html} ${failureSummary}`));
  expect.soft(faults, screen).toEqual([]);
}

async function auditOnceShown(page: Page, testId: string | RegExp) {
  await expect(page.getByTestId(testId).first()).toBeVisible();
  await audit(page, String(testId));
}

/** Screens of a member of the sample data, each with the element that shows that its content has loaded. */
const FULL_SCREENS = [
  ['/curated-directory', 'curated-list-card'],
  [`/entity/artist/${entityId('Odessa Gray')}`, 'entity-profile-tabs'],
  [`/organizer-analytics?entityId=${entityId('Night Shift Collective')}`, 'figure-views'],
  ['/create/manage', /^manage-event-/],
  ['/inbox', 'conversation'],
  [`/thread/${sampleId('crew:night-owls')}`, 'message'],
  ['/settings', 'profile-settings-privacy-row'],
  ['/fan-pulse', 'fan-pulse-entry'],
] as const;

for (const scheme of ['dark', 'light']) {
  test.describe(`in the ${scheme} look`, () => {
    test.beforeEach(({ page }) =>
      page.addInitScript((look) => {
        if (window === window.top) localStorage.setItem('oravine.appearance_v1', look);
      }, scheme),
    );

    test('home, its filters, the map and Pulse have no serious fault', async ({ page, member: _ }) => {
      await page.goto('/');
      await auditOnceShown(page, 'home-for-you-rail');
      await page.getByTestId('home-filter-button').click();
      await auditOnceShown(page, 'filter-sheet-apply');
      await page.getByTestId('filter-sheet-apply').click();
      await page.getByTestId('home-view-map').click();
      await expect(markers(page).first()).toBeAttached();
      await audit(page, 'map');
      await page.getByTestId('tab-pulse').click();
      await auditOnceShown(page, /^pulse-ahora-card-/);
    });

    test('an event’s, a place’s and a member’s screens have no serious fault', async ({
      page,
      member: _,
    }) => {
      const festival = `/event/${specialEventId('festival')}`;
      await page.goto(festival);
      await auditOnceShown(page, 'event-metrics');
      await page.getByTestId('event-share').click();
      await auditOnceShown(page, 'share-view-qr');
      await page.goto(`${festival}/schedule`);
      await auditOnceShown(page, 'festival-session');
      await page.goto(`${festival}/comments`);
      await page.getByRole('tab', { name: 'Chat' }).click();
      await expect(page.getByRole('textbox', { name: 'Message the room' })).toBeVisible();
      await audit(page, 'room');
      await page.goto(`/place/${SAMPLE_PLACES[0]?.id}`);
      await auditOnceShown(page, 'venue-live-location');
      await page.getByRole('tab', { name: 'Scene' }).click();
      await auditOnceShown(page, 'entity-venue-fit-calculator');
      await page.goto('/travel-mode');
      await auditOnceShown(page, 'travel-city');
      await page.goto('/profile');
      await expect(page.getByTestId('profile-edit-button')).toBeVisible();
      await audit(page, 'profile');
    });

    test('hubs, lists, chats, settings and a professional’s screens have no serious fault', async ({
      page,
      backend,
    }) => {
      const maya = await backend.signIn({ email: sampleEmail('maya'), password: SAMPLE_PASSWORD });
      await storeSession(page, backend, maya);
      await page.goto('/major-sports/nfl_2026');
      await page.getByRole('tab', { name: 'Schedule' }).click();
      await auditOnceShown(page, /^major-sports-session-/);
      for (const [path, testId] of FULL_SCREENS) {
        await page.goto(path);
        await auditOnceShown(page, testId);
      }
      await travelToSuperBowl(page, backend);
      await page.goto('/super-bowl/watch-parties');
      await auditOnceShown(page, /^super-bowl-list-card-/);
    });
  });
}

test('the screens before home, which are always dark, have no serious fault', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('radio', { name: 'English' })).toBeVisible();
  await audit(page, 'language');
  await press(page, 'Continue');
  await expect(page.getByRole('button', { name: 'Get started' })).toBeVisible();
  await audit(page, 'welcome');
  await page.goto('/magic-link');
  await expect(page.getByRole('textbox', { name: 'Email' })).toBeVisible();
  await audit(page, 'sign-in');
});

test('tabs and choices work by keyboard, and the focus never enters a covered tab', async ({
  page,
  member: _,
}) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Save event' }).first()).toBeVisible();

  await page.goto('/accessibility-settings');
  const light = page.getByTestId('appearance-option-light');
  await light.press('Space');
  await expect(light).toBeChecked();
  await light.press('ArrowRight');
  const dark = page.getByTestId('appearance-option-dark');
  await expect(dark).toBeChecked();
  await expect(dark).toBeFocused();

  await page.goto('/');
  await page.getByTestId('tab-profile').press('Space');
  await page.getByTestId('profile-followers').press('Shift+Tab');
  await expect(page.locator('[aria-hidden=true] :focus')).toHaveCount(0);

  await page.getByTestId('profile-followers').press('Enter');
  await page.getByRole('tab', { name: 'Followers' }).press('ArrowLeft');
  const following = page.getByRole('tab', { name: 'Following', selected: false });
  await expect(following).toBeFocused();
  await following.press('Enter');
  await expect(page.getByTestId('following-list')).toBeVisible();
});

test('the arrow keys reach the days and times of an event, and the tab key changes none', async ({
  page,
  member: _,
}) => {
  await startEvent(page);
  await page.getByTestId('event-canvas-when').click();
  await page.getByTestId(/^day-.*-15$/).press('ArrowDown');
  const weekLater = page.getByTestId(/^day-.*-22$/);
  await expect(weekLater).toBeFocused();
  await weekLater.press('Enter');
  await expect(weekLater).toBeChecked();

  const switchInput = page.getByTestId('event-when-type');
  await switchInput.click();
  await expect(page.getByRole('textbox', { name: 'Starts' })).toBeFocused();
  await page.keyboard.type('16:00');
  await switchInput.click();

  const start = page.getByTestId('event-when-start');
  await start.press('Tab');
  await page.keyboard.press('ArrowDown');
  await expect(start).toHaveText(/5:00pm/);
  for (const wheel of ['Hour', 'Minute', 'AM or PM']) {
    await expect(page.getByRole('radiogroup', { name: wheel }).locator(':focus')).toBeChecked();
    await page.keyboard.press('Tab');
  }
  await expect(page.getByTestId('event-when-clear')).toBeFocused();
  await expect(start).toHaveText(/5:00pm/);
});

test('the focus stays on the button when a form fails, and returns to the pressed row after going back', async ({
  page,
  backend,
}) => {
  await page.goto('/magic-link');
  await page.getByRole('textbox', { name: 'Email' }).fill(sampleEmail('maya'));
  await page.getByRole('textbox', { name: 'Password' }).fill('not-her-password');
  const signIn = page.getByRole('button', { name: 'Sign in', exact: true });
  await signIn.press('Enter');
  await expect(page.getByText('Invalid password.')).toBeVisible();
  await expect(signIn).toBeFocused();

  const maya = await backend.signIn({ email: sampleEmail('maya'), password: SAMPLE_PASSWORD });
  await storeSession(page, backend, maya);
  await page.goto('/settings');
  const privacy = page.getByTestId('profile-settings-privacy-row');
  await privacy.press('Enter');
  await expect(page).toHaveTitle(/^Privacy · /);
  await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).press('Enter');
  await expect(privacy).toBeFocused();
});

test('a held Enter key opens a question, but doesn’t answer it', async ({ page, member: _ }) => {
  await page.goto('/settings');
  await page.getByTestId('profile-sign-out').focus();
  await page.keyboard.down('Enter');
  const answer = page.getByRole('dialog').getByRole('button', { name: 'Sign out' });
  await expect(answer).toBeFocused();
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await expect(answer).toBeFocused();
  await answer.press('Enter');
  await expect(answer).toBeHidden();
});

test('the focus moves on when the focused element disappears', async ({ page, member: _ }) => {
  await page.goto('/');
  const rail = page.getByTestId('home-for-you-rail');
  const dismiss = rail.getByRole('button', { name: /^Not interested/ });
  const dismissed = (await dismiss.first().getAttribute('aria-label')) ?? '';
  await dismiss.first().press('Enter');
  await expect(rail.getByRole('button', { name: dismissed, exact: true })).toBeHidden();
  await expect(rail.locator(':focus')).toHaveCount(1);

  // The search results replace the top of home, so the button that opened the search no longer exists.
  await page.getByTestId('home-v6-scene-search').press('Enter');
  const field = page.getByTestId('home-search-field');
  await expect(field).toBeFocused();
  await field.fill('jazz');
  await field.press('Escape');
  await expect(field).toBeHidden();
  await expect(page.locator('[role=main] :focus')).toHaveCount(1);
});
