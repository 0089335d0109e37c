import { trimToNull } from '@/core/text/trim';

/** What every list of found or suggested members shows of one. */
export type DiscoverableProfile = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  city: string | null;
  primaryTeam: string | null;
  isVerified: boolean;
};

type PersonRow = Record<
  'display_name' | 'username' | 'avatar_url' | 'city' | 'primary_team',
  string | null
> & {
  user_id: string;
  is_verified?: boolean;
};

export function mapDiscoverableProfileRow(row: PersonRow): DiscoverableProfile {
  return {
    userId: row.user_id,
    displayName: trimToNull(row.display_name) ?? 'Oravine member',
    username: trimToNull(row.username),
    avatarUrl: trimToNull(row.avatar_url),
    city: trimToNull(row.city),
    primaryTeam: trimToNull(row.primary_team),
    isVerified: row.is_verified === true,
  };
}
