import { AccessToken, RoomServiceClient, TrackSource, type VideoGrant } from 'livekit-server-sdk';

import { setUpTestBackend } from '../testing/testBackend';
import { hears, join, openMediaBrowser, receives, share } from './testing/mediaPage';

const VIEWER = { canPublish: false, canPublishData: true };
const SPEAKER = { canPublish: true, canPublishSources: [TrackSource.MICROPHONE] };

const backend = setUpTestBackend();
let service: RoomServiceClient;
let browser: Awaited<ReturnType<typeof openMediaBrowser>>;

beforeAll(async () => {
  service = new RoomServiceClient(backend.address.url, 'local', backend.address.secretKey);
  browser = await openMediaBrowser(backend.address.inboxUrl);
});

afterAll(() => browser.close());

function sign(identity: string, grant: VideoGrant, secret = backend.address.secretKey) {
  const token = new AccessToken('local', secret, { identity, ttl: '10m' });
  token.addGrant({ roomJoin: true, ...grant });
  return token.toJwt();
}

async function enter(room: string, identity: string, grant: VideoGrant) {
  const page = await browser.open();
  expect(await join(page, backend.address.url, await sign(identity, { room, ...grant }))).toBe('joined');
  return page;
}

test('a broadcast reaches early and late viewers until the server ends it', async () => {
  const host = await enter('show', 'host', { canPublish: true });
  const early = await enter('show', 'early', VIEWER);
  await share(host, 'Camera');
  await share(host, 'Microphone');
  const late = await enter('show', 'late', VIEWER);
  for (const viewer of [early, late]) await receives(viewer, 'host', 'frames', 'sound');

  await late.evaluate(() =>
    window.room.localParticipant.publishData(new TextEncoder().encode('clap'), { reliable: false }),
  );
  await Promise.all([host, early].map((page) => hears(page, 'dataReceived clap')));

  await service.deleteRoom('show');
  await Promise.all([host, early, late].map((page) => hears(page, 'disconnected 5')));
  expect(await service.listParticipants('show')).toEqual([]);
});

test('only a valid token opens a room, and the server can change a participant’s rights, which last after an interruption', async () => {
  const forged = await sign('stranger', { room: 'talk' }, 'another-secret-of-32-characters-or-more');
  expect(await join(await browser.open(), backend.address.url, forged)).toContain('invalid token');

  const [listener, speaker] = [
    await enter('talk', 'listener', VIEWER),
    await enter('talk', 'speaker', SPEAKER),
  ];
  // Simulate a modified client that ignores that it may not speak.
  await listener.evaluate(() => {
    window.room.localParticipant.permissions = undefined;
  });
  await expect(share(listener, 'Microphone')).rejects.toThrow('insufficient permissions');
  await expect(share(speaker, 'Camera')).rejects.toThrow('insufficient permissions');

  const setRights = (canPublish: boolean) =>
    service.updateParticipant('talk', 'listener', { permission: { canSubscribe: true, canPublish } });
  await setRights(true);
  await hears(listener, 'participantPermissionsChanged');
  await share(listener, 'Microphone');
  await receives(speaker, 'listener', 'sound');
  await listener.evaluate(() => window.room.simulateScenario('full-reconnect'));
  await hears(listener, 'reconnected');
  await receives(speaker, 'listener', 'sound');
  await setRights(false);
  await hears(speaker, 'trackUnpublished');

  await service.removeParticipant('talk', 'speaker');
  await hears(speaker, 'disconnected 4');
  await hears(listener, 'participantDisconnected');
});
