import type { BackendClient } from '@/core/backend/client';
import { isMissingTableError } from '@/core/backend/databaseErrors';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { buildVideoMomentSections, type VideoMomentSection } from '@/domain/pulse/video/momentRails';
import { buildYoutubeVideoSections, type YoutubeVideoSection } from '@/domain/pulse/video/signalRails';
import { resolveVideoMomentDisplay, type VideoMoment } from '@/domain/pulse/video/videoMoment';
import {
  ON_AIR_STATUSES,
  resolveYoutubeVideoSignalDisplay,
  type YoutubeVideoSignal,
} from '@/domain/pulse/video/videoSignal';
import { nowMinus24HoursIso } from '@/domain/stories/storySurface';

type Scope<Key extends string> = Partial<Record<Key, MaybeText>> & { limit?: number };

const MAX_ROWS = 50;
const ROWS_FOR_RAILS = 40;
const DESCENDING = { ascending: false, nullsFirst: false };

function givenColumns(columns: Record<string, MaybeText>) {
  return Object.fromEntries(
    Object.entries(columns).flatMap(([column, value]) =>
      trimToNull(value) ? [[column, value?.trim()]] : [],
    ),
  );
}

async function readVideos<Row, Video>(
  table: 'video_moments' | 'youtube_video_signals',
  query: (client: BackendClient) => PromiseLike<{ data: Row[] | null; error: { message: string } | null }>,
  resolve: (row: Row) => Video | null,
): Promise<BackendResult<Video[]>> {
  const read = beginRead({ feature: 'videos', action: table });
  if (!read.ok) return read;

  const { data, error } = await query(read.data.client);
  if (!error) return createBackendSuccess((data ?? []).flatMap((row) => resolve(row) ?? []));
  return isMissingTableError(error)
    ? createBackendSuccess([], 'fallback')
    : read.data.fail.fromDatabase(error, {
        sourceStatus: 'fallback',
        recoverable: true,
        unreachable: `${table}_read_failed`,
      });
}

export function fetchApprovedVideoMoments({
  cityKey,
  matchId,
  eventId,
  placeId,
  sourceType,
  limit = 20,
}: Scope<'cityKey' | 'matchId' | 'eventId' | 'placeId' | 'sourceType'> = {}): Promise<
  BackendResult<VideoMoment[]>
> {
  const scope = givenColumns({
    city_key: cityKey,
    match_id: matchId,
    event_id: eventId,
    place_id: placeId,
    source_type: sourceType,
  });
  const query = (client: BackendClient) =>
    client
      .from('video_moments')
      .select('*')
      .match({ ...scope, moderation_status: 'approved' })
      .gte('created_at', nowMinus24HoursIso())
      .order('score', DESCENDING)
      .order('created_at', DESCENDING)
      .limit(Math.min(limit, MAX_ROWS));
  return readVideos('video_moments', query, resolveVideoMomentDisplay);
}

export function fetchYoutubeVideoSignals({
  cityKey,
  teamKey,
  eventId,
  liveOnly = false,
  limit = 24,
}: Scope<'cityKey' | 'teamKey' | 'eventId'> & { liveOnly?: boolean } = {}): Promise<
  BackendResult<YoutubeVideoSignal[]>
> {
  const query = (client: BackendClient) => {
    const scoped = client
      .from('youtube_video_signals')
      .select('*')
      .match(givenColumns({ city_key: cityKey, team_key: teamKey, event_id: eventId }));
    return (liveOnly ? scoped.in('live_status', ON_AIR_STATUSES) : scoped)
      .order('relevance_score', DESCENDING)
      .order('published_at', DESCENDING)
      .limit(Math.min(limit, MAX_ROWS));
  };
  return readVideos('youtube_video_signals', query, resolveYoutubeVideoSignalDisplay);
}

export async function fetchWorldCupVideoMomentSections(
  cityKey: MaybeText,
): Promise<BackendResult<VideoMomentSection[]>> {
  const moments = await fetchApprovedVideoMoments({ cityKey, limit: ROWS_FOR_RAILS });
  return moments.ok ? { ...moments, data: buildVideoMomentSections(moments.data) } : moments;
}

export async function fetchYoutubeVideoSignalSections(
  cityKey: MaybeText,
  cityName?: MaybeText,
  teamKey?: MaybeText,
): Promise<BackendResult<YoutubeVideoSection[]>> {
  const signals = await fetchYoutubeVideoSignals({ cityKey, teamKey, limit: ROWS_FOR_RAILS });
  return signals.ok ? { ...signals, data: buildYoutubeVideoSections(signals.data, cityName) } : signals;
}
