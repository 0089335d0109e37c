/*
 * Tells names that members have from brand placeholders, and uses that distinction to choose,
 * derive and localize names. Blank and generic values both count as not meaningful, and the
 * pickers and the inbox handle pass over them while something better exists. Names derived from an
 * email use only the part before the @ sign.
 */
import {
  APP_DISPLAY_NAME,
  BRAND_DEFAULT_DISPLAY_NAME,
  BRAND_DEFAULT_USERNAME,
  BRAND_MEMBER_FALLBACK,
} from '@i18n/copy/brand';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import type { MaybeText } from '@/core/text/maybeText';
import { slugify } from '@/core/text/slug';
import { trimToEmpty, trimToNull } from '@/core/text/trim';

import { generateFunDisplayAlias } from './funAlias';

export const PLACEHOLDER_USERNAME = '@member';

const GENERIC_DISPLAY_NAMES = new Set([BRAND_DEFAULT_DISPLAY_NAME, BRAND_MEMBER_FALLBACK, 'Oravine Member']);
/**
 * Handles are kept without their first character, so each one listed must start with "@". Lookups
 * are in lower case, so the entries must be too.
 */
const GENERIC_USERNAMES = new Set(
  [BRAND_DEFAULT_USERNAME, PLACEHOLDER_USERNAME].map((handle) => handle.slice(1)),
);

/**
 * Trims again after removing one "@", so a lone "@" becomes null.
 */
const bareUsername = (username: MaybeText) => trimToNull(trimToEmpty(username).replace(/^@/, ''));
const localPart = (email: MaybeText) => trimToEmpty(email?.split('@')[0]);

/**
 * The comparison is case-sensitive, unlike the one for usernames.
 */
export function isGenericBrandDisplayName(name: MaybeText): boolean {
  return GENERIC_DISPLAY_NAMES.has(trimToEmpty(name));
}

/** Other placeholders for a member whose name isn't known. */
const STAND_INS = new Set(['Someone', 'User', 'Community Creator']);

/** Real names are never translated, not even one like Jordan, which is also a country. */
export function localizeMemberName(name: string, translate: Translate): string {
  if (isGenericBrandDisplayName(name)) return translate('known.oravineMember');
  return STAND_INS.has(name) ? translateKnownCopy(name, translate) : name;
}

export function isGenericBrandUsername(username: MaybeText): boolean {
  return GENERIC_USERNAMES.has(bareUsername(username)?.toLowerCase() ?? '');
}

export function hasMeaningfulProfileDisplayName(name: MaybeText): boolean {
  return trimToNull(name) !== null && !isGenericBrandDisplayName(name);
}

export function hasMeaningfulProfileUsername(username: MaybeText): boolean {
  return bareUsername(username) !== null && !isGenericBrandUsername(username);
}

export function isChosenDisplayName(name: MaybeText, userId: string): boolean {
  // The alias is generated again from the id and compared, so an alias saved as the name still
  // doesn't count as chosen. This relies on an id giving the same alias each time.
  return hasMeaningfulProfileDisplayName(name) && trimToEmpty(name) !== generateFunDisplayAlias(userId);
}

/**
 * Words are split at spaces, underscores and hyphens, and the rest of each word is lowered:
 * "new_YORK-fan" becomes "New York Fan".
 */
export function titleCaseSlug(slug: string): string {
  return slug
    .split(/[\s_-]+/)
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');
}

export function resolveDisplayNameFromEmail(email: MaybeText): string | null {
  // Dots become spaces first, because titleCaseSlug doesn't split at them: "blue.fan" gives "Blue
  // Fan".
  return titleCaseSlug(localPart(email).replaceAll('.', ' ')) || null;
}

export function resolveUsernameFromEmail(email: MaybeText): string | null {
  return slugify(localPart(email), '_') || null;
}

type NameChoice = { candidate: MaybeText; existing: MaybeText };

function pickName(
  choice: NameChoice,
  clean: (name: MaybeText) => string | null,
  isMeaningful: (name: MaybeText) => boolean,
) {
  const names = [clean(choice.candidate), clean(choice.existing)];
  return names.find(isMeaningful) ?? names[1] ?? names[0] ?? null;
}

/** Never replaces a name with a placeholder. */
export function pickPersistedDisplayName(choice: NameChoice): string | null {
  return pickName(choice, trimToNull, hasMeaningfulProfileDisplayName);
}

export function pickPersistedUsername(choice: NameChoice): string | null {
  return pickName(choice, bareUsername, hasMeaningfulProfileUsername);
}

export function resolveInboxAccountHandle({
  username,
  displayName,
  email,
}: Partial<Record<'username' | 'displayName' | 'email', MaybeText>>): string {
  // The email is used only when username and display name are both blank or generic, and the app's
  // name only when the email yields nothing.
  if (hasMeaningfulProfileUsername(username)) return trimToEmpty(username).replace(/^@+/, '');
  if (hasMeaningfulProfileDisplayName(displayName)) return trimToEmpty(displayName);
  return resolveUsernameFromEmail(email) ?? APP_DISPLAY_NAME;
}
