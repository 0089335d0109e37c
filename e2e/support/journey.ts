import { test as base, type BrowserContext, expect, type Page, type Route } from '@playwright/test';

import { type BackendKit, createBackendKit, type Member } from '@dev/backend/testing/backendKit';
import { hideBackendClock } from '@dev/testing/hideBackendClock';

import { createFaultWatch, type FaultWatch } from './faultWatch';
import { createOnboardedMember, type MemberTraits, storeSession } from './members';
import { keepClicksOnTarget } from './steadyClicks';

interface Fixtures {
  faults: FaultWatch;
  /** A new member who has finished onboarding. `page` is signed in as this member, but hasn't opened the app yet. */
  member: Member;
  createMember: (traits?: MemberTraits) => Promise<Member>;
  /** Opens a page in a separate browser. If a member is given, the page is signed in as that member. */
  openBrowser: (member?: Member) => Promise<Page>;
}

export const test = base.extend<Fixtures, { backend: BackendKit }>({
  backend: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, provide) => {
      const address = JSON.parse(process.env.ORAVINE_E2E_BACKEND ?? '');
      const backend = createBackendKit(() => address);
      await provide(backend);
      await backend.close();
    },
    { scope: 'worker' },
  ],

  async context({ context }, provide) {
    await keepClicksOnTarget(context);
    await context.addInitScript(hideBackendClock);
    await provide(context);
  },

  faults: [
    async ({ context }, provide) => {
      const faults = createFaultWatch();
      await faults.watch(context);
      await provide(faults);
      expect(faults.list(), 'faults met along the journey').toEqual([]);
    },
    { auto: true },
  ],

  createMember: ({ backend }, provide) => provide((traits) => createOnboardedMember(backend, traits)),

  async member({ backend, createMember, page }, provide) {
    const member = await createMember();
    await storeSession(page, backend, member);
    await provide(member);
  },

  async openBrowser({ backend, browser, faults }, provide) {
    const contexts: BrowserContext[] = [];
    await provide(async (member) => {
      const context = await browser.newContext();
      contexts.push(context);
      await keepClicksOnTarget(context);
      await context.addInitScript(hideBackendClock);
      await faults.watch(context);
      const page = await context.newPage();
      if (member) await storeSession(page, backend, member);
      return page;
    });
    await Promise.all(contexts.map((context) => context.close()));
  },
});

/**
 * Waits until the profile is stored on the device, which can be after the tabs have opened. Call this before taking the
 * backend down. Without the backend, the tabs open only if the profile is stored.
 */
export const untilProfileIsKept = (page: Page) =>
  page.waitForFunction(() => localStorage.getItem('@lumaroo/profile_local_v1'));

/** The app's own files still load. The returned function restores the connection. */
export async function takeBackendDown(page: Page, backend: BackendKit) {
  const everything = `${backend.address.url}/**`;
  await page.context().route(everything, (route) => route.abort('connectionrefused'));
  return () => page.context().unroute(everything);
}

/** The server handles the request, but the app never gets the answer. */
export const loseResponse = (route: Route) => route.fetch().then(() => route.abort('connectionreset'));

/**
 * Disables the live feeds. Call this before the page is opened. Live feeds reload data whenever they connect. That
 * could remove a "Try again" button or an outdated row before a test can press it.
 */
export const cutLiveFeeds = (page: Page) => page.routeWebSocket(/realtime/, (socket) => socket.close());

/** Applies to all later page loads. Use the settings' `EXPO_PUBLIC_` names. */
export async function overrideSettings(page: Page, overrides: Record<string, string>) {
  await page.addInitScript((chosen) => {
    let settings = chosen;
    Object.defineProperty(globalThis, '__ORAVINE_SETTINGS__', {
      get: () => settings,
      set(served: Record<string, string>) {
        settings = { ...served, ...chosen };
      },
    });
  }, overrides);
}

export { expect };
