import type { Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { jpeg } from './support/composer';
import { button, expectHeading, expectText, fill, press, textbox } from './support/entry';
import { chooseEvening, chooseVenue, confirm, startEvent } from './support/eventEditor';
import { createGate } from './support/gate';
import { expect, loseResponse, test } from './support/journey';
import { WITH_FAKE_DEVICES } from './support/liveMedia';

test.use(WITH_FAKE_DEVICES);

const readEvents = async ({ client }: Member, author: Member) =>
  (
    await client
      .from('watch_events')
      .select('visibility')
      .eq('created_by', author.id)
      .is('deleted_at', null)
      .throwOnError()
  ).data;

/** Events of promoters are public without a review. */
const PROMOTER = { profile: { role: 'promoter' } };

test('an event that is made private while its new cover is uploading stays private, and its room shows the cover', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  test.setTimeout(120_000);
  const [ana, ben] = [await createMember(PROMOTER), await createMember()];
  const id = await insertEvent(backend, { created_by: ana.id, ends_at: hoursFromNow(27) });
  const [page, other] = [await openBrowser(ana), await openBrowser(ana)];
  expect(await readEvents(ben, ana)).toHaveLength(1);

  await page.goto(`/create/edit/${id}`);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  const [sent, gate] = [createGate(), createGate()];
  await page.route('**/storage/v1/object/ugc-quarantine/**', async (route) => {
    sent.resolve();
    await gate.promise;
    await route.continue();
  });
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('event-canvas-cover').click();
  await page.getByTestId('event-cover-library').click();
  await (await chooser).setFiles(jpeg('roof.jpg', await takePhoto()));
  await page.getByTestId('cover-crop-confirm').click();
  await confirm(page);
  await sent.promise;
  await other.goto(`/create/settings/${id}`);
  await other.getByTestId('setting-radio-private').click();
  await expect.poll(() => readEvents(ben, ana)).toEqual([]);

  gate.resolve();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  expect(await readEvents(ana, ana)).toEqual([{ visibility: 'private' }]);
  expect(await readEvents(ben, ana)).toEqual([]);

  await backend.runJob('process-creator-media');
  await page.goto(`/event/${id}/comments`);
  const header = page.getByTestId('event-room-v6-event-header');
  await expect(header.locator('img[src*="ugc-published-private"]')).toBeVisible();
});

test('if the answer to a publication is lost, the event can be published again as private, and an old copy of its draft then leads to it', async ({
  createMember,
  openBrowser,
}) => {
  test.setTimeout(120_000);
  const [ana, ben] = [await createMember(PROMOTER), await createMember()];
  const page = await openBrowser(ana);
  await startEvent(page);
  await fill(page, 'Event name', 'Vinyl on the Roof');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  await page.route('**/rpc/publish_my_event*', loseResponse, { times: 2 });
  await page.route('**/rpc/withdraw_publication*', (route) => route.abort(), { times: 3 });
  await confirm(page);
  await expectText(page, 'couldn’t be saved');
  expect(await readEvents(ben, ana)).toHaveLength(1);

  await page.getByTestId('event-canvas-confirm-edit-visibility').click();
  await page.getByTestId('event-canvas-visibility').click();
  await page.getByRole('radio', { name: /Private/ }).click();
  const copy = await page.evaluate(() => Object.entries<string>(localStorage));
  await confirm(page);
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  expect(await readEvents(ana, ana)).toEqual([{ visibility: 'private' }]);
  expect(await readEvents(ben, ana)).toEqual([]);

  // A browser crash can bring back the draft.
  await page.evaluate((stored) => {
    for (const [key, value] of stored) localStorage.setItem(key, value);
  }, copy);
  await page.goto('/create');
  await page.getByTestId('create-action-create_event').click();
  await press(page, 'Continue this one');
  await confirm(page);
  await press(page, 'View event');
  await expectHeading(page, 'Vinyl on the Roof');
  await startEvent(page);
  await expect(textbox(page, 'Event name')).toHaveValue('');
  expect(await readEvents(ana, ana)).toHaveLength(1);
});

for (const isWithdrawn of [true, false]) {
  test(`a broadcast for followers isn’t public, even if an earlier public one ${isWithdrawn ? 'was withdrawn' : 'is still running'}`, async ({
    createMember,
    openBrowser,
  }) => {
    test.setTimeout(120_000);
    const [ana, ben] = [await createMember(), await createMember()];
    const page = await openBrowser(ana);
    const readLives = async ({ client }: Member) =>
      (
        await client
          .from('pulse_live_sessions')
          .select('visibility')
          .match({ created_by: ana.id, status: 'live' })
          .throwOnError()
      ).data;
    await page.goto(
      '/create/camera-composer?initialMode=live&sourceSurface=create_tab&cityKey=nyc-new-jersey',
    );
    await page.route('**/rpc/start_pulse_live_session*', loseResponse, { times: 2 });
    if (!isWithdrawn) await page.route('**/rpc/withdraw_publication*', (route) => route.abort());
    await page.getByTestId('live-start').click();
    await expectText(page, "Couldn't start live");
    await expect.poll(() => readLives(ben)).toHaveLength(isWithdrawn ? 0 : 1);

    await page.getByTestId('live-audience').getByText('Followers').click();
    await page.getByTestId('live-start').click();
    if (!isWithdrawn) await button(page, 'Resume live').click();
    await expect(page.getByTestId('live-host-live')).toBeVisible();
    await expect(page.getByTestId('live-host-audience')).toHaveText('Followers');
    expect(await readLives(ana)).toEqual([{ visibility: 'followers' }]);
    expect(await readLives(ben)).toEqual([]);
  });
}
