import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingColumnError } from '@/core/backend/databaseErrors';
import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { captureAccount } from '@/core/session/account';
import { type AuthSession, hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession } from '@/core/session/sessionStore';
import {
  buildEmptyUserPreferenceProfile,
  mapPreferenceProfileRow,
  type UserPreferenceProfile,
} from '@/domain/ranking/signals/preferenceProfile';

const COLUMNS =
  'user_id, category_scores, organizer_scores, venue_scores, scene_scores, team_scores, neighborhood_scores, city_scores, vibe_scores, preferred_days, preferred_time_ranges, price_preference, updated_at';

export function settledMemberId(session: AuthSession): string | null {
  return hasRealBackendSession(session) && session.resolution !== 'recovering'
    ? (session.userId ?? null)
    : null;
}

async function fetchUserPreferenceProfileFromBackend(
  client: BackendClient,
  userId: string,
): Promise<UserPreferenceProfile | null> {
  const full = await client
    .from('user_preference_profiles')
    .select(`${COLUMNS}, attendance_scores`)
    .eq('user_id', userId)
    .maybeSingle();
  const { data, error } = isMissingColumnError(full.error, 'attendance_scores')
    ? await client.from('user_preference_profiles').select(COLUMNS).eq('user_id', userId).maybeSingle()
    : full;
  return error ? null : mapPreferenceProfileRow(data ?? { user_id: userId });
}

export async function fetchCachedUserPreferenceProfile(userId: string): Promise<UserPreferenceProfile> {
  const client = getSupabaseSafe();
  const account = captureAccount();
  const isCurrent = () => account.isCurrent() && settledMemberId(getAuthSession()) === userId;
  if (!client || !isCurrent()) return buildEmptyUserPreferenceProfile(userId);

  const { data } = await getOrFetch(
    `user:${userId}:preferenceProfile:v3:${account.generation}`,
    () => fetchUserPreferenceProfileFromBackend(client, userId),
    {
      ttlMs: CACHE_TTL.preferenceProfile,
      staleTtlMs: 4 * CACHE_TTL.preferenceProfile,
      shouldCache: (profile) => profile !== null && isCurrent(),
    },
  );
  return data && isCurrent() ? data : buildEmptyUserPreferenceProfile(userId);
}
