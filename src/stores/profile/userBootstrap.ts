/*
 * Reads a user's profile, onboarding status and follows together and spreads them over the
 * profile, follow and onboarding stores. `getUserBootstrap` takes a snapshot from the cache or has
 * `fetchUserBootstrapSnapshot` build one, then passes it to `applyBootstrapSnapshotToStores`,
 * which also receives later background refreshes. A snapshot carries counters from before its
 * reads, so that applying it can respect what changed in the stores meanwhile.
 * `refreshUserBootstrap` takes the same path but bypasses the cached snapshot.
 */
import { createInFlight } from '@/core/async/inFlight';
import { type CacheResult, getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { isCurrentSessionOwner, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import type { Profile } from '@/domain/profile/profile';
import type { FollowItem } from '@/domain/social/followItem';
import {
  fetchRemoteOnboardingStatus,
  type RemoteOnboardingStatus,
} from '@/services/onboarding/remoteOnboardingStatus';
import { getFollowMutationEpoch } from '@/services/social/followEpoch';
import { fetchUserFollows } from '@/services/social/userFollows';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

import {
  applyBootstrapProfile,
  applyRemoteProfileIdentityToStore,
  hydratePersistedProfilePreview,
} from './installProfile';
import { readOwnProfile } from './ownProfileSource';
import { useProfileStore } from './useProfileStore';

/**
 * A part that could not be read has its loaded flag set to false beside an empty value. So
 * `follows: []` with `followingIdsLoaded: false` means unknown, not that the user follows nobody.
 */
export type UserBootstrapSnapshot = {
  userId: string;
  profile: Profile | null;
  profileLoaded: boolean;
  profileStatus: RemoteOnboardingStatus['profileStatus'];
  onboardingLoaded: boolean;
  onboardingCompleted: boolean | null;
  onboardingStep?: number;
  onboardingAskedAt?: number;
  displayName?: string;
  username?: string;
  /** The backend's value, or this device's value if the backend's is unknown. Always false without a session. */
  onboarded: boolean;
  follows: FollowItem[];
  followingIdsLoaded: boolean;
  /** `followMutationEpoch`, `privacyChanges` and `profileReloads` are from before the reads began. */
  followMutationEpoch: number;
  privacyChanges: number;
  profileReloads: number;
  /**
   * A single warning is enough to keep the snapshot out of the cache.
   */
  warnings: ('no_real_session' | 'profile_fetch_failed' | 'following_fetch_failed')[];
};

type BootstrapOptions = {
  /** A status that the caller has just read, so that it isn't read again. */
  confirmedOnboardingStatus?: RemoteOnboardingStatus;
};

const refreshes = createInFlight<CacheResult<UserBootstrapSnapshot>>();

export function buildUnifiedUserBootstrapCacheKey(userId: string): string {
  return `userBootstrap:${userId}`;
}

export async function fetchUserBootstrapSnapshot(
  userId: string,
  { confirmedOnboardingStatus: confirmed }: BootstrapOptions = {},
): Promise<UserBootstrapSnapshot> {
  // Must come before the first `await`. Counters read afterwards would make a change during the
  // reads look as if the answers already included it.
  const { privacyChanges, reloads: profileReloads } = useProfileStore.getState();
  const before = { followMutationEpoch: getFollowMutationEpoch(), privacyChanges, profileReloads };
  // If the session doesn't belong to this user, nothing is requested, and each part is reported as
  // not loaded.
  if (resolveAuthSessionUserIdFromStore() !== userId) {
    return {
      userId,
      profile: null,
      profileLoaded: false,
      profileStatus: 'unavailable',
      onboardingLoaded: false,
      onboardingCompleted: null,
      onboarded: false,
      follows: [],
      followingIdsLoaded: false,
      ...before,
      warnings: ['no_real_session'],
    };
  }

  // The reads run side by side. The caller's status is reused only if it is 'found'; with any
  // other status the backend is asked again. A failed profile or follows result becomes a warning,
  // but a rejected promise rejects the whole snapshot.
  const [read, status, follows] = await Promise.all([
    readOwnProfile(userId, { forceRefresh: true }),
    confirmed?.profileStatus === 'found' ? confirmed : fetchRemoteOnboardingStatus(),
    fetchUserFollows(),
  ]);
  const profile = read.ok ? read.data : null;
  const warnings: UserBootstrapSnapshot['warnings'] = [];
  if (!profile) warnings.push('profile_fetch_failed');
  if (!follows.ok) warnings.push('following_fetch_failed');

  return {
    userId,
    profile,
    profileLoaded: profile !== null,
    profileStatus: status.profileStatus,
    onboardingLoaded: status.profileLoaded,
    onboardingCompleted: status.completed,
    onboardingStep: status.stepNumber,
    onboardingAskedAt: status.askedAt,
    displayName: status.displayName,
    username: status.username,
    onboarded: status.completed ?? useOnboardingStore.getState().onboarded,
    follows: follows.ok ? follows.data : [],
    followingIdsLoaded: follows.ok,
    ...before,
    warnings,
  };
}

export function applyBootstrapSnapshotToStores(snapshot: UserBootstrapSnapshot): void {
  const { userId, profile } = snapshot;
  // The user may have signed out or switched accounts while the snapshot was being read, and its
  // data must not reach another account's stores.
  if (!isCurrentSessionOwner(userId)) return;

  const { profile: shown, reloads } = useProfileStore.getState();
  // If the snapshot noted 4 reloads and the store now counts 5, the shown profile is newer and
  // stays. This holds only for the same user's profile: with none shown, or another user's, the
  // snapshot's profile is applied.
  const hasNewerProfile = shown?.id === userId && reloads !== snapshot.profileReloads;
  if (profile && !hasNewerProfile) {
    const { hydrated, ownerUserId, follows } = useFollowStore.getState();
    // Once the follow store holds this user's list, its length outranks the backend's count: with
    // 11 follows in the list and 10 in the profile, 11 is shown.
    const knowsFollows = hydrated && ownerUserId === userId;
    applyBootstrapProfile(
      knowsFollows ? { ...profile, followingCount: follows.length } : profile,
      snapshot.privacyChanges,
    );
  }
  // Without this check, a failed read would be applied as an empty list of follows.
  if (snapshot.followingIdsLoaded) {
    useFollowStore.getState().applyRemoteFollows(snapshot.follows, snapshot.followMutationEpoch, userId);
  }
  if (snapshot.onboardingLoaded) {
    useOnboardingStore.getState().applyRemoteOnboardingStatus({
      completed: snapshot.onboardingCompleted,
      stepNumber: snapshot.onboardingStep,
      userId,
      askedAt: snapshot.onboardingAskedAt,
    });
    // The status also carries a display name and username, which must not replace those of a newer
    // profile.
    if (!hasNewerProfile) applyRemoteProfileIdentityToStore(userId, snapshot);
  }
}

export async function getUserBootstrap(
  userId: string,
  options: BootstrapOptions & { forceRefresh?: boolean } = {},
): Promise<CacheResult<UserBootstrapSnapshot>> {
  // Load the device's copy of the profile first. Otherwise, its offline edits would be overwritten.
  await hydratePersistedProfilePreview();

  const result = await getOrFetch(
    buildUnifiedUserBootstrapCacheKey(userId),
    () => fetchUserBootstrapSnapshot(userId, options),
    {
      ttlMs: CACHE_TTL.userBootstrap,
      persist: true,
      forceRefresh: options.forceRefresh,
      // A partial snapshot would otherwise be served again until its time to live ends. The
      // session is checked here, after the read, because it can change during the read.
      shouldCache: (snapshot) =>
        isCurrentSessionOwner(userId) && snapshot.onboardingLoaded && snapshot.warnings.length === 0,
      onBackgroundRefresh: applyBootstrapSnapshotToStores,
    },
  );
  // Applies cached and fresh snapshots alike. After a cached one, a background refresh may apply a
  // second snapshot through the callback above.
  applyBootstrapSnapshotToStores(result.data);
  return result;
}

export function refreshUserBootstrap(
  userId: string,
  options: BootstrapOptions = {},
): Promise<CacheResult<UserBootstrapSnapshot>> {
  // Trimmed first, so that ' abc ' and 'abc' share one run and one cache entry.
  const id = userId.trim();
  return refreshes.run(id, () => getUserBootstrap(id, { ...options, forceRefresh: true }));
}
