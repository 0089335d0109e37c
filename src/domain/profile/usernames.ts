/*
 * Normalises, checks and suggests usernames. `validateUsernameFormat` normalises the text once and
 * hands it to `findRefusal`, where the first broken rule becomes the reason that
 * `usernameValidationMessage` puts into words. An optional user id lets one configured account
 * keep its shorter name. Whether a name is already taken is not checked here.
 */
import { profileSettings } from '@config/profile';
import { t } from '@i18n/i18n';

import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';

export const USERNAME_MIN_LENGTH = 4;
export const USERNAME_MAX_LENGTH = 20;

// prettier-ignore
export const RESERVED_USERNAMES: ReadonlySet<string> = new Set([
  'admin', 'support', 'oravine', 'official', 'verified', 'staff', 'moderator',
  'notifications', 'worldcup', 'fifa', 'member', 'test', 'null', 'undefined',
]);

export type UsernameRefusal = 'empty' | 'invalid_chars' | 'too_short' | 'too_long' | 'reserved';
export type UsernameFormat =
  | { ok: true; normalized: string }
  | { ok: false; reason: UsernameRefusal; normalized: string };

const REFUSAL_TEXTS = {
  empty: 'outcomes.usernameRequired',
  too_short: 'outcomes.usernameTooShort',
  too_long: 'outcomes.usernameTooLong',
  invalid_chars: 'outcomes.usernameCharacters',
  reserved: 'outcomes.usernameReserved',
} as const;

/** The form in which the backend stores usernames. Use it for every comparison. */
export function normalizeUsernameInput(text: string | null | undefined): string {
  return (text ?? '').replace(/^@+/, '').trim().toLowerCase();
}

/**
 * Drops unsuitable characters while normalising leaves them in to be refused: `Ana-B!` becomes
 * `anab`.
 */
export function sanitizeUsernameDraftInput(text: string): string {
  return text.toLowerCase().replace(/[^a-z0-9_]/g, '');
}

export function suggestUsername(displayName: string): string {
  const name = foldWords(displayName, '_').replace(/[^a-z0-9_]/g, '');
  // Leave out whole words if the name is too long.
  const end = name.length > USERNAME_MAX_LENGTH ? name.lastIndexOf('_', USERNAME_MAX_LENGTH) : -1;
  // `maria_fernanda_gonzalez` has 23 characters and its last underscore up to index 20 is at 14,
  // which leaves `maria_fernanda`. If that underscore would leave fewer than 4 characters, or
  // there is none, the name is cut at 20.
  const username = name.slice(0, end < USERNAME_MIN_LENGTH ? USERNAME_MAX_LENGTH : end);
  // The result is empty when the name is too short or reserved: `Ana` gives no suggestion.
  return isValidUsernameFormat(username) ? username : '';
}

/** Whether the form may still replace the username with a suggestion. */
export const isSuggestedUsername = (username: string, displayName: string): boolean =>
  !username || username === suggestUsername(displayName);

/** One configured account may keep a username that is shorter than the minimum length. */
function getGrandfatheredUsername(userId: MaybeText): string | null {
  if (!userId || userId !== profileSettings.founderUserId) return null;
  // A blank configured name must become null. As an empty string it would lower the minimum length
  // to 0.
  return normalizeUsernameInput(profileSettings.founderGrandfatheredUsername) || null;
}

export function getUsernameMinLength(userId?: MaybeText): number {
  return getGrandfatheredUsername(userId)?.length ?? USERNAME_MIN_LENGTH;
}

export function isFounderGrandfatheredUsername(text: string, userId?: MaybeText): boolean {
  // For other accounts the right side is null, which never equals a string.
  return normalizeUsernameInput(text) === getGrandfatheredUsername(userId);
}

function findRefusal(normalized: string, userId: MaybeText): UsernameRefusal | null {
  if (!normalized) return 'empty';
  if (/[^a-z0-9_]/.test(normalized)) return 'invalid_chars';
  // This stands before the length and reserved checks to exempt the configured name from them, but
  // after the character check, which it must still pass.
  if (isFounderGrandfatheredUsername(normalized, userId)) return null;
  if (normalized.length < getUsernameMinLength(userId)) return 'too_short';
  if (normalized.length > USERNAME_MAX_LENGTH) return 'too_long';
  return RESERVED_USERNAMES.has(normalized) ? 'reserved' : null;
}

export function validateUsernameFormat(text: string | null | undefined, userId?: MaybeText): UsernameFormat {
  const normalized = normalizeUsernameInput(text);
  const reason = findRefusal(normalized, userId);
  return reason ? { ok: false, reason, normalized } : { ok: true, normalized };
}

export function isValidUsernameFormat(text: string | null | undefined, userId?: MaybeText): boolean {
  return validateUsernameFormat(text, userId).ok;
}

export function isUsernameUnchanged(text: string, currentUsername: string | null | undefined): boolean {
  const current = normalizeUsernameInput(currentUsername);
  // Two blank names do not count as unchanged.
  return current !== '' && current === normalizeUsernameInput(text);
}

export function usernameValidationMessage(reason: UsernameRefusal | undefined): string {
  // Without a reason the general message is used.
  return t(reason ? REFUSAL_TEXTS[reason] : 'outcomes.usernameInvalid', {
    min: USERNAME_MIN_LENGTH,
    max: USERNAME_MAX_LENGTH,
  });
}
