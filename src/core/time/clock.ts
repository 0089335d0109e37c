import { createEmitter } from '../async/emitter';
import { SECOND_MS } from './durations';

/** An answer's `Date` has whole seconds, and a busy server may write one that is a second old. */
const HEADER_ERROR_MS = 2 * SECOND_MS;
const NOTICEABLE_MS = 5 * SECOND_MS;

const corrections = createEmitter();
/** How far the backend's clock is ahead of the device's. */
let aheadMs = 0;

/** Tells that the time was found to be wrong by more than a few seconds. */
export const onClockCorrected = corrections.subscribe;

/** The device's own clock, for durations and for times that never leave the device. */
export function deviceTime(): number {
  return Date.now();
}

/**
 * The time by the backend's clock, in epoch milliseconds. Compare every time that the backend stores or sends with this one,
 * since the device's clock may be minutes or hours off.
 */
export function currentTime(): number {
  return Date.now() + aheadMs;
}

export function currentDate(): Date {
  return new Date(currentTime());
}

/**
 * Corrects the time by the `Date` header of an answer to a request sent at `sentAt`, a time of the device. The backend wrote
 * it after that moment and before now, so a clock that agrees with these limits is left alone.
 */
export function correctClock(dateHeader: string | null, sentAt: number): void {
  const writtenAt = Date.parse(dateHeader ?? '');
  if (Number.isNaN(writtenAt)) return;

  const before = aheadMs;
  aheadMs = Math.min(Math.max(aheadMs, writtenAt - Date.now()), writtenAt + HEADER_ERROR_MS - sentAt);
  if (Math.abs(aheadMs - before) >= NOTICEABLE_MS) corrections.emit();
}
