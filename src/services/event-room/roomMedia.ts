import { t } from '@i18n/i18n';

import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { sortByDescending, uniqueBy } from '@/core/values/lists';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import { isLiveNowSession } from '@/domain/live/liveSession';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { mapBackendClipToPulseLiveClip, type PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { filterStorySurfaceVisible } from '@/domain/stories/storySurface';
import { fetchActiveLiveSessions } from '@/services/live/liveSessionReads';
import { fetchMemberCards } from '@/services/pulse/cards/memberCards';

const CLIP_LIMIT = 60;

export type EventRoomMediaItem = {
  kind: 'scene' | 'highlight' | 'live';
  id: string;
  title: string;
  thumbnailUrl: string | null;
  mediaType?: 'image' | 'video';
  authorName?: string;
  authorUserId?: string;
  /** Undefined for a live session. */
  clip?: PulseLiveClip;
};

function toItem(clip: PulseLiveClip): EventRoomMediaItem {
  const isOwnPicture = clip.mediaType === 'image' || isCreatorMediaPlaceholderUrl(clip.imageUrl);
  return {
    kind: clip.contentKind === 'clip' ? 'highlight' : 'scene',
    id: clip.id,
    title: clip.title,
    thumbnailUrl: clip.thumbnailUrl ?? (isOwnPicture ? clip.imageUrl : null),
    mediaType: clip.mediaType,
    authorUserId: clip.creatorId,
    clip,
  };
}

/** Highlights stay, but scenes disappear when they expire. */
export async function fetchEventRoomMedia(eventId: string): Promise<BackendResult<EventRoomMediaItem[]>> {
  const read = beginRead({ feature: 'event_room', action: 'fetch_media' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const readClips = (column: 'event_id' | 'live_session_id', ids: readonly string[]) =>
    client
      .from('pulse_clips')
      .select('*')
      .in(column, ids)
      .match({ status: 'active', hidden_by_owner: false })
      .neq('visibility', 'private')
      .order('created_at', { ascending: false })
      .limit(CLIP_LIMIT);

  // The host may link a broadcast to the event only after posting its clips, which then have no event themselves. Read
  // the broadcasts first, because a join would check the access to every clip in the table.
  async function readBroadcastClips() {
    const broadcasts = await client
      .from('pulse_live_sessions')
      .select('id')
      .eq('event_id', eventId)
      .order('created_at', { ascending: false })
      .limit(CLIP_LIMIT);
    const ids = broadcasts.data?.map(({ id }) => id) ?? [];
    return ids.length > 0 ? readClips('live_session_id', ids) : { data: [], error: broadcasts.error };
  }

  const [own, broadcast, live] = await Promise.all([
    readClips('event_id', [eventId]),
    readBroadcastClips(),
    fetchActiveLiveSessions({ eventId }),
  ]);
  const error = own.error ?? broadcast.error;
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const rows = uniqueBy([...(own.data ?? []), ...(broadcast.data ?? [])], ({ id }) => id);
  const clips = sortByDescending(rows, (row) => Date.parse(row.created_at))
    .slice(0, CLIP_LIMIT)
    .flatMap((row) => mapBackendClipToPulseLiveClip(row) ?? []);
  const unexpired = new Set(filterStorySurfaceVisible(clips));
  const sessions = live.ok ? live.data.sessions.filter((session) => isLiveNowSession(session)) : [];
  const items = [
    ...sessions.map((session): EventRoomMediaItem => ({
      kind: 'live',
      id: session.id,
      title: resolveLiveSessionDisplayTitle(session) ?? t('live.state.liveTitle'),
      thumbnailUrl: null,
      authorUserId: session.createdBy,
    })),
    ...clips.filter((clip) => clip.contentKind === 'clip' || unexpired.has(clip)).map(toItem),
  ];

  const cards = await fetchMemberCards(
    client,
    items.map(({ authorUserId }) => authorUserId),
  );
  const named = items.map((item) => {
    const card = cards.get(item.authorUserId ?? '');
    const authorName = card?.displayName ?? card?.username;
    const clip = item.clip && {
      ...item.clip,
      creatorName: authorName ?? item.clip.creatorName,
      creatorAvatarUrl: card?.avatarUrl,
    };
    return { ...item, authorName, clip };
  });
  return createBackendSuccess(named, live.ok ? 'backend' : 'mixed');
}
