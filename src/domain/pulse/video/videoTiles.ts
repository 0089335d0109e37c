/*
 * Turns video moments and YouTube signals into one shared clip shape, so that a feed can show them
 * beside ordinary clips, and decides which of these clips pass the nearby and World Cup filters.
 * Both mappers start from the same constants and add a youtube block with the ids, links and rail
 * of the video. The filters work from that block, so a clip without one fails them. The nearby
 * filter also reads the live flag and the city label that the mappers have set.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { isPresent } from '@/core/values/lists';
import { matchesDiscoveryCityLabel } from '@/domain/discovery/cityScopes';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';
import { isValidWorldCupCityKey } from '@/domain/worldCup/tournament/cityPulse';

import type { PulseClipVideo, PulseLiveClip } from '../clips/pulseLiveClip';
import type { NearbyAnchor } from '../nearbyCity';
import { isYoutubeBackedVideoMoment, cityKeyToWords, type VideoMoment } from './videoMoment';
import { isOnAir, type YoutubeVideoSignal } from './videoSignal';

/** A video's own views are unknown. So its score, times this number, ranks its tile among clips with real views. */
export const VIEWS_PER_SCORE_POINT = 10;
const UNKNOWN_CITY = 'Matchday';
/**
 * Spread first in both mappers. hasUnknownViews has to stay true here, because the viewCount they
 * set is worked out from a score and is not a real count.
 */
const VIDEO_TILE = {
  visibility: 'public',
  status: 'active',
  sourceType: 'clip',
  hasUnknownViews: true,
  moderation: { moderationStatus: 'active' },
} as const;

/**
 * The key type includes null so that a moment without a pipeline source can be looked up directly.
 * It finds nothing, and describeVideo then chooses the rail from isOfficial.
 */
const RAIL_BY_PIPELINE_SOURCE = new Map<string | null, string>([
  ['official_highlight', 'official_highlights'],
  ['youtube_live', 'live_from_youtube'],
  ['trending_clip', 'trending_clips'],
]);

function describeVideo(moment: VideoMoment): PulseClipVideo {
  return {
    videoMomentId: moment.id,
    youtubeVideoId: moment.youtubeVideoId ?? undefined,
    embedUrl: moment.embedUrl ?? undefined,
    watchUrl: moment.sourceUrl ?? moment.playbackUrl ?? undefined,
    cityKey: moment.cityKey ?? undefined,
    matchId: moment.matchId ?? undefined,
    teamIds: [moment.teamHome, moment.teamAway].filter(isPresent),
    sourceRail:
      RAIL_BY_PIPELINE_SOURCE.get(moment.pipelineSourceType) ??
      (moment.isOfficial ? 'official_highlights' : 'goal_reactions'),
    pipelineSourceType: moment.pipelineSourceType ?? undefined,
    isOfficial: moment.isOfficial,
    isStreaming: moment.badge === 'live',
  };
}

/**
 * The vm_ prefix keeps these ids apart from the yt_ ids of signals, even if the raw ids are equal.
 * A score of 7.26 becomes 73 views. The youtube block is left out for moments that are not backed
 * by YouTube, which keeps them out of the filters below.
 */
export function mapVideoMomentToPulseLiveClip(moment: VideoMoment): PulseLiveClip {
  return {
    ...VIDEO_TILE,
    id: `vm_${moment.id}`,
    title: moment.title,
    imageUrl: moment.thumbnailUrl,
    isLive: moment.badge === 'live',
    viewCount: Math.round(moment.score * VIEWS_PER_SCORE_POINT),
    creatorName: moment.sourceLabel,
    sourceLabel: moment.sourceLabel,
    eventId: moment.eventId ?? undefined,
    venueId: moment.placeId ?? undefined,
    city: cityKeyToWords(moment.cityKey) ?? UNKNOWN_CITY,
    derivedFromEvent: (moment.eventId ?? moment.matchId) !== null,
    createdAt: moment.createdAt,
    expiresAt: moment.expiresAt,
    youtube: isYoutubeBackedVideoMoment(moment) ? describeVideo(moment) : undefined,
  };
}

export function mapYoutubeVideoSignalToPulseLiveClip(signal: YoutubeVideoSignal): PulseLiveClip {
  // Read once, because the expiry is computed from the same value. A signal without a publishing
  // date counts as created now, so its lifetime starts at the moment of mapping.
  const createdAt = signal.publishedAt ?? nowIso();
  return {
    ...VIDEO_TILE,
    id: `yt_${signal.id}`,
    title: signal.title,
    imageUrl: signal.thumbnailUrl,
    isLive: isOnAir(signal),
    viewCount: Math.round(signal.relevanceScore * VIEWS_PER_SCORE_POINT),
    creatorName: signal.channelTitle,
    sourceLabel: signal.badgeLabel,
    eventId: signal.eventId ?? undefined,
    venueId: signal.watchPlaceId ?? undefined,
    city: signal.contextLabel ?? UNKNOWN_CITY,
    derivedFromEvent: (signal.eventId ?? signal.watchPlaceId) !== null,
    createdAt,
    expiresAt: storyExpiresAtFromCreatedAt(createdAt),
    youtube: {
      videoMomentId: signal.id,
      youtubeVideoId: signal.youtubeVideoId,
      embedUrl: signal.embedUrl,
      watchUrl: signal.watchUrl,
      cityKey: signal.cityKey ?? undefined,
      teamIds: [signal.teamKey].filter(isPresent),
      sourceRail: 'live_from_youtube',
      pipelineSourceType: 'youtube_live',
      isOfficial: signal.isOfficial,
      isStreaming: signal.liveStatus === 'live',
    },
  };
}

export function isPulseYoutubeClip({ youtube }: PulseLiveClip): boolean {
  return firstNonBlank(youtube?.videoMomentId, youtube?.youtubeVideoId) !== null;
}

/**
 * A live clip passes wherever it is. Otherwise either the city key or the visible city label has
 * to match the anchor.
 */
export function pulseYoutubeClipMatchesNearbyFilter(clip: PulseLiveClip, anchor: NearbyAnchor): boolean {
  if (!isPulseYoutubeClip(clip)) return false;
  // The null check below matters: without it, a clip and an anchor that both lack a key would
  // count as the same city.
  const cityKey = trimToNull(clip.youtube?.cityKey);
  return (
    clip.isLive ||
    (cityKey !== null && cityKey === trimToNull(anchor.backendCityKey)) ||
    matchesDiscoveryCityLabel(clip.city, anchor.cityName)
  );
}

/**
 * One non-blank match, rail, source or team is enough. The city key decides only when those are
 * blank.
 */
export function pulseYoutubeClipMatchesWorldCupFilter({ youtube }: PulseLiveClip): boolean {
  if (!youtube) return false;
  const { matchId, sourceRail, pipelineSourceType, teamIds = [], cityKey } = youtube;
  return (
    firstNonBlank(matchId, sourceRail, pipelineSourceType, ...teamIds) !== null ||
    isValidWorldCupCityKey(cityKey)
  );
}
