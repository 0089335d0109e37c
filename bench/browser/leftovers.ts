/*
 * Counts what a page leaves behind as the app runs: realtime channels it joined but didn't leave,
 * and timers that are still pending. Channels are followed from outside, through the frames the
 * page sends, and timers from inside, through replaced window functions. The function that
 * `watchLeftovers` returns reads both at the moment of the call.
 */
import type { Page } from '@playwright/test';

import { parseJson } from '@/core/values/read';

declare global {
  var liveTimers: Set<number>;
}

/** This function runs in the page. */
function trackTimers() {
  // Keep the native functions before they are replaced, or the wrappers would call themselves.
  const { setTimeout: startTimeout, setInterval: startInterval, clearTimeout: stop } = window;
  globalThis.liveTimers = new Set();
  const forget = (id = 0) => {
    liveTimers.delete(id);
    stop(id);
  };

  Object.assign(window, {
    setTimeout(work: (...values: unknown[]) => void, ms = 0, ...values: unknown[]) {
      const id: number = startTimeout(() => {
        // A timeout that has fired is no longer pending, even if its work throws.
        liveTimers.delete(id);
        work(...values);
      }, ms);
      liveTimers.add(id);
      return id;
    },
    setInterval(work: TimerHandler, ms = 0, ...values: unknown[]) {
      const id = startInterval(work, ms, ...values);
      liveTimers.add(id);
      return id;
    },
    clearTimeout: forget,
    clearInterval: forget,
  });
}

/** A realtime frame is `[join, reference, topic, event, payload]`. */
function readFrame(payload: string | Buffer) {
  const frame = parseJson(String(payload));
  const [, , topic, event] = Array.isArray(frame) ? frame : [];
  return { topic: String(topic), event: String(event) };
}

/** Call this before the app loads. */
export async function watchLeftovers(page: Page) {
  const channels = new Set<string>();
  let joins = 0;
  page.on('websocket', (socket) => {
    socket.on('framesent', ({ payload }) => {
      const { topic, event } = readFrame(payload);
      if (event === 'phx_leave') channels.delete(topic);
      if (event !== 'phx_join') return;
      // Joining a topic again raises `joins` but not the number of channels.
      channels.add(topic);
      joins += 1;
    });
  });
  await page.addInitScript(trackTimers);

  return async () => ({
    joins,
    channels: channels.size,
    timers: await page.evaluate(() => liveTimers.size),
  });
}
