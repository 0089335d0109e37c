import type { RealtimeChannel } from '@supabase/supabase-js';

import { SECOND_MS } from '../time/durations';

/** The backend closes a channel at the sixth call within half a minute. */
const MAX_CALLS = 5;
/** One second longer than the backend's limit, because calls may arrive closer together than they were sent. */
const WINDOW_MS = 31 * SECOND_MS;

export type PresenceCalls = ReturnType<typeof createPresenceCalls>;

/** If the state changes too often, only the latest state is sent, as soon as the limit allows. */
export function createPresenceCalls(channel: RealtimeChannel) {
  let sentAt: number[] = [];
  let sent = '';
  let waiting: ReturnType<typeof setTimeout> | undefined;

  /** Set `isTemporary` for a temporary state, such as typing. It leaves one call free to end that state. */
  function announce(state: Record<string, unknown>, { isTemporary = false } = {}): void {
    clearTimeout(waiting);
    const text = JSON.stringify(state);
    if (text === sent) return;

    const now = Date.now();
    sentAt = sentAt.filter((at) => now - at < WINDOW_MS);
    const mustExpire = sentAt.at(isTemporary ? 1 - MAX_CALLS : -MAX_CALLS);
    if (mustExpire !== undefined) {
      waiting = setTimeout(() => announce(state, { isTemporary }), mustExpire + WINDOW_MS - now);
      return;
    }
    sentAt.push(now);
    sent = text;
    channel.track(state).catch(() => undefined);
  }

  return { announce, stop: () => clearTimeout(waiting) };
}
