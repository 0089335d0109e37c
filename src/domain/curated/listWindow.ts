/*
 * Counts how many of a list's events start soon or later, and turns the counts into a translated
 * caption.
 */
import type { Translate } from '@i18n/translationKey';

import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

export const CURATED_ACTIVE_WINDOW_DAYS = 21;

/** Pass only the start times of events that haven't ended. */
export function summarizeCuratedListWindow(
  startTimes: readonly (string | null | undefined)[],
  now: number = currentTime(),
): { total: number; inWindow: number; later: number } {
  const windowEnd = now + CURATED_ACTIVE_WINDOW_DAYS * DAY_MS;
  // Missing and unreadable times are dropped, so they don't count in the total either.
  const starts = startTimes.flatMap((start) => parseInstant(start) ?? []);
  // There is no lower bound: an event that has already started counts as in the window. One that
  // starts exactly at the end counts as later.
  const inWindow = starts.filter((start) => start < windowEnd).length;
  return { total: starts.length, inWindow, later: starts.length - inWindow };
}

export function curatedListWindowCaption(
  startTimes: readonly (string | null | undefined)[],
  t: Translate,
  now?: number,
): string | null {
  const { total, inWindow, later } = summarizeCuratedListWindow(startTimes, now);
  if (total === 0) return null;
  // With 2 events in the window and 3 later, count is 2. With none in the window, count is 3, the
  // later ones.
  const values = { count: inWindow === 0 ? later : inWindow, later, days: CURATED_ACTIVE_WINDOW_DAYS };
  if (inWindow === 0) return t('curatedLists.window.later', values);
  return t(later === 0 ? 'curatedLists.window.soon' : 'curatedLists.window.soonAndLater', values);
}
