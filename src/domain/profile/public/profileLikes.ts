/*
 * Decides whether a viewer may like a profile, and returns the reason for a refusal or null if the
 * like is allowed. The first matching reason wins, so a blocked pair gets 'blocked' even on a
 * private profile.
 */
import type { ProfileVisibility } from '../privacyMode';

export type ProfileLikeRequest = {
  targetUserId: string;
  profileVisibility: ProfileVisibility;
  /** Whether the viewer has blocked this member, or this member has blocked the viewer. */
  interactionBlocked: boolean;
};

export type ProfileLikeMode = 'like' | 'like_back' | 'liked';

type Refusal = 'auth_required' | 'self' | 'blocked' | 'private';

export function resolveProfileLikeRefusal(
  viewerUserId: string | null,
  { targetUserId, profileVisibility, interactionBlocked }: ProfileLikeRequest,
): Refusal | null {
  if (!viewerUserId) return 'auth_required';
  if (viewerUserId === targetUserId) return 'self';
  if (interactionBlocked) return 'blocked';
  return profileVisibility === 'public' ? null : 'private';
}
