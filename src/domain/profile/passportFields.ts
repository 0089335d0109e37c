import { profileSettings } from '@config/profile';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { hasWebScheme, parseUrl } from '@/core/text/url';
import { readOneOf } from '@/core/values/read';
import { PROFILE_PRONOUN_OPTIONS } from '@/domain/onboarding/profileOptions';

const PRONOUNS = PROFILE_PRONOUN_OPTIONS.map(({ value }) => value);
export type ProfilePronouns = (typeof PRONOUNS)[number];

const INSTAGRAM_LINK = /(?:https?:\/\/)?(?:www\.)?instagram\.com\/([a-z0-9._]{1,30})/i;

export function normalizeProfilePronouns(text: MaybeText): ProfilePronouns | null {
  return readOneOf(trimToLowerCase(text), PRONOUNS);
}

export function displayProfilePronouns(text: MaybeText): ProfilePronouns | null {
  const pronouns = normalizeProfilePronouns(text);
  return pronouns === 'prefer_not_to_say' ? null : pronouns;
}

export function normalizeInstagramHandle(text: MaybeText): string | null {
  const typed = trimToEmpty(text).replace(/^@+/, '');
  const handle = (INSTAGRAM_LINK.exec(typed)?.[1] ?? typed).replace(/\/+$/, '').trim();
  return /^[a-z0-9._]{1,30}$/i.test(handle) ? handle.toLowerCase() : null;
}

export function instagramProfileUrl(text: MaybeText): string | null {
  const handle = normalizeInstagramHandle(text);
  return handle && `${profileSettings.instagramBaseUrl}/${handle}`;
}

export function normalizeWebsiteUrl(text: MaybeText): string | null {
  const typed = trimToEmpty(text);
  const address = hasWebScheme(typed) ? typed : `https://${typed}`;
  if (!/^https?:\/\/\S+$/i.test(address)) return null;
  return parseUrl(address)?.href ?? null;
}
