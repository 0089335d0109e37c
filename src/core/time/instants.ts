import { currentTime } from './clock';

/** Epoch milliseconds or a date. */
export type Instant = number | Date;

export function parseInstant(value: unknown): number | null {
  if (typeof value !== 'string' && typeof value !== 'number' && !(value instanceof Date)) return null;
  const time = typeof value === 'string' ? Date.parse(value.trim()) : new Date(value).getTime();
  return Number.isNaN(time) ? null : time;
}

export function toIso(instant: Instant): string {
  return new Date(instant).toISOString();
}

export function nowIso(): string {
  return toIso(currentTime());
}
