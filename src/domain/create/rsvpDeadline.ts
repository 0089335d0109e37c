import { trimToEmpty } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';
import { CREATE_DATE_ISO_REGEX, isValidCreateTimeHHmm } from '@/domain/events/time/createClock';

import { formatCreateWhenSegmentDate } from './scheduleLabels';
import { formatCreateWhenTimeLabel } from './timeSlots';

/** Stored as "YYYY-MM-DD" or "YYYY-MM-DD HH:mm". An empty `date` means that there is no deadline. */
export interface CreateRsvpDeadline {
  date: string;
  time?: string;
}

const NO_RSVP_DEADLINE_SUMMARY = 'Add RSVP deadline';

const DAY_AND_TIME = /^(\S{10})(?:[ T](\S{5}))?$/;

export function parseCreateRsvpDeadline(text: string | null | undefined): CreateRsvpDeadline {
  const [, date = '', time] = DAY_AND_TIME.exec(trimToEmpty(text)) ?? [];
  if (!CREATE_DATE_ISO_REGEX.test(date)) return { date: '' };
  if (time === undefined) return { date };
  return isValidCreateTimeHHmm(time) ? { date, time } : { date: '' };
}

export function composeCreateRsvpDeadline({ date, time = '' }: CreateRsvpDeadline): string {
  const day = date.trim();
  if (!CREATE_DATE_ISO_REGEX.test(day)) return '';
  return isValidCreateTimeHHmm(time) ? `${day} ${time.trim()}` : day;
}

export function formatCreateRsvpDeadlineSummary(text: string | null | undefined): string {
  const { date, time } = parseCreateRsvpDeadline(text);
  if (!date) return NO_RSVP_DEADLINE_SUMMARY;
  return joinLine(formatCreateWhenSegmentDate(date), time && formatCreateWhenTimeLabel(time));
}
