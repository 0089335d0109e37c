import { beginRead, type Operation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { resolveAuthSessionUserId } from '@/core/session/resolveUserId';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { Profile, ProfileEventsBundle } from '@/domain/profile/profile';
import { mergeBackendProfileRows } from '@/domain/profile/storage/profileFromRows';
import {
  fetchProfileSocialGraphCounts,
  type ProfileSocialGraphCounts,
} from '@/services/social/socialGraphCounts';

import { queryOwnBlockCount } from './blockedUsers';
import { fetchFanScoreTotalsForUser, fetchUserBadgeAwardsForUser } from './fanScoreReads';
import { fetchUserProfileEventsBundle } from './profileEventsBundle';
import { logProfileSync } from './profileWrites';

type ReadOptions = {
  /** Default: true. */
  includeEvents?: boolean;
  expectedUserId?: string | null;
  /** The previously loaded profile. Its score, badges and counts are kept if they can't be read now. */
  known?: Profile | null;
  /** Called with the profile's stored language before the read finishes. */
  applyLanguage?: (code: string | null) => Promise<void>;
};

function withSocialCounts(profile: Profile, counts: ProfileSocialGraphCounts): Profile {
  const { followingCount, followersCount, followersCountStale } = counts;
  return { ...profile, followingCount, followersCount, followersCountStale };
}

export function mergeProfileEventsBundle(
  profile: Profile,
  bundle: BackendResult<ProfileEventsBundle>,
  counts?: ProfileSocialGraphCounts,
): Profile {
  const counted = counts ? withSocialCounts(profile, counts) : profile;
  if (bundle.ok) return { ...counted, ...bundle.data };

  logFeatureEvent({
    feature: 'profile',
    event: '[PROFILE_EVENTS_MEDIA_QUERY]',
    level: 'warn',
    data: { ok: false, error: bundle.error.message },
  });
  return counted;
}

async function readProfile(
  operation: Operation,
  userId: string,
  base: Profile | undefined,
  options: ReadOptions,
): Promise<BackendResult<Profile | null>> {
  const { client, account, fail } = operation;
  const known = options.known?.id === userId ? options.known : base;
  const [row, passport, score, badges, counts, blocks, bundle] = await Promise.all([
    client.from('profiles').select().eq('id', userId).maybeSingle(),
    client.from('fan_passports').select().eq('user_id', userId).maybeSingle(),
    fetchFanScoreTotalsForUser(userId),
    fetchUserBadgeAwardsForUser(userId),
    fetchProfileSocialGraphCounts(userId, known),
    queryOwnBlockCount({ client, userId }),
    options.includeEvents === false ? null : fetchUserProfileEventsBundle(userId),
  ]);
  if (!account.isCurrent()) return fail.accountChanged('profile_read_session_changed');

  const error = row.error ?? passport.error;
  if (error) {
    return fail.fromDatabase(error, {
      unreachable: 'profile_read_failed',
      sourceStatus: 'fallback',
      logData: { table: row.error ? 'profiles' : 'fan_passports' },
    });
  }
  logProfileSync('loaded profile', {
    userId,
    hasProfile: row.data !== null,
    hasFanPassport: passport.data !== null,
    onboardingCompleted: row.data?.onboarding_completed ?? null,
  });
  if (!row.data && !passport.data) return createBackendSuccess(null, 'fallback');

  logProfileSync('loaded fanPassport', {
    userId,
    interests: passport.data?.interest_cluster_ids.length ?? 0,
    tribes: passport.data?.followed_tribes.length ?? 0,
    worldCupMode: passport.data?.world_cup_mode_enabled ?? false,
  });

  if (row.data) await options.applyLanguage?.(row.data.preferred_language);

  const merged = mergeBackendProfileRows({
    userId,
    profiles: row.data,
    fanPassport: passport.data,
    fanPulse: score.ok ? score.data : (known?.fanPulse ?? null),
    badgeAwards: badges.ok ? badges.data : known?.badgeAwards,
    base,
  });
  const profile = {
    ...merged,
    privacy: { ...merged.privacy, blockedUsersCount: blocks.count ?? merged.privacy.blockedUsersCount },
  };
  return createBackendSuccess(
    bundle ? mergeProfileEventsBundle(profile, bundle, counts) : withSocialCounts(profile, counts),
  );
}

/** `base` provides values that the stored rows don't have. */
export async function fetchProfileFromBackend(
  base?: Profile | null,
  options: ReadOptions = {},
): Promise<BackendResult<Profile | null>> {
  const read = beginRead({ feature: 'profile', action: 'fetch', kind: 'profile' });
  if (!read.ok) return read;

  const { account, fail } = read.data;
  const sessionChanged = () =>
    fail.accountChanged('profile_read_session_changed', { sourceStatus: 'fallback' });
  const { userId, unavailable } = await resolveAuthSessionUserId();
  if (unavailable || !account.isCurrent() || userId !== (options.expectedUserId ?? userId))
    return sessionChanged();
  if (!userId) return createBackendSuccess(null, 'fallback');

  try {
    const result = await readProfile(read.data, userId, base?.id === userId ? base : undefined, options);
    return result.ok && !account.isCurrent() ? sessionChanged() : result;
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', 'profile_read_failed', { sourceStatus: 'fallback', cause });
  }
}
