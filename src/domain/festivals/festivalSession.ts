/*
 * Turns festival session rows into the objects that the app uses and updates their saved state.
 * The row supplies the performance itself, while the saved flag, the social room and the status of
 * the whole festival come from the caller.
 */
import type { Tables } from '@/core/backend/database.generated';
import { isOneOf } from '@/core/values/read';

/** Used for a performance without its own time zone. */
export const FESTIVAL_HUB_TIMEZONE = 'America/Tijuana';

/** If the whole festival is cancelled or postponed, so are its performances. */
export const CALLED_OFF_STATUSES = ['cancelled', 'postponed'] as const;

export type FestivalSession = {
  id: string;
  parentEventId: string;
  title: string;
  artistName: string;
  /** "YYYY-MM-DD". A performance after midnight belongs to the previous day. */
  festivalDay: string;
  /**
   * startsAt can fall on the calendar day after festivalDay, so don't derive one from the other.
   */
  startsAt: string;
  endsAt: string;
  timezone: string;
  stageName: string;
  stageType: string;
  status: string;
  sourceUrl: string | null;
  sourceVersion: string | null;
  saved: boolean;
  socialRoomId: string | null;
};

/**
 * The performance's own status is checked first, so a cancelled one stays "cancelled" at a
 * postponed festival. If only the festival is called off, its status replaces the row's. An empty
 * time zone gets the default, like a missing one.
 */
export function mapFestivalSessionRow(
  row: Tables<'festival_sessions'>,
  {
    festivalStatus,
    ...own
  }: Pick<FestivalSession, 'saved' | 'socialRoomId'> & { festivalStatus: string | undefined },
): FestivalSession {
  return {
    id: row.id,
    parentEventId: row.parent_event_id,
    title: row.title,
    artistName: row.artist_name,
    festivalDay: row.festival_day.slice(0, 10),
    startsAt: row.starts_at,
    endsAt: row.ends_at,
    timezone: row.timezone || FESTIVAL_HUB_TIMEZONE,
    stageName: row.stage_name,
    stageType: row.stage_type,
    status: [row.status, festivalStatus].find((status) => isOneOf(status, CALLED_OFF_STATUSES)) ?? row.status,
    sourceUrl: row.source_url,
    sourceVersion: row.source_version,
    ...own,
  };
}

/**
 * Returns a new array and copies only the matching session. The others keep their identity, and an
 * unknown ID changes nothing.
 */
export function withSaved(
  sessions: readonly FestivalSession[],
  sessionId: string,
  saved: boolean,
): FestivalSession[] {
  return sessions.map((session) => (session.id === sessionId ? { ...session, saved } : session));
}
