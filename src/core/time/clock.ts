import { createEmitter } from '../async/emitter';
import { SECOND_MS } from './durations';

/** The `Date` header has only whole seconds, and a busy server may send one that is a second old. */
const HEADER_ERROR_MS = 2 * SECOND_MS;
const NOTICEABLE_MS = 5 * SECOND_MS;

const corrections = createEmitter();
/** How far the backend's clock is ahead of the device's clock. */
let aheadMs = 0;

/** Calls the listener when the time was wrong by more than a few seconds and has been corrected. */
export const onClockCorrected = corrections.subscribe;

/** The time on the device's own clock. Use it for durations, and for times that never leave the device. */
export function deviceTime(): number {
  return Date.now();
}

/**
 * The time on the backend's clock, in epoch milliseconds. Use it for comparisons with times that the backend stores or
 * sends, because the device's clock may be wrong by minutes or hours.
 */
export function currentTime(): number {
  return Date.now() + aheadMs;
}

export function currentDate(): Date {
  return new Date(currentTime());
}

/**
 * Corrects the clock with the `Date` header of a response. `sentAt` is the device's time at which the request was sent.
 * The backend wrote the header between that moment and now, which limits the possible corrections. If the current
 * correction is within these limits, it stays the same.
 */
export function correctClock(dateHeader: string | null, sentAt: number): void {
  const writtenAt = Date.parse(dateHeader ?? '');
  if (Number.isNaN(writtenAt)) return;

  const before = aheadMs;
  aheadMs = Math.min(Math.max(aheadMs, writtenAt - Date.now()), writtenAt + HEADER_ERROR_MS - sentAt);
  if (Math.abs(aheadMs - before) >= NOTICEABLE_MS) corrections.emit();
}
