import { chromium, type Browser, type Page } from '@playwright/test';
import { build } from 'esbuild';
import type * as LiveKit from 'livekit-client';

import { PATIENCE_MS } from '@dev/testing/patience';
import { FAKE_MEDIA_ARGS, findChromium } from '@dev/web/findChromium';

import { eventually } from '../../testing/eventually';

declare global {
  interface Window {
    LiveKit: typeof LiveKit;
    room: LiveKit.Room;
    events: string[];
  }
}

export async function openMediaBrowser(pageUrl: string) {
  const executablePath = await findChromium();
  const [browser, bundle] = await Promise.all([
    chromium.launch({
      executablePath,
      args: [...FAKE_MEDIA_ARGS, '--autoplay-policy=no-user-gesture-required'],
    }),
    build({
      stdin: {
        contents: "import * as LiveKit from 'livekit-client'; window.LiveKit = LiveKit;",
        resolveDir: __dirname,
      },
      bundle: true,
      write: false,
    }),
  ]);
  const script = bundle.outputFiles[0]?.text ?? '';
  return { open: () => openPage(browser, pageUrl, script), close: () => browser.close() };
}

async function openPage(browser: Browser, url: string, script: string): Promise<Page> {
  const page = await (await browser.newContext()).newPage();
  await page.goto(url);
  await page.addScriptTag({ content: script });
  return page;
}

export function join(page: Page, url: string, token: string): Promise<string> {
  return page.evaluate(
    async ([address, entry]) => {
      window.room = new window.LiveKit.Room();
      window.events = [];
      for (const event of Object.values(window.LiveKit.RoomEvent)) {
        window.room.on(event, (detail: unknown) => {
          const text = detail instanceof Uint8Array ? new TextDecoder().decode(detail) : detail;
          const isPlain = typeof text === 'string' || typeof text === 'number';
          window.events.push(isPlain ? `${event} ${text}` : event);
        });
      }
      return window.room.connect(address, entry).then(
        () => 'joined',
        (error: Error) => error.message,
      );
    },
    [url, token] as const,
  );
}

export const hears = (page: Page, event: string) =>
  page.waitForFunction((name) => window.events.includes(name), event, { timeout: PATIENCE_MS });

export const share = (page: Page, device: 'Camera' | 'Microphone') =>
  page.evaluate(async (name) => {
    await window.room.localParticipant[`set${name}Enabled`](true);
  }, device);

function countMedia(page: Page, identity: string) {
  return page.evaluate(async (name) => {
    const seen = { frames: 0, sound: 0 };
    const sender = window.room.remoteParticipants.get(name);
    for (const { track } of sender?.trackPublications.values() ?? []) {
      // The browser decodes sound only while an element plays it.
      if (track?.attachedElements.length === 0) track.attach();
      const statistics = await track?.receiver?.getStats();
      statistics?.forEach((entry) => {
        seen.frames += entry.framesDecoded ?? 0;
        seen.sound += entry.type === 'inbound-rtp' ? (entry.totalAudioEnergy ?? 0) : 0;
      });
    }
    return seen;
  }, identity);
}

export async function receives(page: Page, identity: string, ...kinds: ('frames' | 'sound')[]) {
  const before = await countMedia(page, identity);
  await eventually(async () => {
    const now = await countMedia(page, identity);
    const missing = kinds.filter((kind) => now[kind] <= before[kind]);
    if (missing.length > 0) throw new Error(`No ${missing.join(' and ')} from ${identity}`);
  });
}
