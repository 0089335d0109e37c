/*
 * Converts a draft's capacity and RSVP deadline, both kept as text, to column values, and lays the
 * values of a stored row back over a draft's extras. Both directions share the deadline helpers in
 * rsvpWindow, which convert between a civil deadline and a UTC instant.
 */
import { trimToEmpty } from '@/core/text/trim';

import type { EventZoneInput } from './eventTimeZone';
import { rsvpClosesAtToDeadline, rsvpDeadlineToClosesAt } from './rsvpWindow';

const MAX_LISTED_CAPACITY = 100_000;
const DIGITS_ONLY = /^\d+$/;

interface ListingExtras {
  eventCapacity?: string;
  rsvpDeadline?: string;
}

/**
 * The pattern rejects text that Number would accept, such as "1e3" or "2.5". "0" and "100001" are
 * all digits but fail the range, so they give null too.
 */
export function parseListedCapacity(text: string | null | undefined): number | null {
  const digits = trimToEmpty(text);
  const capacity = Number(digits);
  return DIGITS_ONLY.test(digits) && capacity >= 1 && capacity <= MAX_LISTED_CAPACITY ? capacity : null;
}

export function watchEventListingColumns(draft: ListingExtras & EventZoneInput): {
  listed_capacity: number | null;
  rsvp_closes_at: string | null;
} {
  return {
    listed_capacity: parseListedCapacity(draft.eventCapacity),
    rsvp_closes_at: rsvpDeadlineToClosesAt(draft),
  };
}

export function overlayWatchEventListingExtras<Extras extends ListingExtras>(
  extras: Extras | null | undefined,
  row: {
    listedCapacity?: number | null;
    rsvpClosesAt?: string | null;
    cityKey?: string | null;
    timeZone?: string;
  },
): (Partial<Extras> & ListingExtras) | null {
  const stored: ListingExtras = {};
  if ((row.listedCapacity ?? 0) >= 1) stored.eventCapacity = String(row.listedCapacity);
  const deadline = rsvpClosesAtToDeadline(row.rsvpClosesAt, row.cityKey, row.timeZone);
  if (deadline) stored.rsvpDeadline = deadline;

  // Null means that neither side has anything. Otherwise stored values replace extras of the same
  // key, and other extras stay.
  if (!extras && Object.keys(stored).length === 0) return null;
  const base: Partial<Extras> = extras ?? {};
  return { ...base, ...stored };
}
