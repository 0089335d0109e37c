import { expect, type Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { delay } from '@/core/async/timeout';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';

import { leaveAndReturn } from '../../e2e/support/entry';
import { test } from '../../e2e/support/journey';
import { reportLimit } from '../figures';
import { watchLeftovers } from './leftovers';
import { CARD, returnAs } from './returningMember';

const NEWS = 15;
/** Long enough for the app to finish the requests that a comment causes. */
const AFTERMATH_MS = 35 * SECOND_MS;
/** Shorter than the 25 seconds between two heartbeats of the live connection, so that each one is answered in time. */
const CLOCK_STEP_MS = 10 * SECOND_MS;
const DATA = /\/(rest|auth|functions)\/v1\/(.*)/;

test.afterEach(() => expect(process.exitCode ?? 0, 'a figure missed its target').toBe(0));
test.beforeEach(() => void (process.exitCode = 0));

function watchRequests(page: Page) {
  let requests: string[] = [];
  page.on('request', (request) => {
    const [, service, path] = DATA.exec(request.url()) ?? [];
    if (service) requests.push(`${request.method()} ${service}/${path?.slice(0, 120)}`);
  });
  return async function report(name: string, limit: number, happening: () => Promise<unknown>) {
    requests = [];
    await happening();
    reportLimit(name, requests.length, limit, 'requests');
    if (requests.length > limit) requests.forEach((request) => console.log(`    ${request}`));
  };
}

const addEvent = (backend: BackendKit) => insertEvent(backend, { city_key: 'nyc-new-jersey' });

async function comment(backend: BackendKit, eventId: string, authors = NEWS) {
  const people = await backend.sql<{ id: string }>(
    `select id from profiles where username is not null and privacy_visibility = 'public' order by created_at, id limit $1`,
    [authors],
  );
  for (let count = 0; count < NEWS; count += 1) {
    await backend.sql(
      `insert into content_comments (user_id, content_type, content_id, body) values ($1, 'event', $2, $3)`,
      [people[count % people.length]?.id, eventId, `On my way, No. ${count}`],
    );
    await delay(SECOND_MS);
  }
}

/**
 * Removes the time from the backend's responses. With it, each step of `passTime` would look like a wrong device clock,
 * and the app would check its events again.
 */
const hideBackendTime = (page: Page) =>
  page.route(/\/rest\/v1\//, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, headers: { ...response.headers(), date: '' } });
  });

async function passTime(page: Page, minutes: number) {
  for (let passed = 0; passed < minutes * MINUTE_MS; passed += CLOCK_STEP_MS) {
    await page.clock.fastForward(CLOCK_STEP_MS);
    await delay(200);
  }
}

test('news in the city', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  const report = watchRequests(page);
  await returnAs(page, backend, await createMember());
  await page.getByTestId('tab-pulse').click();
  await page.getByTestId('pulse-screen').waitFor();
  await delay(AFTERMATH_MS);
  // A member's first comment on an event is news for the whole city. So each of these comments reaches the app.
  const makeNews = async () => {
    await comment(backend, await addEvent(backend));
    await delay(AFTERMATH_MS);
  };

  await report(`${NEWS} pieces of news, with Pulse in view`, 39, makeNews);
  await page.getByTestId('tab-home').click();
  await delay(AFTERMATH_MS);
  await report('the same with home in view', 4, makeNews);
});

test('a lively room', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  const report = watchRequests(page);
  const readLeftovers = await watchLeftovers(page);
  const eventId = await addEvent(backend);
  await returnAs(page, backend, await createMember());
  await page.goto(`/event/${eventId}/comments`);
  await page.getByRole('textbox', { name: 'Message the room' }).waitFor();
  await delay(AFTERMATH_MS);

  const { joins } = await readLeftovers();
  await report(`${NEWS} messages in a room, for a reader`, 14, () => comment(backend, eventId, 2));
  await page
    .getByTestId('comment')
    .getByText(`On my way, No. ${NEWS - 1}`, { exact: true })
    .waitFor();
  reportLimit('the same', (await readLeftovers()).joins - joins, 4, 'joined channels');
});

test('a quiet home, and coming back to it', async ({ browser, backend, createMember }) => {
  const page = await browser.newPage();
  const report = watchRequests(page);
  await page.clock.install();
  await hideBackendTime(page);
  await returnAs(page, backend, await createMember());
  await page.getByTestId('tab-pulse').click();
  await page.getByTestId('pulse-screen').waitFor();
  await page.getByTestId('tab-home').click();
  await page.locator(CARD).first().waitFor();
  await delay(AFTERMATH_MS);

  await report('five minutes at home', 20, () => passTime(page, 5));
  await report('a return after ten minutes', 24, async () => {
    await leaveAndReturn(page, () => passTime(page, 10));
    await delay(AFTERMATH_MS);
  });
});
