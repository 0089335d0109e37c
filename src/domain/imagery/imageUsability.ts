import { linkSettings } from '@config/links';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';

import { isOwnBackendUrl } from './backendPictures';
import { normalizeTicketmasterImageUrl } from './ticketmasterImages';

const WELL_FORMED_URL = /^https?:\/\/[^/?#\s]+\.[^/?#\s]/i;
const LOGO_LIKE_URL =
  /\/profilepic\b|[?&]avatar=|\/brand\/.*logo|oravine[_-]?logo|\/ov[_-]?monogram|\/app[_-]?icon/i;
/** The app's own share images count as placeholders, too. */
const PLACEHOLDER_FRAGMENTS = ['placeholder', `${new URL(linkSettings.webOrigin).host}/og`];

export function isLogoLikeHeroImageUrl(url: MaybeText): boolean {
  return LOGO_LIKE_URL.test(url ?? '');
}

export function isBlankImageUrl(url: MaybeText): boolean {
  return trimToEmpty(url) === '';
}

export function isPlaceholderImageUrl(url: MaybeText): boolean {
  return isBlankImageUrl(url) || containsAny(trimToLowerCase(url), PLACEHOLDER_FRAGMENTS);
}

export function isMalformedImageUrl(url: MaybeText): boolean {
  const text = trimToEmpty(url);
  return !WELL_FORMED_URL.test(text) && !isOwnBackendUrl(text);
}

export function isMissingOrPlaceholderImageUrl(url: MaybeText): boolean {
  return isMalformedImageUrl(url) || isPlaceholderImageUrl(url);
}

export function usableRemoteImageUrl(value: unknown): string | null {
  const url = normalizeTicketmasterImageUrl(value);
  return isLogoLikeHeroImageUrl(url) || isMissingOrPlaceholderImageUrl(url) ? null : url;
}
