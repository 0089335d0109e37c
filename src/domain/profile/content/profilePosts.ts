/*
 * Decides which rows become posts on a profile and puts finished posts in order, newest first. A
 * row must belong to the profile, be published, and be neither withdrawn nor expired before it is
 * mapped.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { isOneOf, readString } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { mapPulsePostRowToPulsePost } from '@/domain/pulse/pulsePost';
import type { PulsePost } from '@/domain/pulse/pulsePost';

/** Doesn't check the post's audience: the backend returns only posts that the viewer may see. */
export function mapPublishedProfilePost(
  row: UnknownRecord,
  profileUserId: string,
  nowMs = currentTime(),
): PulsePost | null {
  const isPublished = row.status === 'active' && isOneOf(row.moderation_status, ['active', 'approved']);
  const isWithdrawn =
    row.hidden_by_owner === true || row.is_reported === true || trimToNull(row.removed_reason) !== null;
  // No expiry means that the post stays. An expiry that can't be parsed counts as time 0, so the
  // post is treated as expired.
  const isExpired = row.expires_at != null && (parseInstant(readString(row.expires_at)) ?? 0) <= nowMs;

  if (!profileUserId || row.creator_id !== profileUserId || !isPublished || isWithdrawn || isExpired)
    return null;
  return mapPulsePostRowToPulsePost(row);
}

export function orderPublishedProfilePosts(posts: readonly PulsePost[]): PulsePost[] {
  // An unreadable creation time also counts as 0, which puts the post behind dated ones.
  const timeOf = (post: PulsePost) => parseInstant(post.createdAt) ?? 0;
  return [...posts].sort((one, other) => timeOf(other) - timeOf(one));
}
