import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank } from '@/core/text/trim';

export const COMMENT_AUTHOR_FALLBACK_LABEL = 'Oravine member';

export function resolveCommentAuthorDisplayName(
  displayName?: MaybeText,
  username?: MaybeText,
  fallback?: MaybeText,
): string {
  return (
    firstNonBlank(displayName, username?.trim().replace(/^@/, ''), fallback) ?? COMMENT_AUTHOR_FALLBACK_LABEL
  );
}
