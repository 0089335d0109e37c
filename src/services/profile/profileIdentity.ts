import type { BackendClient } from '@/core/backend/client';
import type { Tables } from '@/core/backend/database.generated';
import { getAuthSession } from '@/core/session/sessionStore';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import {
  hasMeaningfulProfileDisplayName,
  hasMeaningfulProfileUsername,
  resolveDisplayNameFromEmail,
  resolveUsernameFromEmail,
} from '@/domain/profile/displayNames';
import { generateFunDisplayAlias } from '@/domain/profile/funAlias';

import { findNameRefusal } from './nameCheck';
import { checkUsernameAvailability } from './usernameAvailability';

/** Returns null if no candidate is valid and free. The profile is then saved without a username. */
async function findFreeUsername(candidates: (string | null)[], userId: string): Promise<string | null> {
  for (const username of candidates) {
    const check = await checkUsernameAvailability({ username: username ?? '', excludeUserId: userId });
    if (check.ok && check.data.status === 'available') return check.data.normalized;
  }
  return null;
}

/** The member didn't type these names, so a refused one is left out. It would keep them from signing up. */
async function findAllowedName(candidates: (string | null)[]): Promise<string | null> {
  for (const name of candidates) {
    if (name && hasMeaningfulProfileDisplayName(name) && !(await findNameRefusal(name))) return name;
  }
  return null;
}

type Identity = Pick<Tables<'profiles'>, 'id' | 'display_name' | 'username'>;

export async function enrichProfilesRowIdentity(client: BackendClient, row: Identity): Promise<Identity> {
  const hasUsername = hasMeaningfulProfileUsername(row.username);
  if (hasUsername && hasMeaningfulProfileDisplayName(row.display_name)) return row;

  // Don't use `getUser`. After a sign-out it is refused, and its late response would make the client delete the next
  // member's session.
  const session = (await client.auth.getSession().catch(() => null))?.data.session;
  const user = session?.user.id === row.id ? session.user : null;
  const metadata = readRecord(user?.user_metadata);
  const email = user?.email || getAuthSession().email;
  const knownNames = [
    firstNonBlank(metadata.display_name, metadata.full_name),
    resolveDisplayNameFromEmail(email),
  ];

  return {
    ...row,
    display_name: hasMeaningfulProfileDisplayName(row.display_name)
      ? row.display_name
      : ((await findAllowedName(knownNames)) ?? generateFunDisplayAlias(row.id)),
    username: hasUsername
      ? row.username
      : await findFreeUsername([trimToNull(metadata.username), resolveUsernameFromEmail(email)], row.id),
  };
}
