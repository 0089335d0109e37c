import { openReviewServer } from '@dev/backend/review/reviewServer';
import { createBackendKit } from '@dev/backend/testing/backendKit';
import { spawnBackend } from '@dev/backend/testing/spawnBackend';
import { localSettings } from '@dev/localSettings';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { button, expectText, fill } from './support/entry';
import { chooseEvening, chooseVenue, confirm, startEvent } from './support/eventEditor';
import { expect, overrideSettings, test as journey } from './support/journey';
import { markers, openMapTab } from './support/map';
import { livingIn } from './support/members';

/** Uses its own backend without sample data, like the first members of a new hosted project. */
const test = journey.extend({
  backend: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, provide) => {
      const { stop, ...address } = await spawnBackend({
        appOrigins: [process.env.ORAVINE_E2E_APP_URL ?? ''],
      });
      const backend = createBackendKit(() => address);
      await provide(backend);
      await backend.close();
      await stop();
    },
    { scope: 'worker', timeout: 120_000 },
  ],
});

test('the first concert is published at a hall, whose address everyone sees after staff have listed it', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  test.setTimeout(300_000);
  const [hostsPage, staffPage, strangersPage, neighboursPage] = [
    await openBrowser(await createMember(livingIn('Miami'))),
    await openBrowser(),
    await openBrowser(await createMember(livingIn('Miami'))),
    await openBrowser(await createMember(livingIn('Houston'))),
  ];
  for (const page of [hostsPage, strangersPage, neighboursPage])
    await overrideSettings(page, localSettings(backend.address));

  await strangersPage.goto('/');
  await expect(strangersPage.getByTestId('home-events-empty-state')).toContainText('No events in Miami yet');
  await button(strangersPage, 'See other cities').click();
  await expect(strangersPage.getByTestId('globe-status')).toContainText('No city has events yet.');

  await startEvent(hostsPage);
  await fill(hostsPage, 'Event name', 'Cello by Candlelight');
  await chooseEvening(hostsPage);
  await chooseVenue(hostsPage, 'Miami Town', 'Miami Town Hall');
  await confirm(hostsPage);
  await expect(hostsPage.getByTestId('create-success-screen')).toBeVisible();

  const review = await openReviewServer(backend.address);
  await staffPage.goto(review.url);
  await button(staffPage, 'Approve and list the venue').click();
  await expectText(staffPage, 'Nothing waits for a decision.');
  await review.stop();

  const [event] = await backend.sql<{ id: string }>(
    `update watch_events set starts_at = now() + interval '3 hours', ends_at = null returning id`,
  );
  await strangersPage.goto(`/event/${event?.id}`);
  await expectText(strangersPage, /Miami Town Hall/);
  await expect(strangersPage.getByTestId('event-directions-button')).toBeVisible();

  // The position of a venue that was typed by hand is unknown. So its pin is in the middle of the city.
  await insertEvent(backend, { title: 'Open Mic', city_key: 'houston', venue_name: 'Vogel’s Cellar' });
  for (const [page, count] of [
    [strangersPage, 1],
    [neighboursPage, 0],
  ] as const) {
    await openMapTab(page);
    await markers(page).first().click();
    await expect(page.getByTestId('map-event-pin-detail-sheet')).toBeVisible();
    await expect(page.getByTestId('map-event-pin-directions')).toHaveCount(count);
  }
});
