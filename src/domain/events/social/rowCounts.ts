/*
 * Works out an event's counts from rows that may hold the same count under several names. The
 * order of the candidates sets their priority.
 */
import { firstEmbeddedRecord, parseOptionalNumber } from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';

export interface WatchEventRowCounts {
  goingCount: number;
  interestedCount: number;
  hereNowCount: number;
}

const INTERESTED_COLUMNS = ['maybe_count', 'interested_count', 'maybeCount', 'interestedCount'] as const;

/**
 * Only unreadable candidates are skipped, so a 0 wins over later ones. The result is a whole
 * number of at least 0: 'abc', '4.7' and 9 give 4.
 */
function firstCount(...candidates: unknown[]): number {
  const count = candidates.map(parseOptionalNumber).find((value) => value !== undefined);
  return Math.max(0, Math.floor(count ?? 0));
}

/** Prefers the RSVP counts of an embedded row, since they are more recent. */
export function resolveWatchEventSocialCountsFromRow(row: WatchEventRow): WatchEventRowCounts {
  // The empty record lets the lookups below find undefined and move on to the row's own columns.
  const embedded =
    firstEmbeddedRecord(row.watch_event_counts) ?? firstEmbeddedRecord(row.event_social_counts) ?? {};
  return {
    goingCount: firstCount(
      embedded.going_count,
      embedded.goingCount,
      row.going_count,
      row.goingCount,
      row.rsvp_count,
      row.rsvpCount,
    ),
    interestedCount: firstCount(
      ...[embedded, row].flatMap((record) => INTERESTED_COLUMNS.map((column) => record[column])),
    ),
    hereNowCount: firstCount(row.here_now_count, row.hereNowCount),
  };
}
