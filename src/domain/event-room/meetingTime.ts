export type MeetingFields = { date: string; time: string };

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** "YYYY-MM-DD" and "HH:MM" on the device's clock. */
export function toLocalMeetingFields(at: Date): MeetingFields {
  return {
    date: `${at.getFullYear()}-${twoDigits(at.getMonth() + 1)}-${twoDigits(at.getDate())}`,
    time: `${twoDigits(at.getHours())}:${twoDigits(at.getMinutes())}`,
  };
}

/** Null also for a day that its month lacks, and for a time that a clock change skips. */
export function parseLocalMeetingFields(date: string, time: string): Date | null {
  const at = new Date(`${date}T${time}:00`);
  const written = toLocalMeetingFields(at);
  return written.date === date && written.time === time && !Number.isNaN(at.getTime()) ? at : null;
}
