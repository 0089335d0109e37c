/*
 * Turns an untyped clip row into the item that a profile's media list holds, or into null when the
 * row must not appear. The checks run from id and addresses, through story visibility, to the
 * choice between photo and video, so the final object is built only from rows that passed all of
 * them. A companion test tells whether a finished item is a video.
 */
import { trimToNull, trimToUndefined } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { readOneOf, readRecord } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import type { ProfileMediaItem } from '../profile';

export function mapPulseClipRowToProfileMediaItem(
  row: UnknownRecord,
  nowMs = currentTime(),
): ProfileMediaItem | null {
  const id = trimToNull(row.id);
  const createdAt = trimToNull(row.created_at);
  // Published media with a limited audience keeps its placeholder address. Other placeholders belong to unfinished
  // uploads.
  const isPrivate = isCreatorMediaPlaceholderUrl(row.media_url) && row.status === 'active';
  const mediaUrl = isPrivate ? trimToUndefined(row.media_url) : displayableMediaUri(row.media_url);
  // A private item without a thumbnail gets its placeholder address here, which lets it pass the
  // next check.
  const thumbnailUrl = displayableMediaUri(row.thumbnail_url) ?? mediaUrl;
  if (!id || !createdAt || !thumbnailUrl) return null;
  if (isCreatorMediaPlaceholderUrl(row.media_url) && !isPrivate) return null;

  const kind = trimToNull(row.content_kind);
  if (kind === 'story' && !isStorySurfaceVisible({ createdAt, expiresAt: row.expires_at }, nowMs))
    return null;

  const declaredType = readOneOf(readRecord(row.metadata).media_type, ['video', 'image']);
  // A thumbnail can stand in for a missing photo but not for a missing video. A story with only a
  // thumbnail continues, unless its metadata declares a video.
  if (!mediaUrl && (declaredType === 'video' || kind === 'clip')) return null;

  // A story is typed 'photo' even if its metadata says 'video', but mediaType then stays 'video',
  // so isProfileMediaVideo still returns true for it.
  const isPhoto = kind === 'story' || declaredType === 'image';
  const isHighlight = row.is_highlight === true;
  const clipType = isHighlight ? 'pulse_clip' : 'video';
  const eventId = trimToUndefined(row.event_id);
  return {
    id,
    type: isPhoto ? 'photo' : clipType,
    isHighlight,
    mediaType: declaredType ?? (isPhoto ? 'image' : 'video'),
    caption: trimToUndefined(row.caption),
    url: mediaUrl ?? thumbnailUrl,
    thumbnailUrl,
    eventId,
    eventRoute: eventId && `/event/${eventId}`,
    createdAt,
  };
}

export function isProfileMediaVideo({
  mediaType,
  type,
}: Pick<ProfileMediaItem, 'mediaType' | 'type'>): boolean {
  return mediaType ? mediaType === 'video' : type === 'video' || type === 'pulse_clip';
}
