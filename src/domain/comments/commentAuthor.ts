import { firstNonBlank } from '@/core/text/trim';

export const COMMENT_AUTHOR_FALLBACK_LABEL = 'Oravine member';

type MaybeText = string | null | undefined;

export function resolveCommentAuthorDisplayName(
  displayName?: MaybeText,
  username?: MaybeText,
  fallback?: MaybeText,
): string {
  return (
    firstNonBlank(displayName, username?.trim().replace(/^@/, ''), fallback) ?? COMMENT_AUTHOR_FALLBACK_LABEL
  );
}
