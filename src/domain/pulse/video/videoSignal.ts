/*
 * Turns a stored YouTube signal into the value that rails, stories and the reel share, or into
 * null if it lacks something that they need. The live status read from the row decides the badge,
 * and through `isOnAir` also how the story filter treats the signal. That filter works on finished
 * signals, not on rows.
 */
import type { Tables } from '@/core/backend/database.generated';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { isOneOf } from '@/core/values/read';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import { nameVideoCity } from './videoMoment';
import {
  buildYoutubeWatchUrl,
  hasRealYoutubeThumbnail,
  hasWorldCupKeywords,
  isAllowlistedOfficialChannel,
  resolveCanonicalYoutubeVideoId,
} from './youtube';

export type YoutubeVideoSignalRow = Tables<'youtube_video_signals'>;

/**
 * A broadcast that hasn't started counts as on air too. `as const` keeps the exact texts, so that
 * a matching status can serve as a badge.
 */
export const ON_AIR_STATUSES = ['live', 'upcoming'] as const;
/** In English. Screens translate them with `translateKnownCopy`. */
const BADGE_LABELS = { live: 'Live', upcoming: 'Upcoming', highlight: 'Official', fan: 'Fan' };

export type YoutubeVideoSignal = {
  id: string;
  youtubeVideoId: string;
  title: string;
  thumbnailUrl: string;
  channelTitle: string;
  /**
   * The status as stored, which can be another text than the two above. Use `isOnAir` to test it.
   */
  liveStatus: string;
  badge: keyof typeof BADGE_LABELS;
  badgeLabel: string;
  contextLabel: string | null;
  embedUrl: string;
  watchUrl: string;
  cityKey: string | null;
  teamKey: string | null;
  eventId: string | null;
  watchPlaceId: string | null;
  relevanceScore: number;
  publishedAt: string | null;
  isOfficial: boolean;
};

export const isOnAir = ({ liveStatus }: YoutubeVideoSignal) => isOneOf(liveStatus, ON_AIR_STATUSES);

/**
 * The video id may come from its own column or from one of the links. The title, embed link and
 * matching picture are required, and the texts must concern the World Cup.
 */
export function resolveYoutubeVideoSignalDisplay(row: YoutubeVideoSignalRow): YoutubeVideoSignal | null {
  const youtubeVideoId = resolveCanonicalYoutubeVideoId(row.youtube_video_id, row.embed_url, row.watch_url);
  const title = trimToNull(row.title);
  const embedUrl = trimToNull(row.embed_url);
  if (!youtubeVideoId || !title || !embedUrl || !hasRealYoutubeThumbnail(row.thumbnail_url, youtubeVideoId))
    return null;
  if (!hasWorldCupKeywords(title, row.description, row.channel_title, row.source_query)) return null;

  const isOfficial = isAllowlistedOfficialChannel(row.channel_id);
  const recordedBadge = isOfficial ? 'highlight' : 'fan';
  // Being on air outranks the channel: a live video from an official channel gets the badge
  // `live`, while its `isOfficial` stays true. Any other status leaves `highlight` or `fan`.
  const badge = isOneOf(row.live_status, ON_AIR_STATUSES) ? row.live_status : recordedBadge;
  // A missing watch link is built from the id, whereas a missing embed link has already led to
  // null. The context label prefers the team, then the city, then the channel.
  return {
    id: row.id,
    youtubeVideoId,
    title,
    thumbnailUrl: row.thumbnail_url.trim(),
    channelTitle: trimToNull(row.channel_title) ?? 'YouTube',
    liveStatus: row.live_status,
    badge,
    badgeLabel: BADGE_LABELS[badge],
    contextLabel: firstNonBlank(row.team_key, nameVideoCity(row.city_key), row.channel_title),
    embedUrl,
    watchUrl: trimToNull(row.watch_url) ?? buildYoutubeWatchUrl(youtubeVideoId),
    cityKey: trimToNull(row.city_key),
    teamKey: trimToNull(row.team_key),
    eventId: row.event_id,
    watchPlaceId: row.watch_place_id,
    relevanceScore: row.relevance_score,
    publishedAt: row.published_at,
    isOfficial,
  };
}

/**
 * The publishing time stands in for the creation time that stories use. It can be null, as it is
 * for videos that the reel's mappers create.
 */
export function isYoutubeHighlightStorySurfaceVisible(
  signal: YoutubeVideoSignal,
  nowMs = currentTime(),
): boolean {
  return isStorySurfaceVisible({ isLive: isOnAir(signal), createdAt: signal.publishedAt }, nowMs);
}

/**
 * Reads the clock once for the whole list, so that all signals are judged at the same moment.
 */
export function filterStorySurfaceYoutubeSignals(
  signals: readonly YoutubeVideoSignal[],
  nowMs = currentTime(),
): YoutubeVideoSignal[] {
  return signals.filter((signal) => isYoutubeHighlightStorySurfaceVisible(signal, nowMs));
}
