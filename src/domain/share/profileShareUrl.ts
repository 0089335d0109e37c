/*
 * Builds the web link to a member's profile, by username where there is a real one and otherwise
 * by user id.
 */
import { linkSettings } from '@config/links';

import { hasMeaningfulProfileUsername } from '@/domain/profile/displayNames';
import { normalizeUsernameInput } from '@/domain/profile/usernames';

/** The username as a link carries it, or null for none or a placeholder. */
export function normalizeProfileUsername(username: string | null | undefined): string | null {
  const normalized = normalizeUsernameInput(username?.trim());
  return hasMeaningfulProfileUsername(normalized) ? normalized : null;
}

export function buildProfileShareUrl(member: { username?: string | null; userId: string }): string {
  const username = normalizeProfileUsername(member.username);
  // The two forms have different path prefixes, so a user id can't be mistaken for a username.
  const path = username
    ? `u/${encodeURIComponent(username)}`
    : `profile/${encodeURIComponent(member.userId)}`;
  return `${linkSettings.webOrigin}/${path}`;
}
