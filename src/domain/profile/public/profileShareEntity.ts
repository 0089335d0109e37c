/*
 * Converts profile details into an entity that can be shared, or null if the share outcome doesn't
 * allow it. The title and the link both come from that outcome.
 */
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import type { ShareEntity } from '@/domain/share/shareEntity';

import { buildProfileShareOutcome } from '../display/profileShare';
import type { ProfileVisibility } from '../privacyMode';

export type ProfileShareInput = {
  userId: string;
  displayName: string;
  username?: string | null;
  cityLine: string | null;
  fanPulseTotal: number;
  avatarUrl?: string | null;
  visibility: ProfileVisibility;
  viewerIsOwner: boolean;
};

export function profileSurfaceToShareEntity(profile: ProfileShareInput): ShareEntity | null {
  const outcome = buildProfileShareOutcome(profile);
  if (!outcome.allowed) return null;

  const city = trimToUndefined(profile.cityLine);
  const imageUrl = trimToEmpty(profile.avatarUrl);
  return {
    entityType: 'profile',
    entityId: profile.userId,
    title: outcome.title,
    subtitle: city,
    city,
    imageUrl: /^https:\/\//i.test(imageUrl) ? imageUrl : null,
    canonicalUrl: outcome.url,
  };
}
