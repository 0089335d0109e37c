import { t } from '@i18n/i18n';

import { firstNonBlank } from '@/core/text/trim';

import type { Comment } from './comment';

const MAX_LENGTH = 120;
const CUT_LENGTH = 117;

export type ReplyPreview = { authorLabel: string; bodyPreview: string };

export function resolveReplyPreview(
  comments: readonly Comment[],
  repliedToId: string | null | undefined,
): ReplyPreview | null {
  const comment = repliedToId ? comments.find(({ id }) => id === repliedToId) : undefined;
  const text =
    comment && (comment.body.trim() || ((comment.mediaUrl ?? comment.mediaType) && t('comments.photo')));
  if (!comment || !text) return null;

  return {
    authorLabel: firstNonBlank(comment.authorDisplayName, comment.authorUsername) ?? t('comments.someone'),
    bodyPreview: text.length > MAX_LENGTH ? `${text.slice(0, CUT_LENGTH)}…` : text,
  };
}
