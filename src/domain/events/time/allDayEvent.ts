/*
 * Treats an event as all-day if any of three flags says so; a false flag on the event doesn't
 * override the payload.
 */
import { trimToLowerCase } from '@/core/text/trim';

import { asJsonObject } from '../rowValues';

const TRUE_WORDS = new Set(['true', 't', '1', 'yes']);

function isSet(flag: unknown): boolean {
  return flag === true || TRUE_WORDS.has(trimToLowerCase(flag));
}

export function isAllDayEvent(event: { isAllDay?: boolean | null; sourcePayload?: unknown }): boolean {
  const payload = asJsonObject(event.sourcePayload);
  return event.isAllDay === true || isSet(payload?.isAllDay) || isSet(payload?.all_day);
}
