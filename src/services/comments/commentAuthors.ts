import { delay } from '@/core/async/timeout';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import type { Comment } from '@/domain/comments/comment';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import {
  fetchProfileAvatarSummariesByIds,
  type ProfileAvatarSummary,
} from '@/services/profile/avatarSummaries';

const KEPT_MS = 10 * MINUTE_MS;
/** In a busy chat, new people write all the time, so their names are read at most this often. */
const READ_EVERY_MS = SECOND_MS;

const recentAuthors = new Map<string, { author: ProfileAvatarSummary; readAt: number }>();
subscribeToAccountChange(() => recentAuthors.clear());

const unreadIds = new Set<string>();
let nextRead: Promise<void> | undefined;
let lastReadAt = 0;

async function readAuthors(userIds: readonly string[]): Promise<void> {
  const account = captureAccount();
  const authors = await fetchProfileAvatarSummariesByIds(userIds);
  if (!account.isCurrent()) return;
  const readAt = Date.now();
  authors.forEach((author, userId) => recentAuthors.set(userId, { author, readAt }));
}

function readSoon(userId: string): Promise<void> {
  unreadIds.add(userId);
  nextRead ??= delay(lastReadAt + READ_EVERY_MS - Date.now()).then(() => {
    const userIds = [...unreadIds];
    unreadIds.clear();
    nextRead = undefined;
    lastReadAt = Date.now();
    return readAuthors(userIds);
  });
  return nextRead;
}

function withAuthor(comment: Comment): Comment {
  const author = recentAuthors.get(comment.userId)?.author;
  if (!author) return comment;
  return {
    ...comment,
    authorDisplayName: resolveCommentAuthorDisplayName(author.displayName, author.username),
    authorUsername: author.username ?? null,
    authorAvatarUrl: author.avatarUrl ?? null,
    authorIsVerified: author.isVerified,
  };
}

export async function enrichCommentsWithAuthors(comments: Comment[]): Promise<Comment[]> {
  await readAuthors(comments.map(({ userId }) => userId));
  return comments.map(withAuthor);
}

export async function enrichArrivedComment(comment: Comment): Promise<Comment> {
  const readAt = recentAuthors.get(comment.userId)?.readAt ?? 0;
  if (Date.now() - readAt > KEPT_MS) await readSoon(comment.userId);
  return withAuthor(comment);
}
