import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { jpeg, pickFile, publish } from './support/composer';
import { expectBriefly, expectText, fill, press, signOut } from './support/entry';
import { createGate } from './support/gate';
import { expect, test } from './support/journey';
import {
  expectScreenKeptOn,
  expectToReceive,
  TWO_SECONDS,
  watchMedia,
  WITH_FAKE_DEVICES,
} from './support/liveMedia';
import { livingIn } from './support/members';

test.use(WITH_FAKE_DEVICES);

const startLive = (page: Page) => page.getByTestId('live-start').click();
const hostIsLive = (page: Page) => expect(page.getByTestId('live-host-live')).toBeVisible();

async function goLive(page: Page, city: string) {
  await page.goto(`/create/camera-composer?initialMode=live&sourceSurface=create_tab&cityKey=${city}`);
  await startLive(page);
  await hostIsLive(page);
}

async function openLiveNow(page: Page) {
  await page.goto('/pulse');
  await expect(page.getByTestId('pulse-filter-live_now')).toBeVisible();
  await page.getByTestId('pulse-filter-live_now').click();
}

async function readSession(backend: BackendKit, { id }: Member) {
  const [session] = await backend.sql<{ id: string; status: string }>(
    'select id, status from pulse_live_sessions where created_by = $1 order by created_at desc limit 1',
    [id],
  );
  return session;
}

async function watch(page: Page, sessionId: string) {
  await watchMedia(page);
  await page.goto(`/pulse/live/${sessionId}`);
  await expect(page.getByTestId('live-viewer-screen').locator('video')).toBeVisible();
}

test('a broadcast from an event is found in Pulse, seen and heard, has a chat, and says when it has ended', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const city = 'Denver';
  const [host, viewer] = await Promise.all([
    createMember({ ...livingIn(city), profile: { display_name: 'Ines Park' } }),
    createMember({ ...livingIn(city), profile: { display_name: 'Tom Reed' } }),
  ]);
  const eventId = await insertEvent(backend, {
    title: 'Brass Night',
    city_key: 'denver',
    starts_at: hoursFromNow(-0.5),
    ends_at: hoursFromNow(3),
  });
  const [onStage, atHome] = [await openBrowser(host), await openBrowser(viewer)];

  await watchMedia(onStage);
  await onStage.goto(`/event/${eventId}/comments?tab=media`);
  await onStage.getByTestId('event-room-media-create-live').click();
  await expectText(onStage, /You will go live in Denver/);
  await Promise.all([expect(onStage.getByTestId('live-countdown')).toBeVisible(), startLive(onStage)]);
  await hostIsLive(onStage);
  const session = await readSession(backend, host);

  await watchMedia(atHome);
  await atHome.goto(`/event/${eventId}`);
  await atHome.getByTestId('event-live-now').click();
  await expect(atHome.getByTestId('live-viewer-screen')).toContainText('Ines Park');
  await atHome.goto(`/event/${eventId}/comments`);
  await atHome.getByRole('tab', { name: 'Live' }).click();
  await expect(atHome.getByTestId(`event-broadcast-${session?.id}`)).toContainText('Ines Park');
  await openLiveNow(atHome);
  await atHome.getByTestId(`pulse-stories-rail-item-${session?.id}`).click();
  await expect(atHome.getByTestId('live-viewer-screen')).toContainText('Ines Park');
  await expectToReceive(atHome, 'picture', 'sound');
  await Promise.all([onStage, atHome].map((page) => expectScreenKeptOn(page, true)));

  await atHome.getByTestId('live-react-0').click();
  await expect(atHome.getByTestId('live-reactions')).toContainText('🔥');
  await expect(onStage.getByTestId('live-reactions')).toContainText('🔥');
  await fill(atHome, 'Say hi…', 'Louder!');
  await press(atHome, /^Send/);
  await expectText(onStage, 'Louder!');

  await onStage.getByTestId('live-host-end').click();
  await expect(onStage.getByTestId('live-ended-screen')).toBeVisible();
  await expect(atHome.getByTestId('live-ended')).toBeVisible();
  await Promise.all([onStage, atHome].map((page) => expectScreenKeptOn(page, false)));
});

test('a broadcast survives a reload by its host, and a second screen of the same host', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, viewer] = [await createMember(), await createMember()];
  const [onStage, atHome, second] = [
    await openBrowser(host),
    await openBrowser(viewer),
    await openBrowser(host),
  ];
  await goLive(onStage, 'nyc-new-jersey');
  const sessionId = (await readSession(backend, host))?.id ?? '';
  await watch(atHome, sessionId);
  await expectToReceive(atHome, 'picture');

  await watch(second, sessionId);
  await expectToReceive(second, 'picture');
  await expect(onStage.getByTestId('live-host-live')).toBeVisible();

  onStage.once('dialog', (dialog) => dialog.accept());
  await onStage.reload();
  await press(onStage, 'Resume live');
  await hostIsLive(onStage);
  await expectToReceive(atHome, 'picture');
});

test('a broadcast ends when its host leaves, and a late confirmation doesn’t take the host to another screen', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const host = await createMember();
  const onStage = await openBrowser(host);
  async function goLiveFromCreate() {
    await onStage.goto('/create');
    await press(onStage, /^Go live/);
    await startLive(onStage);
    await hostIsLive(onStage);
  }
  const hasEnded = () => expect.poll(async () => (await readSession(backend, host))?.status).toBe('ended');

  await goLiveFromCreate();
  await onStage.getByTestId('live-host-close').click();
  await onStage.getByRole('dialog').getByRole('button', { name: 'End Live' }).click();
  await hasEnded();
  await onStage.getByTestId('bottom-nav').getByText('Pulse').click();
  await onStage.getByTestId('pulse-filter-live_now').click();
  const ended = await readSession(backend, host);
  await expect(onStage.getByTestId(`pulse-stories-rail-item-${ended?.id}`)).toHaveCount(0);

  await goLiveFromCreate();
  const answers: (() => void)[] = [];
  await onStage.route('**/pulse_live_sessions?*', async (route) => {
    if (route.request().method() !== 'PATCH') return route.fallback();
    const response = await route.fetch();
    await new Promise<void>((resolve) => answers.push(resolve));
    return route.fulfill({ response });
  });
  await onStage.getByTestId('live-host-end').click();
  await onStage.getByTestId('live-host-close').click();
  await expect(onStage).toHaveURL(/\/create$/);
  await hasEnded();
  const answered = onStage.waitForResponse((response) => response.request().method() === 'PATCH');
  answers.forEach((answer) => answer());
  await answered;
  await press(onStage, /^Create event/);
  await expect(onStage).toHaveURL(/event-canvas/);
});

test('a host who leaves, or switches to a photo, before a broadcast has begun doesn’t go live', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const host = await createMember(livingIn('Boise'));
  const page = await openBrowser(host);
  const [renewal, asked, gate] = [createGate(), createGate(), createGate()];
  await page.route('**/auth/v1/token*', (route) => renewal.promise.then(() => route.continue()));
  await page.goto('/create');
  await press(page, /^Go live/);
  // Make the session expire during the countdown.
  await page.evaluate(() => {
    const { now } = Date;
    const isCountingDown = () => document.querySelector('[data-testid="live-countdown"]') !== null;
    Date.now = () => now() + (isCountingDown() ? 3_580_000 : 0);
  });
  await startLive(page);
  await expect(page.getByTestId('live-countdown')).toContainText('Starting');
  await page.goBack();
  await expect(page.getByTestId('live-countdown')).toBeHidden();
  renewal.resolve();

  await page.route('**/pulse_live_sessions?*', async (route) => {
    asked.resolve();
    await gate.promise;
    await route.fallback();
  });
  await press(page, /^Go live/);
  await startLive(page);
  await asked.promise;
  await page.getByTestId('camera-composer-mode-scene').click();
  await pickFile(page, jpeg('market.jpg', await takePhoto()));
  gate.resolve();
  await publish(page);

  await page.route('**/rpc/start_pulse_live_session*', () => undefined);
  await page.goto('/create');
  await press(page, /^Go live/);
  await startLive(page);
  await page.getByTestId('live-host-close').click();
  await expect(page).toHaveURL(/\/create$/);
  expect(await readSession(backend, host)).toBeUndefined();
});

test('signing out in another tab ends the broadcast', async ({ backend, createMember, openBrowser }) => {
  const host = await createMember();
  const onStage = await openBrowser(host);
  await goLive(onStage, 'nyc-new-jersey');
  const otherTab = await onStage.context().newPage();
  await otherTab.goto('/');
  await signOut(otherTab);
  await expect.poll(async () => (await readSession(backend, host))?.status).toBe('ended');
});

test('a viewer who loses the connection sees the picture again', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, viewer] = [await createMember(), await createMember()];
  const [onStage, atHome] = [await openBrowser(host), await openBrowser(viewer)];
  await goLive(onStage, 'nyc-new-jersey');
  await watch(atHome, (await readSession(backend, host))?.id ?? '');

  await atHome.context().setOffline(true);
  await expect(atHome.getByTestId('live-state-reconnecting')).toBeVisible();
  await atHome.context().setOffline(false);
  await expectToReceive(atHome, 'picture');
});

test('an abandoned broadcast leaves the lists after half an hour and ends after two hours, and a running one stays listed', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const city = 'Seattle';
  const [host, other, viewer] = await Promise.all([
    createMember(livingIn(city)),
    createMember(),
    createMember(livingIn(city)),
  ]);
  const [onStage, atHome] = [await openBrowser(host), await openBrowser(viewer)];
  await goLive(onStage, 'seattle');
  const { data: left } = await backend
    .service()
    .from('pulse_live_sessions')
    .insert({ created_by: other.id, title: 'Left running', city_key: 'seattle' })
    .select('id')
    .single()
    .throwOnError();
  const running = await readSession(backend, host);
  const idleFor = (minutes: number, id?: string) =>
    backend.sql(
      `update pulse_live_sessions set (started_at, last_heartbeat_at) =
         (now() - $1 * interval '1 minute', now() - $1 * interval '1 minute')
       where city_key = 'seattle' and id = coalesce($2, id)`,
      [minutes, id],
    );
  const isFresh = () =>
    backend.sql(
      `select from pulse_live_sessions where id = $1 and last_heartbeat_at > now() - interval '1 minute'`,
      [running?.id],
    );

  await idleFor(40);
  await expect.poll(isFresh, { timeout: 60_000 }).toHaveLength(1);
  await openLiveNow(atHome);
  await expect(atHome.getByTestId(`pulse-stories-rail-item-${running?.id}`)).toBeVisible();
  await expect(atHome.getByTestId(`pulse-stories-rail-item-${left.id}`)).toHaveCount(0);

  await idleFor(121, left.id);
  await backend.runJob('end-idle-lives');
  await atHome.goto(`/pulse/live/${left.id}`);
  await expect(atHome.getByTestId('live-ended')).toContainText('Left running');
});

test('a host can’t go live if the camera is refused or the media server fails, and closing the screen turns the camera off', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const host = await createMember();
  const page = await openBrowser(host);
  await page.context().clearPermissions();
  await page.context().grantPermissions([]);
  await page.addInitScript(() => {
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    const tracks: MediaStreamTrack[] = [];
    Object.assign(globalThis, { tracks, refusesCamera: true });
    navigator.mediaDevices.getUserMedia = async (wanted) => {
      if (wanted?.video && Reflect.get(globalThis, 'refusesCamera'))
        throw new DOMException('Permission denied', 'NotAllowedError');
      const stream = await open(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });

  await page.routeWebSocket(/\/rtc\/v1/, (socket) => socket.close());
  await page.goto('/create/camera-composer?initialMode=live&sourceSurface=create_tab&cityKey=nyc-new-jersey');
  await startLive(page);
  await expectText(page, 'Camera permission is required to go live.');
  expect(await readSession(backend, host)).toBeUndefined();
  await page.evaluate(() => Object.assign(globalThis, { refusesCamera: false }));
  await startLive(page);
  await expect(page.getByText("Couldn't start live. Check connection and try again.")).toBeVisible();
  expect(await readSession(backend, host)).toMatchObject({ status: 'ended' });
  await page.getByTestId('camera-composer-close').click();
  await expect
    .poll(() =>
      page.evaluate(() =>
        (Reflect.get(globalThis, 'tracks') as MediaStreamTrack[]).some(
          ({ readyState }) => readyState === 'live',
        ),
      ),
    )
    .toBe(false);
});

test('a clip that is being recorded is kept when the broadcast ends', async ({
  createMember,
  openBrowser,
}) => {
  const [host, viewer] = [await createMember(), await createMember()];
  const page = await openBrowser(host);
  await goLive(page, 'nyc-new-jersey');
  await page.getByTestId('live-host-clip').click();
  await expect(page.getByTestId('camera-recording-badge')).toContainText(TWO_SECONDS);
  await page.getByTestId('live-host-end').click();
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Your clips are ready to share.');
  const { data: clips } = await viewer.client.from('pulse_clips').select('id').eq('creator_id', host.id);
  expect(clips).toHaveLength(1);
});

test('a host posts clips during a broadcast and after another device ended it, then edits and deletes the broadcast', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, viewer] = [await createMember(), await createMember()];
  const page = await openBrowser(host);
  await goLive(page, 'nyc-new-jersey');
  const sessionId = (await readSession(backend, host))?.id ?? '';
  async function recordClip() {
    await page.getByTestId('live-host-clip').click();
    await expect(page.getByTestId('camera-recording-badge')).toContainText(TWO_SECONDS);
    await press(page, 'Stop recording');
    await expectText(page, 'LIVE NOW');
  }
  await recordClip();
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Clip posted');
  await hostIsLive(page);
  const countClips = async () =>
    (await viewer.client.from('pulse_clips').select('id').eq('live_session_id', sessionId)).data?.length;
  await expect.poll(countClips).toBe(1);
  await recordClip();
  await host.client
    .from('pulse_live_sessions')
    .update({ status: 'ended' })
    .eq('id', sessionId)
    .throwOnError();
  await expect(page.getByText('LIVE NOW')).toHaveCount(0);
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Your clips are ready to share.');

  await page.getByTestId('live-ended-manage').click();
  await fill(page, 'Title', 'Rooftop set');
  await fill(page, 'Description', 'Vinyl only');
  await page.getByTestId('live-details-category-music').click();
  await expectBriefly(page, 'Details saved.', () => press(page, 'Save details'));
  await page.goto(`/create/go-live/details?sessionId=${sessionId}`);
  await expect(page.getByTestId('live-details-title')).toHaveValue('Rooftop set');
  await expect(page.getByTestId('live-details-description')).toHaveValue('Vinyl only');

  const readAsViewer = async () => ({
    sessions: (await viewer.client.from('pulse_live_sessions').select('title').eq('id', sessionId)).data,
    clips: await countClips(),
  });
  await viewer.client.from('pulse_live_sessions').update({ title: 'Mine' }).eq('id', sessionId);
  expect(await readAsViewer()).toEqual({ sessions: [{ title: 'Rooftop set' }], clips: 2 });

  await page.goto(`/create/go-live/ended?sessionId=${sessionId}`);
  await press(page, 'Delete live');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete live' }).click();
  await expect(page).toHaveURL(/\/create$/);
  await page.goBack();
  await expect(page.getByTestId('home-screen')).toBeVisible();
  expect(await readAsViewer()).toEqual({ sessions: [], clips: 0 });
  await page.goto(`/create/go-live/details?sessionId=${sessionId}`);
  await expectText(page, 'We couldn’t find this live.');
});
