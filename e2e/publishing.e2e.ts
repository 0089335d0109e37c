import type { Page, Route } from '@playwright/test';

import type { Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { jpeg, openComposer, pickFile } from './support/composer';
import { expectBriefly, expectText, fill, press, textbox } from './support/entry';
import { chooseEvening, chooseVenue, confirm, startEvent } from './support/eventEditor';
import { createGate } from './support/gate';
import { expect, loseResponse, test } from './support/journey';
import { livingIn, uniqueName } from './support/members';

const REGISTRATION = '**/rpc/create_creator_media_upload_intent*';
const FILE = '**/storage/v1/object/ugc-quarantine/**';
const PUBLICATION = '**/rpc/publish_pulse_content*';

const cut = (route: Route) => route.abort('connectionreset');

/** Each step at which the connection can fail, in both ways: the request gets lost, or only its answer. */
const DROPS = [REGISTRATION, FILE, PUBLICATION].flatMap((step) =>
  [cut, loseResponse].map((drop) => ({ step, drop })),
);

type Choice = { caption: string; destination: 'scene' | 'highlight' | 'both'; audience: string };

async function choose(page: Page, { caption, destination, audience }: Choice) {
  await page.getByTestId('story-share-summary').click();
  await page.getByTestId('story-caption-input').fill(caption);
  await page.getByTestId(`story-destination-${destination}`).click();
  await page.getByTestId(`story-audience-${audience}`).click();
  await page.getByTestId('story-share-sheet-close').click();
}

const pickPhoto = async (page: Page) => pickFile(page, jpeg('market.jpg', await takePhoto()));

async function look(other: Member, author: Member) {
  const read = async (table: 'pulse_clips' | 'pulse_posts', words: string) =>
    (
      await other.client
        .from(table)
        .select(words)
        .eq('creator_id', author.id)
        .neq('status', 'removed')
        .throwOnError()
    ).data;
  return [
    ...(await read('pulse_clips', 'words:caption')),
    ...(await read('pulse_posts', 'words:content_text')),
  ];
}

async function holdPublication(page: Page, drop?: typeof cut) {
  const gate = createGate();
  await page.route(PUBLICATION, (route) =>
    gate.promise.then(() => (drop ?? ((held) => held.continue()))(route)),
  );
  const sent = page.waitForRequest(PUBLICATION);
  return {
    sent,
    async letGo() {
      gate.resolve();
      if (!drop) await page.waitForResponse(PUBLICATION);
    },
  };
}

test('a capture is published once and with the latest choices, whichever request fails, and a cancelled one is never published', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  test.setTimeout(240_000);
  const [ana, ben] = await Promise.all([
    createMember(livingIn('Memphis')),
    createMember(livingIn('Memphis')),
  ]);
  const page = await openBrowser(ana);
  const other = await openBrowser(ben);
  const words = uniqueName('Corner band');

  await openComposer(page);
  // The photo's upload starts as soon as the photo is picked.
  await page.route(REGISTRATION, cut);
  await pickPhoto(page);
  await choose(page, { caption: words, destination: 'both', audience: 'public' });
  for (const { step, drop } of DROPS) {
    await page.route(step, drop);
    await page.getByTestId('story-publish').click();
    await expect(page.getByTestId('story-publish-error')).toContainText('Failed · not published');
    await page.unroute(step);
    await expect.poll(() => look(ben, ana)).toEqual([]);
  }
  await choose(page, { caption: 'For my eyes only', destination: 'scene', audience: 'private' });
  await press(page, 'Retry upload');
  await expectText(page, 'Your Scene is now visible in your profile.');

  await other.goto('/pulse/highlights');
  await expectText(other, 'Highlights');
  await expect(other.getByText(words)).toHaveCount(0);
  expect(await look(ben, ana)).toEqual([]);
  expect(await look(ana, ana)).toEqual([{ words: 'For my eyes only' }]);

  await press(page, 'Create another');
  await pickPhoto(page);
  await choose(page, { caption: words, destination: 'highlight', audience: 'public' });
  const held = await holdPublication(page);
  await page.getByTestId('story-publish').click();
  await held.sent;
  await press(page, 'Cancel');
  await page.getByTestId('story-composer-retake').click();
  await press(page, 'Discard');
  await held.letGo();
  await expect
    .poll(async () => {
      await backend.runJob('process-creator-media');
      return backend.sql('select distinct bucket_id from storage.objects where name like $1', [
        `${ana.id}/%`,
      ]);
    })
    .toEqual([{ bucket_id: 'ugc-published-private' }]);
  expect(await look(ana, ana)).toEqual([{ words: 'For my eyes only' }]);
});

test('a member who leaves during a publication is told the result, loses nothing, and can resume a failed one', async ({
  createMember,
  openBrowser,
}) => {
  test.setTimeout(240_000);
  const [ana, ben] = await Promise.all([
    createMember(livingIn('Memphis')),
    createMember(livingIn('Memphis')),
  ]);
  const page = await openBrowser(ana);
  const words = uniqueName('Night market');

  await page.goto('/create');
  await page.getByTestId('create-action-story_clip').click();
  await pickPhoto(page);
  await choose(page, { caption: words, destination: 'highlight', audience: 'public' });
  const lost = await holdPublication(page, loseResponse);
  await page.getByTestId('story-publish').click();
  await lost.sent;
  await page.goBack();
  await page.getByTestId('create-action-post_update').click();
  await page.getByTestId('post-update-text').fill('See you there');
  await lost.letGo();
  await expectText(page, 'Your photo or video wasn’t posted');
  await page.unroute(PUBLICATION);
  await press(page, 'Open draft');
  await expect(page.getByTestId('story-share-summary')).toContainText(words);
  expect(await look(ben, ana)).toEqual([]);

  const held = await holdPublication(page);
  await page.getByTestId('story-publish').click();
  await held.sent;
  await page.goBack();
  await expect(page.getByTestId('post-update-text')).toHaveValue('See you there');
  await expectBriefly(page, 'Highlight posted', () => held.letGo());
  await expect(page.getByTestId('post-update-text')).toHaveValue('See you there');
  await expect.poll(() => look(ben, ana)).toEqual([{ words }]);
});

test('an update is published once and with the latest choices, whichever request fails, even if its author leaves', async ({
  createMember,
  openBrowser,
}) => {
  test.setTimeout(240_000);
  const [ana, ben] = await Promise.all([
    createMember(livingIn('Memphis')),
    createMember(livingIn('Memphis')),
  ]);
  const page = await openBrowser(ana);
  const text = page.getByTestId('post-update-text');
  const choosing = page.waitForEvent('filechooser');

  await page.goto('/create');
  await page.getByTestId('create-action-post_update').click();
  await text.fill('For all');
  await page.getByTestId('create-draft-media-library').click();
  await (await choosing).setFiles(jpeg('market.jpg', await takePhoto()));
  for (const [index, { step, drop }] of DROPS.entries()) {
    await page.route(step, drop);
    await page.getByTestId('post-update-publish').click();
    await expect(page.getByTestId('post-update-error')).toBeVisible();
    await page.unroute(step);
    await expect.poll(() => look(ben, ana)).toEqual([]);
    await text.fill(`For all, ${index}`);
  }

  const lost = await holdPublication(page, loseResponse);
  await page.getByTestId('post-update-publish').click();
  await lost.sent;
  await page.goBack();
  await page.getByTestId('create-action-create_event').click();
  await fill(page, 'Event name', 'Vinyl on the Roof');
  await lost.letGo();
  await expectText(page, 'Your update wasn’t posted');
  await page.unroute(PUBLICATION);
  await press(page, 'Open draft');
  await text.fill('For me');
  await page.getByTestId('create-visibility').click();
  await page.getByTestId('create-visibility-private').click();

  const held = await holdPublication(page);
  await page.getByTestId('post-update-publish').click();
  await held.sent;
  await page.goBack();
  await expectBriefly(page, 'Update posted', () => held.letGo());
  await expect(textbox(page, 'Event name')).toHaveValue('Vinyl on the Roof');
  expect(await look(ben, ana)).toEqual([]);
  expect(await look(ana, ana)).toMatchObject([{ words: 'For me' }]);

  // Restart the app before it learns that the update is published. It can't find that out until the second restart.
  const published = createGate();
  await page.route(PUBLICATION, (route) => route.fetch().then(published.resolve));
  await page.goBack();
  await page.getByTestId('create-action-post_update').click();
  await text.fill('Last call');
  await page.getByTestId('post-update-publish').click();
  await published.promise;
  for (const answer of [cut, (route: Route) => route.continue()]) {
    await page.route('**/rpc/is_published*', answer);
    const asked = page.waitForRequest('**/rpc/is_published*');
    await page.goto('/create');
    await page.getByTestId('create-action-post_update').click();
    await asked;
    await expect(text).toHaveValue('');
  }
});

test('a cancelled scene is neither posted nor reported as failed, even if the next scene is posted at once', async ({
  createMember,
  openBrowser,
}) => {
  const [ana, ben] = [await createMember(livingIn('Memphis')), await createMember(livingIn('Memphis'))];
  const page = await openBrowser(ana);
  const uploads = createGate();
  await openComposer(page);
  await page.route(FILE, (route) => uploads.promise.then(() => route.continue()), { times: 1 });
  const uploading = page.waitForRequest(FILE);
  await pickPhoto(page);
  await uploading;
  await page.getByTestId('story-publish').click();
  await page.getByTestId('story-publish-cancel').click();
  await choose(page, { caption: 'For my eyes only', destination: 'scene', audience: 'private' });
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Your Scene is now visible in your profile.');

  const withdrawn = page.waitForResponse('**/rpc/cancel_creator_media_upload_intent*');
  uploads.resolve();
  await withdrawn;
  expect(await look(ana, ana)).toEqual([{ words: 'For my eyes only' }]);
  expect(await look(ben, ana)).toEqual([]);
  await expect(page.getByRole('button', { name: 'Open draft' })).toHaveCount(0);
});

test('an update can’t be changed in any tab while it is sent, and the next update doesn’t affect it', async ({
  createMember,
  openBrowser,
}) => {
  const ana = await createMember(livingIn('Memphis'));
  const page = await openBrowser(ana);
  const other = await page.context().newPage();
  const text = (tab: Page) => tab.getByTestId('post-update-text');
  const publish = (tab: Page) => tab.getByTestId('post-update-publish').click();

  await page.goto('/create/post-update');
  await text(page).fill('The roof is open');
  await other.goto('/create/post-update');
  await expect(text(other)).toHaveValue('The roof is open');
  const held = await holdPublication(page);
  await publish(page);
  await held.sent;
  for (const tab of [page, other])
    await expect(tab.locator('[inert]').getByTestId('post-update-text')).toHaveValue('The roof is open');
  await held.letGo();
  await expectText(page, 'Update posted');

  await expect(text(other)).toHaveValue('');
  await text(other).fill('Who has a spare ticket?');
  await publish(other);
  await expectText(other, 'Update posted');
  expect(await look(ana, ana)).toEqual(
    expect.arrayContaining([{ words: 'The roof is open' }, { words: 'Who has a spare ticket?' }]),
  );
});

test('if posting an update for a promoter’s profile fails after the form was closed, the form keeps the text, and the update is never posted in the member’s own name', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const ana = await createMember();
  const [entity] = await backend.sql(
    `insert into public_entities (entity_type, name, claimed_by_user_id) values ('promoter', $1, $2) returning id`,
    [uniqueName('Moth Parade'), ana.id],
  );
  const profile = `/entity/promoter/${String(entity?.id)}`;
  const page = await openBrowser(ana);
  const writes = '**/rpc/publish_promoter_update*';
  const text = page.getByTestId('promoter-update-text');
  const failed = createGate();
  await page.route(writes, (route) => failed.promise.then(() => cut(route)));
  await page.goto(profile);
  await page.getByTestId('promoter-update-compose').click();
  await text.fill('Doors at nine');
  await page.getByTestId('promoter-update-publish').click();
  await page.keyboard.press('Escape');
  await expect(text).toHaveCount(0);
  failed.resolve();
  await expectText(page, 'Your update wasn’t posted');
  await press(page, 'Later');
  await page.unroute(writes);

  await page.goto('/create/post-update');
  await expect(page.getByTestId('post-update-text')).toHaveValue('');
  await page.goto(profile);
  await page.getByTestId('promoter-update-compose').click();
  await expect(text).toHaveValue('Doors at nine');
  await page.getByTestId('promoter-update-publish').click();
  await expect(page.getByTestId('promoter-updates')).toContainText('Doors at nine');
  expect(await look(ana, ana)).toEqual([]);
});

test('members find their private photos in their list of media, and can delete new and old photos there', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  test.setTimeout(180_000);
  const ana = await createMember(livingIn('Memphis'));
  const page = await openBrowser(ana);
  await backend.sql(
    `insert into pulse_clips (creator_id, media_url, content_kind, status, moderation_status, metadata, created_at)
     select $1, (select max(media_url) from pulse_clips where media_url ~ '^http.*jpg$'), 'clip', 'active', 'active',
       '{"media_type": "image"}', now() - interval '3 days'`,
    [ana.id],
  );
  await openComposer(page);
  await pickPhoto(page);
  await choose(page, { caption: 'For my eyes only', destination: 'scene', audience: 'private' });
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Your Scene is now visible in your profile.');

  await page.goto('/events-media');
  await page.getByRole('tab', { name: 'Media' }).click();
  const tiles = page.getByRole('button', { name: 'Open photo' });
  await expect(tiles).toHaveCount(2);
  await tiles.first().click();
  await expect(page.getByTestId('story-viewer')).toContainText('For my eyes only');
  await page.getByTestId('story-delete').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(tiles).toHaveCount(1);
  await tiles.click();
  await page.getByTestId('media-viewer-delete').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(tiles).toHaveCount(0);
  await expect.poll(() => look(ana, ana)).toEqual([]);
});

test('if publishing an event fails after its editor was closed, the event is kept, and a retry publishes it once', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  test.setTimeout(180_000);
  const ana = await createMember();
  const page = await openBrowser(ana);
  const writes = '**/rpc/publish_my_event*';
  const listEvents = () => backend.sql('select title from watch_events where created_by = $1', [ana.id]);
  const held = createGate();
  await page.route(writes, (route) => held.promise.then(() => cut(route)));

  await startEvent(page);
  await fill(page, 'Event name', 'Vinyl on the Roof');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  const sent = page.waitForRequest(writes);
  await confirm(page);
  await sent;
  await page.goBack();
  await page.getByTestId('create-action-post_update').click();
  await page.getByTestId('post-update-text').fill('See you there');
  held.resolve();
  await expectText(page, 'Your event wasn’t saved');

  await page.unroute(writes);
  await press(page, 'Open draft');
  await expect(textbox(page, 'Event name')).toHaveValue('Vinyl on the Roof');
  await confirm(page);
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  expect(await listEvents()).toEqual([{ title: 'Vinyl on the Roof' }]);
  await press(page, 'Done');
  await expect(page.getByTestId('post-update-text')).toHaveValue('See you there');
});

test('an update about an event that isn’t public says that only its guests will see it', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const ana = await createMember(livingIn('Memphis'));
  await insertEvent(backend, { created_by: ana.id, title: 'Birthday dinner', visibility: 'private' });
  const page = await openBrowser(ana);
  await page.goto('/create/post-update');
  await page.getByTestId('post-update-text').fill('Bring a cake');
  await page.getByTestId('post-update-context-event').click();
  await page.getByTestId('create-linked-event-trigger').click();
  await page.getByText('Birthday dinner').click();
  await expect(page.getByTestId('create-linked-event-guests-only')).toBeVisible();
  await page.getByTestId('post-update-publish').click();
  await expectText(page, 'Your event’s guests can see it now.');
  await expect(page.getByTestId('create-success-promote')).toHaveCount(0);
});
