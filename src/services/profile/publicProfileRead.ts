import { raceTimeout } from '@/core/async/timeout';
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isRecord, readRecord } from '@/core/values/read';
import { canViewProfilePassport, parseProfilePrivacyMode } from '@/domain/profile/privacyMode';
import {
  mapPublicProfilePayload,
  type PublicUserProfile,
  resolvePublicProfileRpcForViewer,
} from '@/domain/profile/publicProfile';

import { fetchFanScoreTotalsForUser } from './fanScoreReads';

type Read = { client: BackendClient; targetUserId: string; viewerUserId: string | null };
type Answer = BackendResult<PublicUserProfile>;

const PROFILE_UNAVAILABLE_MESSAGE = 'outcomes.profileUnavailable';
const INTERACTION_WAIT_MS = 1500;

const fail = createFailures({ feature: 'profile', action: 'fetchPublicProfile' });

function refuse(reason: string, { targetUserId }: Read): BackendErrorResult {
  const options = { sourceStatus: 'fallback', recoverable: false, logData: { targetUserId } } as const;
  return reason === 'profile_not_found'
    ? fail.notFound(reason, { ...options, userMessage: PROFILE_UNAVAILABLE_MESSAGE })
    : fail.withCode('RLS_DENIED', reason, { ...options, userMessage: 'outcomes.profilePrivate' });
}

async function fetchPublicProfileViaRpc(read: Read): Promise<Answer> {
  const { data, error } = await read.client.rpc('get_public_user_profile', {
    p_target_user_id: read.targetUserId,
  });
  if (isMissingProcedureError(error)) {
    return fail.withCode('SCHEMA_UNAVAILABLE', 'public_profile_rpc_missing', { recoverable: false });
  }
  if (error)
    return fail.fromDatabase(error, { sourceStatus: 'fallback', unreachable: 'public_profile_read_failed' });

  const payload = readRecord(data);
  const outcome = resolvePublicProfileRpcForViewer(
    payload,
    read.viewerUserId,
    payload.viewerFollows === true,
  );
  return typeof outcome === 'string' ? refuse(`profile_${outcome}`, read) : createBackendSuccess(outcome);
}

async function viewerFollowsTarget({ client, viewerUserId, targetUserId }: Read): Promise<boolean> {
  if (!viewerUserId || viewerUserId === targetUserId) return false;
  const { data } = await client
    .from('user_follows')
    .select('id')
    .eq('user_id', viewerUserId)
    .eq('followed_user_id', targetUserId)
    .limit(1)
    .throwOnError();
  return data.length > 0;
}

async function fetchPublicProfileFallback(read: Read): Promise<Answer> {
  const { client, targetUserId, viewerUserId } = read;
  const [cardRead, listingRead, passportRead, score, follows] = await Promise.all([
    client.rpc('get_profile_cards', { p_ids: [targetUserId] }).maybeSingle(),
    client.from('public_discoverable_profiles').select().eq('user_id', targetUserId).maybeSingle(),
    client.from('fan_passports').select().eq('user_id', targetUserId).maybeSingle(),
    fetchFanScoreTotalsForUser(targetUserId),
    viewerFollowsTarget(read),
  ]);

  const { data: card } = cardRead;
  const { data: listing } = listingRead;
  if (!card && !listing) {
    const error = cardRead.error ?? listingRead.error;
    return error ? fail.fromDatabase(error, { sourceStatus: 'fallback' }) : refuse('profile_not_found', read);
  }

  const mode = parseProfilePrivacyMode(card?.privacy_visibility);
  if (
    !follows &&
    !canViewProfilePassport({ viewerUserId }, { userId: targetUserId, profileVisibility: mode })
  ) {
    return refuse(`profile_${mode}`, read);
  }

  const fanPulse = score.ok ? score.data : null;
  const profile = mapPublicProfilePayload(targetUserId, {
    displayName: listing?.display_name ?? card?.display_name,
    username: listing?.username ?? card?.username,
    avatarUrl: listing?.avatar_url ?? card?.avatar_url,
    coverUrl: card?.cover_url,
    bio: listing?.bio ?? card?.bio,
    pronouns: card?.pronouns,
    websiteUrl: card?.website_url,
    instagramHandle: card?.instagram_handle,
    profileVisibility: mode,
    city: listing?.city,
    cityKey: listing?.city_key,
    interestLabels: passportRead.data?.interest_clusters,
    tribes: passportRead.data?.followed_tribes,
    languages: passportRead.data?.languages,
    teams: listing?.followed_teams,
    fanPulse: { total: fanPulse?.total, ...fanPulse?.breakdown },
    isVerified: card?.is_verified,
    showCity: card?.show_city,
    showLinks: card?.show_links,
    showInterests: mode !== 'private',
    showTribes: mode !== 'private',
    showCreatedEvents: mode === 'public',
    allowMessages: mode !== 'private',
  });
  return createBackendSuccess({
    ...profile,
    viewerHasPrivateAccess: follows,
    followingCount: undefined,
    followersCount: undefined,
  });
}

async function fetchProfile(read: Read): Promise<Answer> {
  const direct = await fetchPublicProfileViaRpc(read);
  if (direct.ok) return direct;

  const fallback = await fetchPublicProfileFallback(read).catch((error: unknown) =>
    fail.fromDatabase(error, { sourceStatus: 'fallback' }),
  );
  if (!fallback.ok && fallback.error.code === 'RLS_DENIED') return fallback;
  // If the server refused, keep that result. The fallback can only provide a more precise reason.
  if (direct.error.code === 'RLS_DENIED') return direct;
  return fallback.ok || (fallback.error.recoverable && !direct.error.recoverable) ? fallback : direct;
}

async function fetchInteractionRights({ client, targetUserId }: Read): Promise<unknown> {
  const { data } = await client.rpc('get_profile_interaction_privacy', { p_target_user_id: targetUserId });
  return data;
}

/**
 * If the profile is refused, the error's message is "profile_private", "profile_event_only", "profile_not_visible" or
 * "profile_not_found". The status is "mixed" if the viewer's permissions couldn't be loaded.
 */
export async function fetchPublicUserProfile(
  targetUserId: string,
  viewerUserId?: string | null,
): Promise<Answer> {
  if (!isUuid(targetUserId)) {
    return fail.invalid('invalid_user_id', { recoverable: false, userMessage: PROFILE_UNAVAILABLE_MESSAGE });
  }
  const client = getSupabaseSafe();
  if (!client) {
    return fail.withCode('ENV_MISSING', 'supabase_not_configured', {
      userMessage: 'outcomes.profileSignInToView',
    });
  }

  const read = { client, targetUserId, viewerUserId: viewerUserId ?? null };
  const pendingRights = viewerUserId ? fetchInteractionRights(read) : null;
  const result = await fetchProfile(read);
  if (!result.ok || !pendingRights) return result;

  const rights = await raceTimeout(pendingRights, INTERACTION_WAIT_MS, () => null);
  const visibility = {
    ...result.data.visibility,
    allowMessages: isRecord(rights) && rights.canMessage === true,
    canViewSocialGraph: isRecord(rights) ? rights.canViewSocialGraph === true : viewerUserId === targetUserId,
  };
  const sourceStatus = isRecord(rights) ? result.sourceStatus : 'mixed';
  return { ...result, sourceStatus, data: { ...result.data, visibility } };
}
