/*
 * Maps live sessions and clip rows to what the tiles display. A session is given the shape of a
 * clip, so that it can be shown wherever clips are, and its label depends on whether it is
 * broadcasting at that moment. A clip row becomes a small preview, or null if it has no media.
 */
import { trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  PULSE_CLIP_FALLBACK_CREATOR_NAME,
  type PulseClipRow,
  type PulseLiveClip,
} from '@/domain/pulse/clips/pulseLiveClip';

import { resolveLiveSessionDisplayTitle } from './liveMetadata';
import { isBroadcasting, type PulseLiveSession } from './liveSession';

export type LiveClipPreview = {
  clipId: string;
  mediaUrl: string;
  thumbnailUrl: string | null;
  mediaType: 'image' | 'video';
};

export function mapClipPreviewRow(
  row: Pick<PulseClipRow, 'id' | 'media_url' | 'thumbnail_url' | 'metadata'>,
): LiveClipPreview | null {
  const mediaUrl = trimToNull(row.media_url);
  if (!mediaUrl) return null;
  // Anything but the exact value "image" counts as a video, including missing metadata.
  const mediaType = readRecord(row.metadata).media_type === 'image' ? 'image' : 'video';
  return { clipId: row.id, mediaUrl, thumbnailUrl: trimToNull(row.thumbnail_url), mediaType };
}

function describeOrigin(session: PulseLiveSession): string {
  // The first match wins, so a session with both a place and an event is described as coming from
  // a venue. The city is the last resort.
  if (session.placeId) return 'venue';
  if (session.eventId) return 'event';
  if (session.matchId) return 'match';
  return session.teamId || session.countryCode ? 'supporter scene' : session.cityKey;
}

export function mapLiveSessionToPulseLiveClip(
  session: PulseLiveSession,
  creatorName = PULSE_CLIP_FALLBACK_CREATOR_NAME,
): PulseLiveClip {
  const { id, cityKey, clipCount } = session;
  // Read once, so that the label and the live flag of the tile can't disagree.
  const isLive = isBroadcasting(session);
  // One clip gives "1 clip highlight", while none gives "0 clip highlights".
  const plural = clipCount === 1 ? '' : 's';
  // The clip's creation time is the start of the session, not the creation of its row. The status
  // is "active" even for an ended session, so readers must use the live flag to tell them apart.
  return {
    id,
    title: resolveLiveSessionDisplayTitle(session) ?? '',
    imageUrl: '',
    sourceLabel: isLive
      ? joinLine(`Live now from ${describeOrigin(session)}`, `${clipCount} clip${plural}`)
      : `${clipCount} clip highlight${plural}`,
    sourceType: 'clip',
    isLive,
    liveSessionId: id,
    lastHeartbeatAt: session.lastHeartbeatAt ?? undefined,
    viewCount: session.viewerCount,
    clipCount,
    creatorId: session.createdBy,
    creatorName,
    eventId: session.eventId ?? undefined,
    venueId: session.placeId ?? undefined,
    city: cityKey,
    cityKey,
    createdAt: session.startedAt,
    visibility: session.visibility,
    status: 'active',
  };
}
