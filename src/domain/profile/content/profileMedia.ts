import { trimToNull, trimToUndefined } from '@/core/text/trim';
import { readOneOf, readRecord } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import type { ProfileMediaItem } from '../profile';

export function mapPulseClipRowToProfileMediaItem(
  row: UnknownRecord,
  nowMs = Date.now(),
): ProfileMediaItem | null {
  const id = trimToNull(row.id);
  const createdAt = trimToNull(row.created_at);
  const mediaUrl = displayableMediaUri(row.media_url);
  const thumbnailUrl = displayableMediaUri(row.thumbnail_url) ?? mediaUrl;
  if (!id || !createdAt || !thumbnailUrl || isCreatorMediaPlaceholderUrl(row.media_url)) return null;

  const kind = trimToNull(row.content_kind);
  if (kind === 'story' && !isStorySurfaceVisible({ createdAt, expiresAt: row.expires_at }, nowMs))
    return null;

  const declaredType = readOneOf(readRecord(row.metadata).media_type, ['video', 'image']);
  if (!mediaUrl && (declaredType === 'video' || kind === 'clip')) return null;

  const isPhoto = kind === 'story' || declaredType === 'image';
  const isHighlight = row.is_highlight === true;
  const clipType = isHighlight ? 'pulse_clip' : 'video';
  const eventId = trimToUndefined(row.event_id);
  return {
    id,
    type: isPhoto ? 'photo' : clipType,
    isHighlight,
    mediaType: declaredType ?? (isPhoto ? 'image' : 'video'),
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
