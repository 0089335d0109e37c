import type { ProfileVisibility } from '../privacyMode';

export type ProfileLikeRequest = {
  targetUserId: string;
  profileVisibility: ProfileVisibility;
  /** A block stands between the two. */
  interactionBlocked: boolean;
};

/** What the viewer can still do, or has done. */
export type ProfileLikeMode = 'like' | 'like_back' | 'liked';

type Refusal = 'auth_required' | 'self' | 'blocked' | 'private';

/** Why the viewer may not like the profile. Null when they may: only public profiles are liked. */
export function resolveProfileLikeRefusal(
  viewerUserId: string | null,
  { targetUserId, profileVisibility, interactionBlocked }: ProfileLikeRequest,
): Refusal | null {
  if (!viewerUserId) return 'auth_required';
  if (viewerUserId === targetUserId) return 'self';
  if (interactionBlocked) return 'blocked';
  return profileVisibility === 'public' ? null : 'private';
}
