import { expect, type Locator, type Page } from '@playwright/test';

const TICK_MS = 1000;

/**
 * Stops the page's timers while `steps` run, so that no timer can fire in between. Install the page's clock before the
 * app loads.
 */
export async function withClockStopped(page: Page, steps: () => Promise<void>) {
  // A running clock can be paused only at a later time, and the jump there would fire timers. A clock with a fixed time
  // can be paused immediately.
  const now = new Date();
  await page.clock.setFixedTime(now);
  await page.clock.pauseAt(now);
  await page.clock.setSystemTime(now);
  await steps();
  await page.clock.resume();
}

/** Advances a stopped clock until the element is visible, but never faster than real time. */
export async function tickUntilVisible(page: Page, element: Locator) {
  const tick = async () => {
    await page.clock.fastForward(TICK_MS);
    return element.isVisible();
  };
  await expect.poll(tick, { intervals: [TICK_MS], timeout: 45_000 }).toBe(true);
}
