/*
 * Measures in the page itself how long loads, presses and arrivals take, so that the delay of
 * Playwright's own calls isn't counted. Most of the functions check the page once per frame until
 * the awaited change shows. `timeLoad` and `timePress` leave their promise in the global
 * `pendingTiming`, start the action, and then collect the result.
 */
import type { Locator, Page } from '@playwright/test';

declare global {
  var pendingTiming: Promise<number>;
  var longestTask: number;
}

export async function timeLoad(page: Page, url: string, selector: string): Promise<number> {
  // The script runs in the new document before the app's own code. There `performance.now()`
  // counts from the start of the navigation, so its value is the load time.
  await page.addInitScript((wanted) => {
    globalThis.pendingTiming = new Promise((resolve) => {
      const look = () =>
        document.querySelector(wanted) ? resolve(performance.now()) : requestAnimationFrame(look);
      look();
    });
  }, selector);
  await page.goto(url, { waitUntil: 'commit' });
  await page.locator(selector).first().waitFor();
  return page.evaluate(() => pendingTiming);
}

/** The milliseconds from the release of a press to the first frame in which a text or label of `watched` is different. */
export async function timePress(control: Locator, watched: Locator | string): Promise<number> {
  const page = control.page();
  await control.scrollIntoViewIfNeeded();
  const target = typeof watched === 'string' ? watched : await watched.elementHandle();

  await page.evaluate((subject) => {
    const read = () => {
      const elements = typeof subject === 'string' ? [...document.querySelectorAll(subject)] : [subject];
      const shown = elements.filter(
        (element) => element?.checkVisibility() && !element.closest('[aria-hidden="true"]'),
      );
      return shown.map((element) => `${element?.ariaLabel}:${element?.textContent}`).join();
    };
    globalThis.pendingTiming = new Promise((resolve) => {
      const watch = ({ timeStamp }: Event) => {
        // Capturing on the window reads the old text before handlers further down can change it.
        // The event's `timeStamp` has the same origin as `performance.now()`, so the two can be
        // subtracted.
        const before = read();
        const look = () =>
          read() === before ? requestAnimationFrame(look) : resolve(performance.now() - timeStamp);
        requestAnimationFrame(look);
      };
      addEventListener('pointerup', watch, { once: true, capture: true });
    });
  }, target);
  await control.click();
  return page.evaluate(() => pendingTiming);
}

/**
 * Resolves to a wall-clock time and not to a duration, so the caller can subtract a `Date.now()`
 * taken elsewhere, such as when a message was sent.
 */
export function timeArrival(page: Page, text: string): Promise<number> {
  return page.evaluate(
    (wanted) =>
      new Promise<number>((resolve) => {
        const look = () =>
          document.body.innerText.includes(wanted) ? resolve(Date.now()) : requestAnimationFrame(look);
        look();
      }),
    text,
  );
}

/**
 * Tasks count from this call on. The browser reports only tasks of more than 50 ms, so 0 means
 * that none was that long.
 */
export async function watchLongestTask(page: Page) {
  await page.evaluate(() => {
    globalThis.longestTask = 0;
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) globalThis.longestTask = Math.max(longestTask, duration);
    }).observe({ type: 'longtask' });
  });
  return () => page.evaluate(() => longestTask);
}
