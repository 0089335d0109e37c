import { expect, type Locator, type Page } from '@playwright/test';

const TICK_MS = 1000;

/** Holds the page's timers, so that none can overtake the steps. Install the page's clock before the app loads. */
export async function withClockStopped(page: Page, steps: () => Promise<void>) {
  // A running clock can only be paused ahead of itself, and the leap there would fire timers. A fixed one needs none.
  const now = new Date();
  await page.clock.setFixedTime(now);
  await page.clock.pauseAt(now);
  await page.clock.setSystemTime(now);
  await steps();
  await page.clock.resume();
}

/** Moves a stopped clock on, never faster than real time, and no further than it takes for the element to show. */
export async function tickUntilVisible(page: Page, element: Locator) {
  const tick = async () => {
    await page.clock.fastForward(TICK_MS);
    return element.isVisible();
  };
  await expect.poll(tick, { intervals: [TICK_MS], timeout: 45_000 }).toBe(true);
}
