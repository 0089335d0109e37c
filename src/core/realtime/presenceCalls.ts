import type { RealtimeChannel } from '@supabase/supabase-js';

import { SECOND_MS } from '../time/durations';

/** A sixth call within half a minute has the backend close the channel. */
const MAX_CALLS = 5;
/** A second more than the backend's, since calls may arrive closer together than they were sent. */
const WINDOW_MS = 31 * SECOND_MS;

export type PresenceCalls = ReturnType<typeof createPresenceCalls>;

/** What this device announces during one visit to a channel. Changes that come too fast are merged into the last. */
export function createPresenceCalls(channel: RealtimeChannel) {
  let sentAt: number[] = [];
  let sent = '';
  let waiting: ReturnType<typeof setTimeout> | undefined;

  /** A passing state, such as typing, leaves one call for taking it back. */
  function announce(state: Record<string, unknown>, { isPassing = false } = {}): void {
    clearTimeout(waiting);
    const text = JSON.stringify(state);
    if (text === sent) return;

    const now = Date.now();
    sentAt = sentAt.filter((at) => now - at < WINDOW_MS);
    const mustExpire = sentAt.at(isPassing ? 1 - MAX_CALLS : -MAX_CALLS);
    if (mustExpire !== undefined) {
      waiting = setTimeout(() => announce(state, { isPassing }), mustExpire + WINDOW_MS - now);
      return;
    }
    sentAt.push(now);
    sent = text;
    channel.track(state).catch(() => undefined);
  }

  return { announce, stop: () => clearTimeout(waiting) };
}
