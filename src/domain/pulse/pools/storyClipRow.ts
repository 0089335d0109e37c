/*
 * Describes a story row and converts it to the clip shape that the highlight code works with. Most
 * gaps are filled with defaults, but a row without an id yields no clip. The video ids, the source
 * rail, the team and the official flag aren't carried over, so anything that depends on them must
 * read the row before the conversion.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readOneOf } from '@/core/values/read';

import type { PulseLiveClip } from '../clips/pulseLiveClip';

export type StoryClipRow = {
  id: string;
  creatorId?: string;
  creatorName?: string;
  creatorAvatarUrl?: string;
  caption?: string;
  contentKind?: 'story' | 'clip';
  mediaType?: string;
  mediaUrl?: string;
  imageUrl?: string;
  thumbnailUrl?: string;
  isLive?: boolean;
  liveSessionId?: string;
  createdAt?: string;
  expiresAt?: string;
  eventId?: string;
  placeId?: string;
  teamId?: string;
  city?: string;
  cityKey?: string;
  commentCount?: number;
  isOfficial?: boolean;
  youtubeVideoId?: string;
  videoMomentId?: string;
  sourceRail?: string;
};

/**
 * A blank caption falls back to the creator's name and then to 'Scene'. An absent `createdAt`
 * becomes the current time, so such a row looks new at each conversion. The media type 'photo'
 * becomes 'image', and a type other than 'image' or 'video' becomes undefined. Only the content
 * kind 'clip' makes the result a highlight.
 */
export function mapStoryClipRowToPulseLiveClip(row: StoryClipRow): PulseLiveClip | null {
  const id = trimToNull(row.id);
  if (!id) return null;
  return {
    id,
    title: firstNonBlank(row.caption, row.creatorName) ?? 'Scene',
    caption: row.caption,
    imageUrl: row.imageUrl ?? row.mediaUrl ?? '',
    thumbnailUrl: row.thumbnailUrl,
    isLive: row.isLive === true,
    viewCount: 0,
    creatorId: row.creatorId,
    creatorName: trimToNull(row.creatorName) ?? 'Scene',
    creatorAvatarUrl: row.creatorAvatarUrl,
    sourceLabel: trimToNull(row.creatorName) ?? 'Pulse',
    eventId: row.eventId,
    venueId: row.placeId,
    city: row.city ?? '',
    cityKey: row.cityKey,
    createdAt: row.createdAt ?? nowIso(),
    expiresAt: row.expiresAt,
    commentCount: row.commentCount,
    liveSessionId: row.liveSessionId,
    contentKind: row.contentKind,
    mediaType:
      row.mediaType === 'photo' ? 'image' : (readOneOf(row.mediaType, ['image', 'video']) ?? undefined),
    isHighlight: row.contentKind === 'clip',
  };
}
