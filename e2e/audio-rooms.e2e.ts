import type { Page } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { button, expectBriefly, expectText, fill, press } from './support/entry';
import { createGate } from './support/gate';
import { expect, loseResponse, test } from './support/journey';
import { expectToReceive, watchMedia, WITH_FAKE_DEVICES } from './support/liveMedia';
import { uniqueName } from './support/members';

test.use(WITH_FAKE_DEVICES);
test.setTimeout(180_000);

const isInside = (page: Page) => expect(page.getByText('You’re in')).toBeVisible({ timeout: 40_000 });

test('a listener raises a hand, speaks, is demoted and then removed for good, and the host ends the room', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Bea');
  const [host, speaker, listener] = await Promise.all([
    createMember(),
    createMember({ profile: { display_name: name } }),
    createMember(),
  ]);
  const eventId = await insertEvent(backend);
  const [hosts, speakers, listeners] = [
    await openBrowser(host),
    await openBrowser(speaker),
    await openBrowser(listener),
  ];
  for (const page of [hosts, speakers, listeners]) await watchMedia(page);
  // The media server's messages reach the speaker's browser only after this promise is resolved.
  let release = Promise.resolve();
  await speakers.routeWebSocket(/\/rtc\//, (socket) => {
    const server = socket.connectToServer();
    server.onMessage((message) => void release.then(() => socket.send(message)));
  });

  await hosts.goto(`/event/${eventId}/comments`);
  await hosts.getByRole('tab', { name: 'Live' }).click();
  await press(hosts, /Start a room/);
  await fill(hosts, "What's this room about?", 'Before the doors open');
  await press(hosts, 'Start');
  await isInside(hosts);

  for (const step of ['rpc/join_audio_room', 'functions/v1/get-live-join-token'])
    await speakers.route(`**/${step}*`, loseResponse, { times: 1 });
  await speakers.goto(`/event/${eventId}/comments`);
  await speakers.getByRole('tab', { name: 'Live' }).click();
  await press(speakers, /Before the doors open/);
  await isInside(speakers);
  const address = new URL(speakers.url()).pathname;
  await listeners.goto(address);
  await isInside(listeners);

  const seat = '**/rpc/update_my_audio_room_seat*';
  await speakers.route(seat, (route) => route.abort());
  await expectBriefly(speakers, 'We didn’t hear back', () => press(speakers, 'Raise hand'));
  await speakers.unroute(seat);
  await press(speakers, 'Raise hand');
  const bea = hosts.getByTestId(`audio-room-participant-${speaker.id}`);
  await expect(bea).toContainText(`${name} ✋`);
  await bea.getByRole('button', { name }).click();
  await expect(hosts).toHaveURL(new RegExp(`/user/${speaker.id}`));
  await hosts.goBack();
  // The media server allows a new speaker to speak only a moment after the list of speakers shows them.
  const permission = createGate();
  release = permission.promise;
  await bea.getByRole('button', { name: 'Promote' }).click();
  await expect(button(speakers, 'Turn on microphone')).toBeDisabled();
  permission.resolve();
  await press(speakers, 'Turn on microphone');
  await Promise.all([hosts, listeners].map((page) => expectToReceive(page, 'sound')));

  await bea.getByRole('button', { name: 'Demote' }).click();
  await expect(button(speakers, 'Raise hand')).toBeVisible();
  await bea.getByRole('button', { name: 'Remove' }).click();
  await hosts.getByRole('dialog').getByRole('button', { name: 'Remove' }).click();
  await expectText(speakers, 'You’re no longer in this room');
  await speakers.reload();
  await expectText(speakers, 'You’re no longer in this room');

  await press(hosts, 'Turn on microphone');
  await expectToReceive(listeners, 'sound');
  await press(hosts, 'End');
  await hosts.getByRole('dialog').getByRole('button', { name: 'End' }).click();
  await Promise.all([hosts, listeners].map((page) => expectText(page, 'This room has ended')));
  const isRecording = () =>
    hosts.evaluate(() =>
      (globalThis.mediaConnections ?? []).some((connection) =>
        connection.getSenders().some(({ track }) => track?.readyState === 'live'),
      ),
    );
  await expect.poll(isRecording).toBe(false);
});

test('a room ends for everyone in it when its host loses access to the event', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, listener] = [await createMember(), await createMember()];
  const eventId = await insertEvent(backend);
  const { data: room } = await host.client
    .rpc('open_audio_room', { p_event_id: eventId, p_title: 'Before the doors open' })
    .throwOnError();
  const pages = [await openBrowser(host), await openBrowser(listener)];
  for (const page of pages) {
    await page.goto(`/room/${room.id}`);
    await isInside(page);
  }
  await backend.sql(`update watch_events set visibility = 'private' where id = $1`, [eventId]);
  await backend.runJob('remove-outsiders');
  for (const page of pages) await expectText(page, /This room has ended|Room not found/);
});

test('a host who leaves while the room opens stays outside, and followers are notified only after the host enters', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const eventId = await insertEvent(backend);
  const page = await openBrowser(await createMember());
  const wasAnnounced = async () =>
    (await backend.sql('select is_announced from pulse_audio_rooms where event_id = $1', [eventId]))[0];
  const answer = createGate();
  await page.route('**/rpc/open_audio_room*', async (route) => {
    const response = await route.fetch();
    await answer.promise;
    await route.fulfill({ response });
  });

  await page.goto(`/event/${eventId}/comments`);
  await page.getByRole('tab', { name: 'Live' }).click();
  await press(page, /Start a room/);
  await fill(page, "What's this room about?", 'Before the doors open');
  await press(page, 'Start');
  await page.getByRole('tab', { name: 'Chat' }).click();
  const opened = page.waitForResponse(/open_audio_room/);
  answer.resolve();
  await opened;
  await page.getByRole('tab', { name: 'Live' }).click();
  const room = page.getByRole('button', { name: /Before the doors open/ });
  await expect(room).toBeVisible();
  expect(await wasAnnounced()).toEqual({ is_announced: false });
  await room.click();
  await isInside(page);
  await expect.poll(wasAnnounced).toEqual({ is_announced: true });
});
