/*
 * Prints a tagged console line with its data, minus null fields and fields whose key matches
 * SECRET_KEY.
 */
import type { UnknownRecord } from '../values/read';

const SECRET_KEY = /token|secret|jwt|authorization|password|api_?key/i;

export function liveHostLog(message: string, data: UnknownRecord = {}): void {
  const fields = Object.entries(data).filter(([key, value]) => value != null && !SECRET_KEY.test(key));
  console.log(`[LIVE_HOST] ${message}`, Object.fromEntries(fields));
}
