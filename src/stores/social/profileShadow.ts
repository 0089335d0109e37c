import { create } from 'zustand';

/** The member's latest changes to following, blocking and muting a person. They override loaded data. */
export type ProfileShadow = { isFollowing?: boolean; isBlocked?: boolean; isMuted?: boolean };

const NO_OVERRIDES: ProfileShadow = {};

const useShadows = create<Record<string, ProfileShadow>>(() => ({}));

export function updateProfileShadow(userId: string, overrides: ProfileShadow): void {
  useShadows.setState((shadows) => ({ [userId]: { ...shadows[userId], ...overrides } }));
}

export function useProfileShadow(userId: string): ProfileShadow {
  return useShadows((shadows) => shadows[userId] ?? NO_OVERRIDES);
}

/** Call this with a newly loaded list, because another device may have added or removed follows. */
export function correctFollowShadows(followedUserIds: ReadonlySet<string>): void {
  for (const [userId, { isFollowing }] of Object.entries(useShadows.getState())) {
    const isListed = followedUserIds.has(userId);
    if (isFollowing !== undefined && isFollowing !== isListed)
      updateProfileShadow(userId, { isFollowing: isListed });
  }
}

export function clearProfileShadows(): void {
  useShadows.setState({}, true);
}
