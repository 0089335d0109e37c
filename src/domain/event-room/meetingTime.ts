import { parseClockFields } from '@/core/time/clockFields';

/** On the device's clock. Null for a time that does not exist there. */
export function parseLocalMeetingFields(date: string, time: string): Date | null {
  const instant = parseClockFields({ date, time });
  return instant === null ? null : new Date(instant);
}
