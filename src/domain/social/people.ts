/*
 * Turns a snake_case member row into the profile shape that suggested users extend. Optional texts
 * are trimmed to null, while the display name falls back to the brand's member name.
 */
import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { trimToNull } from '@/core/text/trim';
import type { ListedMember } from '@/domain/profile/listedMember';

export type DiscoverableProfile = ListedMember & {
  city: string | null;
  primaryTeam: string | null;
  /** Whether the member accepts messages from the viewer. Undefined if the query didn't return this. */
  canMessage?: boolean;
};

type PersonRow = Record<
  'display_name' | 'username' | 'avatar_url' | 'city' | 'primary_team',
  string | null
> & {
  user_id: string;
  is_verified?: boolean;
  can_message?: boolean;
};

export function mapDiscoverableProfileRow(row: PersonRow): DiscoverableProfile {
  // `isVerified` is true only for an exact true, but `canMessage` is passed on unchanged, so
  // undefined stays distinct from false.
  return {
    userId: row.user_id,
    displayName: trimToNull(row.display_name) ?? BRAND_MEMBER_FALLBACK,
    username: trimToNull(row.username),
    avatarUrl: trimToNull(row.avatar_url),
    city: trimToNull(row.city),
    primaryTeam: trimToNull(row.primary_team),
    isVerified: row.is_verified === true,
    canMessage: row.can_message,
  };
}
