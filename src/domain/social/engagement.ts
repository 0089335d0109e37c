export const ENGAGEMENT_CONTENT_TYPES = ['event', 'pulse_clip', 'pulse_post', 'live_session'] as const;

export type EngagementContentType = (typeof ENGAGEMENT_CONTENT_TYPES)[number];

/**
 * `id` starts with "optimistic_" until the backend responds, and with "local_" if the record exists only on this
 * device.
 */
export type EngagementRecord = { id: string; userId: string; createdAt: string };

export type LikeTarget = { contentType: EngagementContentType; contentId: string };
export type ContentLike = EngagementRecord & LikeTarget;

export type RepostTarget = {
  originalContentType: EngagementContentType;
  originalContentId: string;
  commentary?: string;
};
export type ContentRepost = EngagementRecord & RepostTarget;

export function getLikeKey({ contentType, contentId }: LikeTarget): string {
  return `${contentType}:${contentId}`;
}

export function getRepostKey({ originalContentType, originalContentId }: RepostTarget): string {
  return `${originalContentType}:${originalContentId}`;
}
