import { randomUUID } from 'node:crypto';

import { expect, type Locator, type Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

export const newEmail = () => `newcomer-${randomUUID()}@example.com`;
export const newHandle = () => `new_${randomUUID().slice(0, 8)}`;

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
export const textbox = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

export const press = (page: Page, name: string | RegExp) => button(page, name).click();
export const fill = (page: Page, name: string, text: string) => textbox(page, name).fill(text);

export const expectHeading = (page: Page, name: string) =>
  expect(page.getByRole('heading', { name, exact: true })).toBeVisible();
export const expectText = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
export const expectTabs = (page: Page) => expect(page.getByTestId('bottom-nav')).toBeVisible();

/**
 * Uses single clicks, because the app ignores the second half of a double click if the first half has changed the
 * button.
 */
export async function pressQuickly(button: Locator, times: number) {
  for (let press = 0; press < times; press++) await button.click();
}

/** Watches from inside the page, because the text might appear and disappear between two polls. */
export async function expectBriefly(page: Page, text: string, steps: () => Promise<unknown>) {
  const shown = page.evaluate(
    (wanted) =>
      new Promise<void>((resolve) => {
        const look = () => document.body.textContent?.includes(wanted) && resolve();
        new MutationObserver(look).observe(document.body, {
          subtree: true,
          childList: true,
          characterData: true,
        });
        // On a slow page, the text may already be visible.
        look();
      }),
    text,
  );
  await Promise.all([shown, steps()]);
}

export async function signInWithPassword(
  page: Page,
  { email, password }: Pick<Member, 'email' | 'password'>,
) {
  await page.goto('/magic-link');
  await fill(page, 'Email', email);
  await fill(page, 'Password', password);
  await press(page, 'Sign in');
}

export async function openEmailLink(page: Page, backend: BackendKit, email: string) {
  await expectText(page, 'Check your inbox');
  const { link = '' } = await backend.lastMessage(email);
  // Some email providers open a link to check it before the member does. The link must still work afterwards.
  await page.request.get(link);
  await page.goto(link);
  return link;
}

export async function signUpByEmail(page: Page, backend: BackendKit, email = newEmail()) {
  await page.goto('/sign-up');
  await fill(page, 'Email', email);
  await press(page, 'Create account');
  return openEmailLink(page, backend, email);
}

export async function openSettings(page: Page) {
  await page.getByTestId('tab-profile').click();
  await page.getByTestId('profile-settings-button').click();
}

export async function signOut(page: Page) {
  await openSettings(page);
  await press(page, 'Sign out');
  await page.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click();
  await expect(page.getByTestId('bottom-nav')).toBeHidden();
}

/** Switches the account without a page load, which would clear the first member's data from memory. */
export async function switchAccount(page: Page, { email, password }: Pick<Member, 'email' | 'password'>) {
  await signOut(page);
  await press(page, 'Continue with email');
  await fill(page, 'Email', email);
  await fill(page, 'Password', password);
  await press(page, 'Sign in');
  await expectTabs(page);
}

const setVisibility = (page: Page, visibility: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibility);

export async function leaveAndReturn(page: Page, meanwhile?: () => Promise<void>) {
  await setVisibility(page, 'hidden');
  await meanwhile?.();
  await setVisibility(page, 'visible');
}
