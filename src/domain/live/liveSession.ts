/*
 * Defines the app's form of a live session, maps database rows to it, and judges whether a session
 * is really live. The status alone isn't trusted: the session is also passed to the shared rules
 * for ended items and proven broadcasts. These rules expect other field names, so small adapters
 * add them to the session. The current time can be passed in, which makes the answers repeatable.
 */
import { featureFlags } from '@config/featureFlags';

import type { Tables } from '@/core/backend/database.generated';
import { currentTime } from '@/core/time/clock';
import { isProvenLiveSession } from '@/domain/events/time/liveWindows';
import { isEnded, type LiveStatusInput } from '@/domain/pulse/liveStatus';

import {
  type LiveSceneCategory,
  resolveLiveSessionDescription,
  resolveLiveSessionSceneCategory,
} from './liveMetadata';

/** The title may be a placeholder, such as "Live now". `resolveLiveSessionDisplayTitle` leaves out placeholders. */
export type PulseLiveSession = {
  id: string;
  createdBy: string;
  title: string;
  caption: string | null;
  cityKey: string;
  eventId: string | null;
  placeId: string | null;
  matchId: string | null;
  teamId: string | null;
  countryCode: string | null;
  sceneCategory?: LiveSceneCategory;
  /** "live", "ended" or "removed". */
  status: string;
  /** "public", "followers" or "private". */
  visibility: string;
  /**
   * The counts and times are copied from the row without checks, so code that displays them has to
   * handle odd values itself.
   */
  viewerCount: number;
  clipCount: number;
  highlightScore: number;
  startedAt: string;
  endedAt: string | null;
  lastHeartbeatAt: string | null;
  createdAt: string;
  updatedAt: string;
};

export function isGoLiveAvailable(): boolean {
  return featureFlags.enableGoLive;
}

export function mapLiveSessionRow(row: Tables<'pulse_live_sessions'>): PulseLiveSession {
  // The category and the description are both read from the raw row. That matters because the
  // mapped caption may have lost its category prefix, so the category can't be recovered from it
  // later. An empty description becomes null.
  return {
    id: row.id,
    createdBy: row.created_by,
    title: row.title,
    caption: resolveLiveSessionDescription(row) || null,
    cityKey: row.city_key,
    eventId: row.event_id,
    placeId: row.place_id,
    matchId: row.match_id,
    teamId: row.team_id,
    countryCode: row.country_code,
    sceneCategory: resolveLiveSessionSceneCategory(row),
    status: row.status,
    visibility: row.visibility,
    viewerCount: row.viewer_count,
    clipCount: row.clip_count,
    highlightScore: row.highlight_score,
    startedAt: row.started_at,
    endedAt: row.ended_at,
    lastHeartbeatAt: row.last_heartbeat_at,
    createdAt: row.created_at,
    updatedAt: row.updated_at,
  };
}

/**
 * The spread keeps the session's own fields, and the added names repeat some of them for the
 * shared status rules. The start is passed under two names.
 */
export function liveSessionToLiveStatusInput(session: PulseLiveSession): LiveStatusInput {
  return {
    ...session,
    liveStatus: session.status,
    isLive: session.status === 'live',
    startsAt: session.startedAt,
    endsAt: session.endedAt,
    liveSessionStartedAt: session.startedAt,
  };
}

/**
 * The default time is read anew on each call. Callers that compare several sessions can pass one
 * time for all of them.
 */
export function isBroadcasting(session: PulseLiveSession, nowMs = currentTime()): boolean {
  return isProvenLiveSession({ ...session, sessionStatus: session.status, nowMs });
}

/** A session that started too long ago counts as ended. The limit is the same as for an event without an end time. */
export function isLiveNowSession(session: PulseLiveSession, nowMs = currentTime()): boolean {
  // All three conditions must hold, and both time checks get the same moment. This is stricter
  // than the broadcast check alone, since it also requires the "live" status and a session that
  // hasn't ended by the shared rules.
  return (
    session.status === 'live' &&
    !isEnded(liveSessionToLiveStatusInput(session), nowMs) &&
    isBroadcasting(session, nowMs)
  );
}
