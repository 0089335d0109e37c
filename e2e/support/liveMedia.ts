import type { Page } from '@playwright/test';

import { FAKE_MEDIA_ARGS } from '@dev/web/findChromium';

import { expect } from './journey';

declare global {
  var mediaConnections: RTCPeerConnection[] | undefined;
  var screenLocks: WakeLockSentinel[] | undefined;
}

/**
 * Pass this to `test.use` for real broadcasts and voices. The picture and sound come from the browser's simulated
 * camera and microphone.
 */
export const WITH_FAKE_DEVICES = {
  launchOptions: { executablePath: process.env.CHROMIUM_PATH, args: FAKE_MEDIA_ARGS },
  // Without `screen-wake-lock`, headless Chromium refuses to keep the screen on.
  permissions: ['screen-wake-lock', 'camera', 'microphone'],
};

/** Matches a recording's length of two seconds or more, because a slow machine may never show exactly two. */
export const TWO_SECONDS = /0:(0[2-9]|[1-5]\d)/;

/** Call this before the page is opened. */
export const watchMedia = (page: Page) =>
  page.addInitScript(() => {
    const connections: RTCPeerConnection[] = (globalThis.mediaConnections = []);
    globalThis.RTCPeerConnection = class extends RTCPeerConnection {
      constructor(configuration?: RTCConfiguration) {
        super(configuration);
        connections.push(this);
      }
    };
    const locks: WakeLockSentinel[] = (globalThis.screenLocks = []);
    const { wakeLock } = navigator;
    const request = wakeLock.request.bind(wakeLock);
    wakeLock.request = async (type) => {
      const lock = await request(type);
      locks.push(lock);
      return lock;
    };
  });

export const expectScreenKeptOn = (page: Page, isKeptOn: boolean) =>
  expect
    .poll(() => page.evaluate(() => globalThis.screenLocks?.some(({ released }) => !released)))
    .toBe(isKeptOn);

const countReceived = (page: Page) =>
  page.evaluate(async () => {
    const seen = { picture: 0, sound: 0 };
    for (const connection of globalThis.mediaConnections ?? []) {
      const statistics = await connection.getStats();
      statistics.forEach((entry) => {
        if (entry.type !== 'inbound-rtp') return;
        seen.picture += entry.framesDecoded ?? 0;
        seen.sound += entry.totalAudioEnergy ?? 0;
      });
    }
    return seen;
  });

export async function expectToReceive(page: Page, ...kinds: ('picture' | 'sound')[]) {
  const before = await countReceived(page);
  await expect(async () => {
    const now = await countReceived(page);
    for (const kind of kinds) expect(now[kind], kind).toBeGreaterThan(before[kind]);
  }).toPass();
}
