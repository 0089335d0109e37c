/*
 * Reads a stored preference row into typed score maps. Each map is checked entry by entry, so
 * `boostMaps.ts` can do arithmetic on the scores without meeting malformed values.
 */
import { isFiniteNumber, readRecord, readString, type UnknownRecord } from '@/core/values/read';

export type ScoreMap = Readonly<Record<string, number>>;

export interface AttendanceScores {
  categoryScores: ScoreMap;
  organizerScores: ScoreMap;
  venueScores: ScoreMap;
  neighborhoodScores: ScoreMap;
  cityScores: ScoreMap;
  vibeScores: ScoreMap;
}

/** Scores that the server derives from a member's saves and RSVPs. Those from check-ins are in `attendanceScores`. */
export interface UserPreferenceProfile extends AttendanceScores {
  userId: string;
  sceneScores: ScoreMap;
  teamScores: ScoreMap;
  preferredDays: ScoreMap;
  preferredTimeRanges: ScoreMap;
  pricePreference: ScoreMap;
  attendanceScores: AttendanceScores;
  updatedAt: string | null;
}

/**
 * Drops a bad entry without losing the rest: { music: 3, art: null } becomes { music: 3 }. Scores
 * aren't converted or limited to a range.
 */
function readScores(value: unknown): ScoreMap {
  return Object.fromEntries(
    Object.entries(readRecord(value)).flatMap(([key, score]) =>
      isFiniteNumber(score) ? [[key, score]] : [],
    ),
  );
}

/**
 * Used for the row itself and for the record nested in `attendance_scores`, which has the same
 * column names.
 */
function readSharedScores(row: UnknownRecord): AttendanceScores {
  return {
    categoryScores: readScores(row.category_scores),
    organizerScores: readScores(row.organizer_scores),
    venueScores: readScores(row.venue_scores),
    neighborhoodScores: readScores(row.neighborhood_scores),
    cityScores: readScores(row.city_scores),
    vibeScores: readScores(row.vibe_scores),
  };
}

export function mapPreferenceProfileRow(row: UnknownRecord & { user_id: string }): UserPreferenceProfile {
  return {
    userId: row.user_id,
    ...readSharedScores(row),
    sceneScores: readScores(row.scene_scores),
    teamScores: readScores(row.team_scores),
    preferredDays: readScores(row.preferred_days),
    preferredTimeRanges: readScores(row.preferred_time_ranges),
    pricePreference: readScores(row.price_preference),
    attendanceScores: readSharedScores(readRecord(row.attendance_scores)),
    updatedAt: readString(row.updated_at),
  };
}

/**
 * Goes through the row mapper with nothing but the id, so a map added there also gets its empty
 * value here. `buildPreferenceProfileBoostMap` then returns no boosts.
 */
export function buildEmptyUserPreferenceProfile(userId: string): UserPreferenceProfile {
  return mapPreferenceProfileRow({ user_id: userId });
}
