import { gzipSync } from 'node:zlib';

import { type Browser, expect, type Locator, type Page } from '@playwright/test';

import { SAMPLE_EVENTS } from '@dev/sample-data/world/sampleWorld';
import { exportBundle } from '@dev/web/bundle';
import { openAppServer } from '@dev/web/serveApp';

import { delay } from '@/core/async/timeout';

import { watchCardDraws } from '../../e2e/support/cardDraws';
import { test } from '../../e2e/support/journey';
import { fillCityWithEvents, scrollThrough, scrollThroughFeed } from '../../e2e/support/longFeed';
import { openChat, openToAll } from '../../e2e/support/messages';
import { median, reportLimit, reportRatio } from '../figures';
import { fillInboxes } from './fullInboxes';
import { watchLeftovers } from './leftovers';
import { CARD, returnAs } from './returningMember';
import { timeArrival, timeLoad, timePress, watchLongestTask } from './timing';

const BARE_APP_DIR = '.local/bare-app';
const RUNS = 5;
/** Load times vary more than the times of presses. The median of five loads differed by a tenth between two runs. */
const COLD_LOADS = 21;
const NETWORK_DELAY_MS = 500;
/** Long enough for the realtime socket to close. It closes 50 seconds after the app has left its last channel. */
const REST_SECONDS = 70;

test.afterEach(() => expect(process.exitCode ?? 0, 'a figure missed its target').toBe(0));
test.beforeEach(async ({ browser }) => {
  process.exitCode = 0;
  // Close the pages of earlier measurements, because they would keep running beside the next one.
  await Promise.all(browser.contexts().map((context) => context.close()));
});

async function loadCold(browser: Browser, url: string, selector: string, returning?: Page) {
  const page = await browser.newPage({ storageState: await returning?.context().storageState() });
  const requests: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/rest/v1/'))
      requests.push(`${request.method()} ${request.url()} ${request.postData() ?? ''}`);
  });

  const ms = await timeLoad(page, url, selector);
  const scripts = await page.evaluate(
    (shownAt) =>
      performance
        .getEntriesByType('resource')
        .filter(({ name, startTime }) => name.endsWith('.js') && startTime < shownAt)
        .map(({ name }) => name),
    ms,
  );
  const sizes = await Promise.all(
    scripts.map(async (script) => gzipSync(await (await fetch(script)).arrayBuffer()).length),
  );
  await page.waitForLoadState('networkidle');
  await page.close();
  return { ms, kB: sizes.reduce((sum, size) => sum + size, 0) / 1000, requests };
}

async function repeat<T>(measure: () => Promise<T>, runs = RUNS): Promise<T[]> {
  const results: T[] = [];
  while (results.length < runs) results.push(await measure());
  return results;
}

test('cold load', async ({ browser, backend, createMember }) => {
  await exportBundle('web', BARE_APP_DIR, { ORAVINE_ROUTES: './bench/browser/bare-routes' });
  const bareApp = await openAppServer(0);
  bareApp.serve(BARE_APP_DIR, {});
  const returning = await browser.newPage();
  await returnAs(returning, backend, await createMember());
  // Simulate a last visit that was so long ago that all cached answers have expired.
  await returning.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (key.includes('cache')) localStorage.removeItem(key);
  });
  await returning.goto('about:blank');

  const runs = await repeat(
    async () => ({
      bare: await loadCold(browser, bareApp.url, '[data-testid="first-text"]'),
      app: await loadCold(browser, '/', CARD, returning),
    }),
    COLD_LOADS,
  );
  await bareApp.stop();

  const typical = (side: 'bare' | 'app', figure: 'ms' | 'kB') => median(runs.map((run) => run[side][figure]));
  reportRatio(
    'cold load to the first card, against a bare app’s first text',
    typical('app', 'ms'),
    typical('bare', 'ms'),
    3,
  );
  reportRatio('script loaded by then, gzipped', typical('app', 'kB'), typical('bare', 'kB'), 3.3, 'kB');

  const requests = runs[0]?.app.requests ?? [];
  const repeated = requests.filter((request, index) => requests.indexOf(request) !== index);
  reportLimit(`repeated among ${requests.length} backend requests`, repeated.length, 0, 'requests');
  repeated.forEach((request) => console.log(`    ${request}`));

  const eventIdsIn = (request: string) => SAMPLE_EVENTS.filter(({ id }) => request.includes(id));
  const forOneCard = requests.filter((request) => eventIdsIn(request).length === 1);
  reportLimit('of them, about a single event', forOneCard.length, 0, 'requests');
  forOneCard.forEach((request) => console.log(`    ${request}`));
});

test('presses on a slow network', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  await returnAs(page, backend, await createMember());
  const eventId = SAMPLE_EVENTS.find(({ artist, index }) => artist && index > 12)?.id;
  await page.goto(`/event/${eventId}`);
  await page.waitForLoadState('networkidle');
  await page.route('**/rest/v1/**', (route) => delay(NETWORK_DELAY_MS).then(() => route.continue()));

  const measure = async (name: string, press: () => Promise<number>) => {
    const times = await repeat(async () => {
      const ms = await press();
      await delay(NETWORK_DELAY_MS * 8);
      return ms;
    }, 3);
    reportLimit(`press to visible change: ${name}`, median(times), 100);
  };
  const save = page.getByTestId('event-save');
  const follow = page.locator('[data-testid^="event-artist-follow"]').first();
  const intents = ['going', 'maybe', 'going'];

  await measure('save', () => timePress(save, save));
  await measure('RSVP', () =>
    timePress(page.getByTestId(`event-rsvp-${intents.pop()}`), '[data-testid="event-metrics"]'),
  );
  await measure('follow', () => timePress(follow, follow));

  await page.getByTestId('event-open-room').click();
  await measure('comment', async () => {
    await page.getByRole('textbox').fill('On my way');
    return timePress(page.getByRole('button', { name: 'Send', exact: true }), '[data-testid="comment"]');
  });
});

test('switching tabs', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  await returnAs(page, backend, await createMember());
  const switches = await repeat(async () => {
    await page.getByTestId('tab-profile').click();
    await delay(500);
    return timePress(page.getByTestId('tab-home'), CARD);
  });
  reportLimit('switching to a visited tab', median(switches), 200);
});

test('opening and closing 30 events', async ({ browser, backend, createMember }) => {
  test.slow();
  const page = await browser.newPage();
  const readLeftovers = await watchLeftovers(page);
  await returnAs(page, backend, await createMember());
  const devTools = await page.context().newCDPSession(page);
  const rows = page.getByTestId('home-events-feed').getByRole('article');
  // Contains no hospitality listings, which the feed also shows. They have a different page.
  const unopened = new Set(SAMPLE_EVENTS.map(({ title }) => title));
  async function findUnopenedCard(): Promise<Locator> {
    // When the list becomes visible, and after each scroll, it decides which rows to mount. So wait a moment.
    await delay(1000);
    const titles = await rows.evaluateAll((all) => all.map(({ ariaLabel }) => ariaLabel ?? ''));
    const title = titles.find((candidate) => unopened.has(candidate));
    if (!title) return rows.last().scrollIntoViewIfNeeded().then(findUnopenedCard);
    unopened.delete(title);
    return page.getByRole('article', { name: title, exact: true }).getByRole('button').first();
  }
  // An event's page opens no realtime channel, so also visit the event's room.
  async function visitNextEvent() {
    const ms = await timePress(await findUnopenedCard(), '[data-testid="event-detail"]');
    await page.getByTestId('event-open-room').click();
    await page.waitForURL('**/comments*');
    await delay(500);
    await page.goBack();
    await page.getByTestId('event-open-room').waitFor();
    await page.goBack();
    return ms;
  }
  async function measureAtRest() {
    // Scroll to the top, so that the same rows are mounted at both measurements.
    await page.getByTestId('home-events-feed').evaluate((list) => void (list.scrollTop = 0));
    // Use the lowest number of timers, because each heartbeat adds some until its request has ended.
    const samples = await repeat(() => delay(1000).then(readLeftovers), REST_SECONDS);
    const timers = Math.min(...samples.map((sample) => sample.timers));
    await devTools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await devTools.send('Runtime.getHeapUsage');
    return { heapMB: usedSize / 1e6, ...(await readLeftovers()), timers };
  }

  const atHome = await readLeftovers();
  await visitNextEvent();
  const first = await measureAtRest();
  reportLimit('opening an event from its card', median(await repeat(visitNextEvent, 29)), 400);
  const last = await measureAtRest();

  reportRatio('heap after 30 events, against after the first', last.heapMB, first.heapMB, 1.3, 'MB');
  expect(last.joins, 'the rooms joined channels').toBeGreaterThan(first.joins);
  reportLimit(`channels left of ${last.joins} joined`, last.channels, atHome.channels, 'open');
  reportLimit('timers after 30 events, against after the first', last.timers, first.timers, 'live');
});

test('a long feed', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  const { takeDraws, settle } = await watchCardDraws(page);
  await returnAs(page, backend, await createMember(await fillCityWithEvents(backend)));

  const card = page.getByTestId('home-events-feed').getByRole('article').first();
  await card.scrollIntoViewIfNeeded();
  await settle();
  await card.getByRole('button', { name: 'Save event' }).click();
  await delay(2000);
  const drawn = await takeDraws();
  expect(drawn).toContain(await card.getAttribute('aria-label'));
  reportLimit('drawn again when one event is saved', drawn.length, 1, 'card');

  const { usuallyMounted } = await scrollThroughFeed(page);
  reportLimit('mounted while scrolling through five pages of events', usuallyMounted, 69, 'rows');
});

test('long lists of messages and notifications', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  const member = await createMember();
  const chat = await openChat(member, await createMember(openToAll('Omar')));
  await fillInboxes(backend, member, chat);
  await returnAs(page, backend, member);

  const measure = async (name: string, path: string, list: string, row: string, count: number) => {
    await page.goto(path);
    await page.getByTestId(list).locator(row).first().waitFor();
    const { passed, usuallyMounted } = await scrollThrough(page.getByTestId(list), { row, count });
    expect(passed, `rows passed in ${name}`).toBeGreaterThanOrEqual(count);
    reportLimit(`mounted while scrolling through ${name}`, usuallyMounted, 100, 'rows');
  };
  await measure(
    'a thread of 1,000 messages',
    `/thread/${chat}`,
    'message-list',
    '[data-testid="message"]',
    1000,
  );
  await measure('an inbox of 200 conversations', '/inbox', 'inbox-rows', '[data-testid="conversation"]', 50);
  await measure(
    'a full list of notifications',
    '/notifications',
    'notification-list-section-list',
    '[data-testid^="notification-card-main"]',
    100,
  );
});

test('a sent message', async ({ browser, backend, createMember }) => {
  const [anna, ben] = [await createMember(openToAll('Anna')), await createMember(openToAll('Ben'))];
  const chat = await openChat(anna, ben);
  const [annas, bens] = [await browser.newPage(), await browser.newPage()];
  for (const [page, member] of [
    [annas, anna],
    [bens, ben],
  ] as const) {
    await returnAs(page, backend, member);
    await page.goto(`/thread/${chat}`);
    await page.getByTestId('message-input').waitFor();
    await page.waitForLoadState('networkidle');
  }

  let count = 0;
  const times = await repeat(async () => {
    const text = `Message ${(count += 1)}`;
    await annas.getByTestId('message-input').fill(text);
    const arrival = timeArrival(bens, text);
    const sentAt = Date.now();
    const shown = await timePress(
      annas.getByRole('button', { name: 'Send message' }),
      '[data-testid="message"]',
    );
    return { shown, arrived: (await arrival) - sentAt };
  });
  reportLimit('press to visible change: a message', median(times.map(({ shown }) => shown)), 100);
  reportLimit('until it shows in another browser', median(times.map(({ arrived }) => arrived)), 1000);
});

test('typing in search', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  await returnAs(page, backend, await createMember());
  await page.getByTestId('home-search-toggle').click();
  const field = page.getByTestId('home-search-field');
  await field.waitFor();
  await delay(2000);

  const readLongestTask = await watchLongestTask(page);
  for (const query of ['salsa tonight in miami', 'rooftop party this weekend']) {
    await field.fill('');
    await field.pressSequentially(query, { delay: 80 });
    await page.getByTestId('search-results').waitFor();
    await delay(2000);
  }
  reportLimit('longest that typing in search blocks the page', await readLongestTask(), 100);
});
