import type { Page, Route } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectHeading, expectTabs, expectText, press, signInWithPassword, signOut } from './support/entry';
import { createGate } from './support/gate';
import { expect, takeBackendDown, test, untilProfileIsKept } from './support/journey';
import { livingIn, storeSession } from './support/members';

const EVENT_READS = /\/rest\/v1\/(watch_events|public_event_cards|rpc\/get_(hospitality_)?events_for_city)/;
const RSVP_REQUESTS = '**/rest/v1/event_rsvps*';
const MALFORMED_ROWS = [
  {},
  { id: 5, event_id: null, title: {}, starts_at: 'soon', source_payload: 3, subject_type: [] },
];

const OUTAGES: Record<string, (route: Route) => unknown> = {
  'is down': (route) => route.abort('connectionrefused'),
  'never answers': () => undefined,
  'answers 500': (route) => route.fulfill({ status: 500, json: { message: 'internal error' } }),
  'answers with a web page': (route) =>
    route.fulfill({ contentType: 'text/html', body: '<h1>Hotel Wi-Fi</h1>' }),
};

const firstCard = (page: Page) => page.getByTestId('home-events-feed').getByRole('article').first();
const readStorage = (page: Page) => page.evaluate(() => Object.entries(localStorage));

const expectOneGuest = (backend: BackendKit, eventId: string) =>
  expect
    .poll(() => backend.sql('select status from event_rsvps where event_id = $1', [eventId]))
    .toEqual([{ status: 'going' }]);

async function browseAndAnswer(page: Page, backend: BackendKit) {
  const eventId = await insertEvent(backend);
  await page.goto('/');
  await expect(firstCard(page)).toBeVisible();
  await page.goto(`/event/${eventId}`);
  await page.getByTestId('event-rsvp-going').click();
  await expectOneGuest(backend, eventId);
  await expectHeading(page, 'You’re going');
}

function expireStoredSession(page: Page, changes: object = {}) {
  return page.evaluate((changed) => {
    for (const [key, value] of Object.entries<string>(localStorage)) {
      if (!key.includes('auth-token')) continue;
      localStorage.setItem(
        key,
        JSON.stringify({ ...JSON.parse(value), expires_at: 1, access_token: 'expired', ...changed }),
      );
    }
  }, changes);
}

for (const [outage, answer] of Object.entries(OUTAGES)) {
  test(`when the backend ${outage}, home and an event say so, and a retry works`, async ({
    page,
    member,
    backend,
    openBrowser,
  }) => {
    const eventPage = await openBrowser(member);
    const eventId = await insertEvent(backend);
    let isOut = true;
    for (const each of [page, eventPage]) {
      await each.route(EVENT_READS, (route) => (isOut ? answer(route) : route.fallback()));
    }
    await Promise.all([page.goto('/'), eventPage.goto(`/event/${eventId}`)]);
    await expect(page.getByTestId('home-events-error-state')).toBeVisible();
    await expectHeading(eventPage, 'Event unavailable');

    isOut = false;
    await page.getByTestId('home-events-error-retry').click();
    await expect(firstCard(page)).toBeVisible();
    await press(eventPage, 'Try again');
    await expectHeading(eventPage, 'Rooftop Salsa');
  });
}

test('malformed rows are skipped, and the valid ones shown', async ({ page, member: _, backend }) => {
  const lists =
    /\/rest\/v1\/(rpc\/get_(hospitality_)?events_for_city|event_(entities|saves)|(user|entity)_follows)/;
  await page.route(lists, async (route) => {
    const response = await route.fetch();
    const rows: unknown = await response.json();
    if (!Array.isArray(rows)) return route.fulfill({ response });
    // Use the feed's own city, because a row from another city would rightly make the app reject the whole feed.
    const malformed = MALFORMED_ROWS.map((row) => ({ ...row, city_key: rows[0]?.city_key }));
    return route.fulfill({ response, json: [...malformed, ...rows] });
  });

  await browseAndAnswer(page, backend);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

const FAILED_WRITES: Record<string, (route: Route) => unknown> = {
  'is answered with 500': (route) => route.fulfill({ status: 500, json: { message: 'internal error' } }),
  'is never answered': () => undefined,
  'meets an expired token': (route) =>
    route.fulfill({ status: 401, json: { code: 'PGRST303', message: 'JWT expired' } }),
};

for (const [failure, answer] of Object.entries(FAILED_WRITES)) {
  test(`an RSVP that ${failure} can be retried, and counts once`, async ({ page, member: _, backend }) => {
    const eventId = await insertEvent(backend);
    let isFailing = true;
    await page.route(RSVP_REQUESTS, (route) =>
      isFailing && route.request().method() === 'POST' ? answer(route) : route.fallback(),
    );
    await page.goto(`/event/${eventId}`);
    await page.getByTestId('event-rsvp-going').click();
    // A lost connection is shown on the page, and a refusal by the server in a dialog.
    const dialog = page.getByRole('dialog').filter({ hasText: 'Couldn’t save your RSVP' });
    const notice = page.getByTestId('event-rsvp-failed').or(dialog);
    await expect(notice).toBeVisible();

    isFailing = false;
    const isDialog = await dialog.isVisible();
    await notice.getByRole('button').last().click();
    if (isDialog) await page.getByTestId('event-rsvp-going').click();
    await expectOneGuest(backend, eventId);
    await expect(notice).toBeHidden();
    await expect(page.getByTestId('event-metrics')).toContainText('Going 1');
  });
}

test('an RSVP that is stored but loses its reply is shown as stored', async ({
  page,
  member: _,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  await page.route(RSVP_REQUESTS, (route) =>
    route.request().method() === 'POST' ? route.fetch().then(() => route.abort()) : route.fallback(),
  );
  await page.goto(`/event/${eventId}`);
  await page.getByTestId('event-rsvp-going').click();
  await expect(page.getByTestId('event-metrics')).toContainText('Going 1');
  await expect(page.getByTestId('event-rsvp-failed')).toBeHidden();
  await expectOneGuest(backend, eventId);
  await expect(page.getByTestId('event-rsvp-going')).not.toHaveAttribute('aria-busy', 'true');

  // Now three answers get lost: the answer to the change, and both answers to the check whether the change was stored.
  await page.unroute(RSVP_REQUESTS);
  await page.route(RSVP_REQUESTS, (route) => route.fetch().then(() => route.abort()), { times: 3 });
  await page.getByTestId('event-rsvp-cancel').click();
  await expectText(page, 'Are you going?');
  await expect(page.getByTestId('event-metrics')).toContainText('Going 0');
  await expect(page.getByTestId('event-rsvp-failed')).toBeHidden();
});

test('an expired token is renewed without the member noticing', async ({ page, member: _, backend }) => {
  await expireStoredSession(page);
  await browseAndAnswer(page, backend);
});

test('a member whose session is still being renewed is not asked to sign in', async ({
  page,
  member,
  backend,
}) => {
  await page.goto('/');
  await expectTabs(page);
  await untilProfileIsKept(page);
  await storeSession(page, backend, member);
  await expireStoredSession(page);
  const { promise: held, resolve: release } = createGate();
  await page.route('**/auth/v1/token*', (route) => held.then(() => route.continue()));
  await page.goto('/inbox');
  await expect(page.getByTestId('inbox').getByRole('progressbar')).toBeVisible();
  await expect(page.getByText('Sign in to view messages')).toBeHidden();
  release();
  await expectText(page, 'Requests');
});

test('a session that cannot be renewed asks for a sign-in before an RSVP', async ({
  page,
  member,
  backend,
}) => {
  await expireStoredSession(page, { refresh_token: 'revoked' });
  await page.goto(`/event/${await insertEvent(backend)}`);
  await page.getByTestId('event-bar-going').click();
  await expect(page).toHaveURL(/action-prompt/);
  await signInWithPassword(page, member);
  await expectHeading(page, 'Rooftop Salsa');
});

test('corrupt data on the device stops neither browsing nor an RSVP', async ({
  page,
  member: _,
  backend,
}) => {
  await browseAndAnswer(page, backend);

  for (const damage of ['{"cut off', 'null', '[null,7]']) {
    const keys = (await readStorage(page)).map(([key]) => key).filter((key) => !key.includes('auth-token'));
    await page.route('/blank', (route) => route.fulfill({ contentType: 'text/html', body: '' }), {
      times: 1,
    });
    await page.goto('/blank');
    await page.evaluate((all) => all.keys.forEach((key) => localStorage.setItem(key, all.damage)), {
      keys,
      damage,
    });
    await browseAndAnswer(page, backend);
  }
});

test('full device storage stops neither browsing nor an RSVP', async ({ page, member: _, backend }) => {
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
  });
  await browseAndAnswer(page, backend);
});

/** Settings, closed tips and unsent error reports. They stay on the device for the member's next sign-in. */
const KEPT_ON_PURPOSE = /contextual_tip|discovery_preferences|card-preferences|error_log_queue/;

test('signing out leaves only the member’s data that is kept on purpose, and nothing logs a token', async ({
  page,
  createMember,
  backend,
}) => {
  const logged: Promise<unknown>[] = [];
  page.on('console', (line) =>
    logged.push(...line.args().map((value) => value.jsonValue().catch(() => line.text()))),
  );
  const member = await createMember({
    profile: { display_name: 'Avery Traceable' },
    ...livingIn('Toronto'),
  });
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: 25.78, longitude: -80.19 });
  await signInWithPassword(page, member);
  await page.getByTestId('arrival-explore').click();
  await browseAndAnswer(page, backend);
  await page.goto('/');
  await expect(firstCard(page)).toBeVisible();
  await page.getByTestId('tab-profile').click();
  await expectText(page, 'Avery Traceable');
  const [, refreshToken] = /"refresh_token":"([\w-]+)"/.exec((await readStorage(page)).join()) ?? [];
  expect(refreshToken).toBeDefined();

  const restore = await takeBackendDown(page, backend);
  await signOut(page);
  await restore();

  const traces = new RegExp(`${member.id}|${member.email}|Traceable|auth-token`);
  const findTraces = async () =>
    (await readStorage(page))
      .filter((entry) => traces.test(entry.join(' ')) && !KEPT_ON_PURPOSE.test(entry[0]))
      .map(([key]) => key);
  await expect.poll(findTraces).toEqual([]);

  const reports = await backend.sql('select * from client_error_logs where user_id = $1', [member.id]);
  const written = JSON.stringify([await Promise.all(logged), reports, await readStorage(page)]);
  expect(logged.length).toBeGreaterThan(0);
  expect(written).not.toMatch(new RegExp(`eyJ[\\w-]+\\.[\\w-]+\\.|${refreshToken}|${member.password}`));
});
