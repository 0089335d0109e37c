import { readOneOf } from '@/core/values/read';

export const PROFILE_VISIBILITIES = ['public', 'event_only', 'private'] as const;
export type ProfileVisibility = (typeof PROFILE_VISIBILITIES)[number];

export function parseProfilePrivacyMode(value: unknown): ProfileVisibility {
  return readOneOf(value, PROFILE_VISIBILITIES) ?? 'private';
}

export function isBroadlyPublicProfileVisibility(value: unknown): boolean {
  return parseProfilePrivacyMode(value) === 'public';
}

/** Whether the viewer may see the passport without following the member. */
export function canViewProfilePassport(
  viewer: { viewerUserId?: string | null },
  target: { userId: string; profileVisibility?: unknown },
): boolean {
  return viewer.viewerUserId === target.userId || isBroadlyPublicProfileVisibility(target.profileVisibility);
}
