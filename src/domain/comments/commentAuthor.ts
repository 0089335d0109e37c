import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank } from '@/core/text/trim';

export const COMMENT_AUTHOR_FALLBACK_LABEL = BRAND_MEMBER_FALLBACK;

export function resolveCommentAuthorDisplayName(
  displayName?: MaybeText,
  username?: MaybeText,
  fallback?: MaybeText,
): string {
  return (
    firstNonBlank(displayName, username?.trim().replace(/^@/, ''), fallback) ?? COMMENT_AUTHOR_FALLBACK_LABEL
  );
}
