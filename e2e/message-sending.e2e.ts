import type { Page } from '@playwright/test';

import type { Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { drawLogo, readBrightness, takePhoto } from '@dev/testing/fixtures/photos';
import { CHROMIUM_ARGS } from '@dev/web/findChromium';

import {
  button,
  expectBriefly,
  expectText,
  fill,
  press,
  signOut,
  switchAccount,
  textbox,
} from './support/entry';
import { expect, loseResponse, takeBackendDown, test } from './support/journey';
import { TWO_SECONDS } from './support/liveMedia';
import { type MemberTraits, uniqueName } from './support/members';
import { messages, openChat, openToAll, write } from './support/messages';

type CreateMember = (traits?: MemberTraits) => Promise<Member>;

// The browser's simulated microphone, which plays a beep.
test.use({
  launchOptions: {
    executablePath: process.env.CHROMIUM_PATH,
    args: [...CHROMIUM_ARGS, '--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

async function openThread(createMember: CreateMember, openBrowser: (member: Member) => Promise<Page>) {
  const [ana, ben] = [await createMember(openToAll('Ana')), await createMember(openToAll('Ben'))];
  const chat = await openChat(ana, ben);
  const page = await openBrowser(ana);
  await page.goto(`/thread/${chat}`);
  await expect(page.getByTestId('message-composer')).toBeVisible();
  return { ben, chat, page };
}

const pressFirst = (page: Page, name: string) => button(page, name).first().click();
async function attach(page: Page, source: 'library' | 'video', file: Parameters<Page['setInputFiles']>[1]) {
  await press(page, 'Add a photo, video or share');
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId(`message-attach-${source}`).click();
  await (await chooser).setFiles(file);
}

async function shareFirst(page: Page, kind: 'An event' | 'A highlight'): Promise<string> {
  await press(page, 'Add a photo, video or share');
  await page.getByTestId('message-attach-share').click();
  const picker = page.getByTestId('message-share-picker');
  await picker.getByText(kind, { exact: true }).click();
  const row = picker.getByRole('button').nth(2);
  await expect(picker.getByRole('button', { name: 'Back', exact: true })).toBeVisible();
  const title = (await row.innerText()).split('\n')[0] ?? '';
  await row.click();
  await expect(picker).toHaveCount(0);
  return title;
}

const photo = async () => ({
  name: 'stage.jpg',
  mimeType: 'image/jpeg',
  buffer: Buffer.from(await takePhoto()),
});

test('a photo, a video, a voice message, an event and a highlight reach the other member', async ({
  createMember,
  openBrowser,
}) => {
  const { ben, chat, page } = await openThread(createMember, openBrowser);

  await attach(page, 'library', await photo());
  await attach(page, 'video', 'dev/sample-data/videos/concert.mp4');
  // The second tap on "Send" must not start a recording.
  await fill(page, 'Message…', 'Look at that!');
  await page.getByRole('button', { name: 'Send message' }).dblclick();
  await press(page, 'Record voice message');
  await expect(page.getByTestId('voice-recording-bar')).toContainText(TWO_SECONDS);
  await page.getByTestId('voice-recording-send').dblclick();
  await expect(page.getByTestId('message-input')).toBeVisible();
  const event = await shareFirst(page, 'An event');
  await shareFirst(page, 'A highlight');
  await expect(page.getByText('Sending…')).toHaveCount(0);

  const { data } = await ben.client
    .from('dm_messages')
    .select('message_type')
    .eq('conversation_id', chat)
    .order('created_at')
    .throwOnError();
  expect(new Set(data.map((row) => row.message_type))).toEqual(
    new Set(['text', 'image', 'video', 'voice', 'event_share', 'pulse_clip_share']),
  );

  const other = await openBrowser(ben);
  await other.goto(`/thread/${chat}`);
  await expect(messages(other)).toContainText(event);
  for (const kind of ['voice message', 'video']) {
    // Start looking before pressing, because the voice message plays for only two seconds.
    await Promise.all([expect(button(other, `Pause ${kind}`)).toBeVisible(), press(other, `Play ${kind}`)]);
  }
  await press(other, 'Photo');
  await expect(other.getByTestId('media-viewer')).toBeVisible();
});

test('a shared event that was cancelled is marked as cancelled in the chat', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const id = await insertEvent(backend, { venue_name: 'Mirror Hall', status: 'cancelled' });
  const { ben, chat, page } = await openThread(createMember, openBrowser);
  const attachment = { attachment_type: 'watch_event', attachment_id: id };
  await ben.client
    .from('dm_messages')
    .insert({
      conversation_id: chat,
      sender_id: ben.id,
      body: 'Shared an event',
      metadata: {
        message_type: 'event_share',
        ...attachment,
        attachment_metadata: { title: 'Closed for good' },
      },
    })
    .throwOnError();
  await expect(page.getByTestId('shared-event')).toContainText(/Cancelled.*Rooftop Salsa.*Mirror Hall/s);
});

test('a logo without a background arrives readable, and a damaged photo is refused', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const { chat, page } = await openThread(createMember, openBrowser);
  await attach(page, 'library', { name: 'logo.png', mimeType: 'image/png', buffer: await drawLogo() });
  const readPath = async () => {
    const query = 'select media_path as path from dm_messages where conversation_id = $1';
    return (await backend.sql<{ path: string }>(query, [chat]))[0]?.path ?? '';
  };
  await expect.poll(readPath).toMatch(/jpg$/);
  const received = await backend
    .service()
    .storage.from('message-media')
    .download(await readPath());
  expect(await readBrightness(await new Response(received.data).arrayBuffer())).toEqual([255, 0]);

  const { buffer, ...file } = await photo();
  await attach(page, 'library', { ...file, buffer: buffer.subarray(0, buffer.length / 2) });
  await expect(page.getByTestId('message-failed')).toContainText('This photo can’t be opened');
  await expect(button(page, 'Retry')).toHaveCount(0);
});

test('a browser that turns pictures into noise is recognized, and the photo is sent once it stops', async ({
  createMember,
  openBrowser,
}) => {
  const { page } = await openThread(createMember, openBrowser);
  await page.evaluate(() => {
    const { getImageData } = CanvasRenderingContext2D.prototype;
    CanvasRenderingContext2D.prototype.getImageData = function getNoise(...area) {
      const picture = getImageData.apply(this, area);
      if (!('allowed' in document.documentElement.dataset)) crypto.getRandomValues(picture.data);
      return picture;
    };
  });
  await attach(page, 'library', await photo());
  await expect(page.getByTestId('message-failed')).toContainText('Allow canvas data for this site');

  await page.evaluate(() => (document.documentElement.dataset.allowed = ''));
  await pressFirst(page, 'Retry');
  await expect(page.getByTestId('message-failed')).toHaveCount(0);
});

test('a failed message can be sent again or edited, and appears once; a draft is kept for its author alone', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const { ben, chat, page } = await openThread(createMember, openBrowser);
  const failed = page.getByTestId('message-failed');
  const listStored = () =>
    backend.sql('select body from dm_messages where conversation_id = $1 order by created_at', [chat]);

  const bringBack = await takeBackendDown(page, backend);
  await write(page, 'On my way');
  await attach(page, 'library', await photo());
  await expect(failed).toHaveCount(2);
  await bringBack();
  await pressFirst(page, 'Retry');
  await expect(failed).toHaveCount(1);
  await pressFirst(page, 'Retry');
  await expect(failed).toHaveCount(0);
  await expect.poll(listStored).toHaveLength(2);

  const sends = '**/rest/v1/dm_messages?*';
  await page.route(sends, (route) => (route.request().method() === 'POST' ? undefined : route.fallback()));
  await write(page, 'Almost there');
  await expectText(page, 'Sending…');
  await page.reload();
  await expect(failed).toHaveCount(1);
  await page.unroute(sends);
  await pressFirst(page, 'Retry');
  await expect(failed).toHaveCount(0);
  await expect.poll(async () => (await listStored()).at(-1)).toEqual({ body: 'Almost there' });

  await write(page, 'kys');
  await expectText(page, /includes words not allowed/);
  await pressFirst(page, 'Edit');
  await expect(failed).toHaveCount(0);
  await expect(page.getByTestId('message-input')).toHaveValue('kys');

  await fill(page, 'Message…', 'See you at');
  await page.reload();
  await expect(page.getByTestId('message-input')).toHaveValue('See you at');
  await page.goto('/');
  await switchAccount(page, ben);
  await page.goto(`/thread/${chat}`);
  await expect(messages(page)).toContainText('Almost there');
  await expect(page.getByTestId('message-input')).toHaveValue('');
});

test('a reply to a scene is sent as a comment and a message, even if the member must sign in first', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [ana, ben] = [await createMember(openToAll(uniqueName('Ana'))), await createMember()];
  const [clip] = await backend.sql<{ id: string }>(
    `insert into pulse_clips (creator_id, content_kind, media_url, caption, expires_at, metadata)
     select $1, 'story', (select media_url from pulse_clips order by created_at limit 1), 'Corner band',
       now() + interval '1 hour', '{"media_type": "image"}' returning id`,
    [ana.id],
  );
  const page = await openBrowser(ben);
  const reply = async (text: string) => {
    await page.getByTestId('story-reply').getByRole('textbox').fill(text);
    await press(page, 'Send message');
  };
  await page.goto(`/scene/${clip?.id}`);
  await press(page, 'Pause');
  const sends = '**/rest/v1/dm_messages?*';
  await page.route(sends, (route) =>
    route.request().method() === 'POST' ? loseResponse(route) : route.fallback(),
  );
  await reply('Where is this?');
  await expectText(page, /this may have worked/);
  await press(page, 'OK');
  await page.unroute(sends);
  await expectBriefly(page, 'Comment posted', () => press(page, 'Send message'));

  const otherTab = await page.context().newPage();
  await otherTab.goto('/');
  await signOut(otherTab);
  await otherTab.close();
  await expect(page.getByPlaceholder('Sign in to add a comment...')).toBeVisible();
  await reply('Who is playing?');
  await press(page, 'Continue with email');
  await fill(page, 'Email', ben.email);
  await fill(page, 'Password', ben.password);
  await press(page, 'Sign in');
  await expect(messages(page)).toContainText('Who is playing?');

  const texts = [{ body: 'Where is this?' }, { body: 'Who is playing?' }];
  const comments = 'select body from content_comments where content_id = $1 order by created_at';
  expect(await backend.sql(comments, [clip?.id])).toEqual(texts);
  const { data } = await ana.client.from('dm_messages').select('body').order('created_at').throwOnError();
  expect(data).toEqual(texts);
});

test('an unsent message and a draft are kept when another tab sends messages', async ({
  createMember,
  openBrowser,
}) => {
  const [ana, ben, eva] = await Promise.all(
    ['Ana', 'Ben', 'Eva'].map((name) => createMember(openToAll(name))),
  );
  if (!ana || !ben || !eva) throw new Error('A member is missing.');
  const page = await openBrowser(ana);
  const otherTab = await page.context().newPage();
  await page.goto(`/thread/${await openChat(ana, ben)}`);
  await otherTab.goto(`/thread/${await openChat(ana, eva)}`);
  await write(otherTab, 'Hello Eva');

  await page.route('**/rest/v1/dm_messages?*', (route) =>
    route.request().method() === 'POST' ? route.abort('connectionreset') : route.fallback(),
  );
  await write(page, 'Hello Ben');
  await expect(button(page, 'Retry')).toBeVisible();
  await fill(page, 'Message…', 'Are you');
  await write(otherTab, 'Are you there?');
  await fill(otherTab, 'Message…', 'See you');

  await page.reload();
  await expect(messages(page)).toContainText('Hello Ben');
  await expect(textbox(page, 'Message…')).toHaveValue('Are you');
});
