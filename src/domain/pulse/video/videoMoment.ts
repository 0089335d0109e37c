/*
 * Turns a stored row into the `VideoMoment` that screens show, or into null if it must stay
 * hidden. `resolveVideoMomentDisplay` first checks the viewer's access and the rights, then has
 * the media described in one of two ways, and finally adds the badge and labels. YouTube rows must
 * pass strict checks and get links built from their video id. Other rows keep their own links and
 * can't be embedded in the reel.
 */
import { videoSettings } from '@config/video';

import type { Tables } from '@/core/backend/database.generated';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { readRecord, readStringList, type UnknownRecord } from '@/core/values/read';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';

import {
  buildYoutubeEmbedUrl,
  buildYoutubeWatchUrl,
  hasLiveContentSignals,
  hasRealYoutubeThumbnail,
  hasWorldCupKeywords,
  isAllowlistedOfficialChannel,
  resolveCanonicalYoutubeVideoId,
} from './youtube';

export type VideoMomentRow = Tables<'video_moments'>;

/** The English texts of the badges. Screens translate these texts with `translateKnownCopy`. */
export const VIDEO_MOMENT_SOURCE_LABELS = {
  official: 'Official',
  fan_clip: 'Fan Clip',
  live: 'Live',
  social: 'Social',
};

const LICENSED_RIGHTS = ['official_embed', 'licensed'];
/**
 * Content by users may be shown, but only the licensed rights above make a moment with its own
 * media official.
 */
const CLEARED_RIGHTS = [...LICENSED_RIGHTS, 'user_generated'];

export type VideoMoment = {
  id: string;
  title: string;
  thumbnailUrl: string;
  badge: keyof typeof VIDEO_MOMENT_SOURCE_LABELS;
  sourceLabel: string;
  contextLabel: string | null;
  playbackUrl: string | null;
  embedUrl: string | null;
  sourceUrl: string | null;
  youtubeVideoId: string | null;
  /**
   * True only for YouTube moments that passed the checks in `describeYoutubeMedia`. The reel
   * depends on it.
   */
  canEmbed: boolean;
  cityKey: string | null;
  matchId: string | null;
  eventId: string | null;
  placeId: string | null;
  teamHome: string | null;
  teamAway: string | null;
  isOfficial: boolean;
  isUserGenerated: boolean;
  score: number;
  provider: string;
  sourceType: string;
  /** Set by the ingestion job, for example to "official_highlight" or "trending_clip". */
  pipelineSourceType: string | null;
  createdAt: string;
  expiresAt: string;
};

/**
 * Either mark is enough. It needs just these two fields, so it also works on a row before the
 * moment exists.
 */
export function isYoutubeBackedVideoMoment({
  provider,
  sourceType,
}: Pick<VideoMoment, 'provider' | 'sourceType'>): boolean {
  return provider === 'youtube' || sourceType === 'official_youtube';
}

/**
 * Turns `nyc-new-jersey` into `nyc new jersey`; a missing or blank key gives null.
 */
export const cityKeyToWords = (cityKey: string | null) => trimToNull(cityKey?.replaceAll('-', ' '));

export const nameVideoCity = (cityKey: string | null) =>
  resolveCityDisplayName({ cityKey, fallbackName: cityKeyToWords(cityKey) });

/**
 * Describes media outside YouTube. This way has no reason to reject a row: a missing picture gets
 * the fallback image, and a missing source link gets the playback link.
 */
function describeOwnMedia(row: VideoMomentRow) {
  const playbackUrl = trimToNull(row.playback_url);
  return {
    thumbnailUrl: trimToNull(row.thumbnail_url) ?? videoSettings.fallbackImageUrl,
    playbackUrl,
    embedUrl: trimToNull(row.embed_url),
    sourceUrl: trimToNull(row.source_url) ?? playbackUrl,
    youtubeVideoId: null,
    canEmbed: false,
    isOfficial: LICENSED_RIGHTS.includes(row.rights_status),
  };
}

/**
 * Returns null as soon as one requirement fails, which hides the whole moment.
 */
function describeYoutubeMedia(row: VideoMomentRow, metadata: UnknownRecord) {
  // The id may be in its own column, in the metadata or inside one of the links.
  const videoId = resolveCanonicalYoutubeVideoId(
    row.external_id,
    metadata.video_id,
    row.embed_url,
    row.source_url,
    row.playback_url,
  );
  // The picture has to belong to this video. A row whose id changed but whose thumbnail still
  // shows another video is rejected.
  if (!videoId || !trimToNull(row.title) || !hasRealYoutubeThumbnail(row.thumbnail_url, videoId)) return null;

  const channel = firstNonBlank(metadata.channel_title, row.source_name);
  const keywords = readStringList(metadata.matched_keywords);
  const isOnTopic = hasWorldCupKeywords(
    row.title,
    row.description,
    row.team_home,
    row.team_away,
    channel,
    ...keywords,
  );
  // Missing values count differently: without `is_available` the video is taken to be available,
  // but without `is_embeddable` it is taken to be blocked. Empty metadata therefore hides the
  // video.
  const canPlay = metadata.is_available !== false && metadata.is_embeddable === true;
  // The title and channel are checked too, because a broadcast such as a "watchalong" may lack the
  // `is_live` mark.
  const suitsReel = metadata.is_live !== true && !hasLiveContentSignals(row.title, channel);
  if (!isOnTopic || !canPlay || !suitsReel) return null;

  const watchUrl = buildYoutubeWatchUrl(videoId);
  // Whether the video is official depends on the channel's id. The channel's title doesn't count,
  // since it isn't unique, and neither does `rights_status`.
  return {
    thumbnailUrl: row.thumbnail_url.trim(),
    playbackUrl: watchUrl,
    embedUrl: buildYoutubeEmbedUrl(videoId),
    sourceUrl: watchUrl,
    youtubeVideoId: videoId,
    canEmbed: true,
    isOfficial: isAllowlistedOfficialChannel(metadata.channel_id),
  };
}

/**
 * The order of the checks sets the precedence: an official live stream gets `live`, not
 * `official`. A social embed with the rights `user_generated` counts as a fan clip, as does
 * whatever is left.
 */
function resolveBadge(
  row: VideoMomentRow,
  metadata: UnknownRecord,
  isOfficial: boolean,
): VideoMoment['badge'] {
  // The second condition matters only for media outside YouTube, because `describeYoutubeMedia`
  // has already rejected rows with `is_live` set to true.
  if (row.source_type === 'live_stream' || (row.source_type === 'user_clip' && metadata.is_live === true))
    return 'live';
  if (isOfficial) return 'official';
  return row.source_type === 'social_embed' && row.rights_status !== 'user_generated' ? 'social' : 'fan_clip';
}

type Viewer = { includeOwnPending?: boolean; viewerUserId?: string | null };

function mayShow(row: VideoMomentRow, { includeOwnPending = false, viewerUserId }: Viewer): boolean {
  // Without the null check, a pending row that has no creator would count as the own row of a
  // viewer whose id is null.
  const isOwnPending =
    row.moderation_status === 'pending' && row.created_by !== null && row.created_by === viewerUserId;
  const isAdmitted = row.moderation_status === 'approved' || (includeOwnPending && isOwnPending);
  // The rights are checked even for the viewer's own pending clip.
  return isAdmitted && CLEARED_RIGHTS.includes(row.rights_status);
}

/**
 * Without a `viewer`, only approved rows can pass.
 */
export function resolveVideoMomentDisplay(row: VideoMomentRow, viewer: Viewer = {}): VideoMoment | null {
  if (!mayShow(row, viewer)) return null;
  const metadata = readRecord(row.metadata);
  const origin = { provider: row.provider, sourceType: row.source_type };
  const media = isYoutubeBackedVideoMoment(origin)
    ? describeYoutubeMedia(row, metadata)
    : describeOwnMedia(row);
  if (!media) return null;

  const badge = resolveBadge(row, metadata, media.isOfficial);
  const teamHome = trimToNull(row.team_home);
  const teamAway = trimToNull(row.team_away);
  // The fallback title can only reach moments with their own media, since YouTube rows without a
  // title were rejected above. The context label names the match only if both teams are known;
  // otherwise it names the city or, failing that, the source.
  return {
    ...origin,
    ...media,
    id: row.id,
    title: trimToNull(row.title) ?? 'Matchday moment',
    badge,
    sourceLabel: VIDEO_MOMENT_SOURCE_LABELS[badge],
    contextLabel:
      teamHome && teamAway
        ? `${teamHome} vs ${teamAway}`
        : firstNonBlank(nameVideoCity(row.city_key), row.source_name),
    cityKey: trimToNull(row.city_key),
    matchId: trimToNull(row.match_id),
    eventId: row.event_id,
    placeId: row.place_id,
    teamHome,
    teamAway,
    isUserGenerated: row.source_type === 'user_clip' || row.rights_status === 'user_generated',
    score: row.score,
    pipelineSourceType: trimToNull(metadata.pipeline_source_type),
    createdAt: row.created_at,
    expiresAt: row.expires_at ?? storyExpiresAtFromCreatedAt(row.created_at),
  };
}

export function filterEmbeddableVideoMoments(moments: readonly VideoMoment[]): VideoMoment[] {
  return moments.filter(({ canEmbed }) => canEmbed);
}
