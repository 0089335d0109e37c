/*
 * Converts pulse clips, video moments and the text in the reel's address into
 * `YoutubeVideoSignal`, the one shape used for reel videos. Clips and moments keep the links of
 * their source, and become null if they lack what embedding needs. Entries from the address are
 * checked one by one, and get neutral values for whatever the address may not decide.
 */
import { trimToEmpty } from '@/core/text/trim';
import { parseJson, readArray, readRecord } from '@/core/values/read';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { VIDEO_MOMENT_SOURCE_LABELS, type VideoMoment } from './videoMoment';
import type { YoutubeVideoSignal } from './videoSignal';
import { VIEWS_PER_SCORE_POINT } from './videoTiles';
import {
  buildYoutubeEmbedUrl,
  buildYoutubeThumbnailUrl,
  buildYoutubeWatchUrl,
  isValidYoutubeVideoId,
} from './youtube';

export function mapPulseClipToReelVideo({ youtube, ...clip }: PulseLiveClip): YoutubeVideoSignal | null {
  // An empty string counts as missing here, so the result has both a video id and an embed link.
  if (!youtube?.youtubeVideoId || !youtube.embedUrl) return null;

  const { youtubeVideoId, embedUrl, isOfficial = false } = youtube;
  // The id of the video moment takes precedence over the YouTube id. The view count is divided to
  // give a score, and only the first of several teams is kept.
  return {
    id: youtube.videoMomentId ?? youtubeVideoId,
    youtubeVideoId,
    title: clip.title,
    thumbnailUrl: clip.imageUrl,
    channelTitle: clip.creatorName ?? '',
    liveStatus: clip.isLive ? 'live' : 'none',
    badge: isOfficial ? 'highlight' : 'fan',
    badgeLabel: clip.sourceLabel,
    embedUrl,
    watchUrl: youtube.watchUrl ?? '',
    cityKey: youtube.cityKey ?? null,
    teamKey: youtube.teamIds?.[0] ?? null,
    eventId: clip.eventId ?? null,
    watchPlaceId: clip.venueId ?? null,
    contextLabel: clip.city,
    relevanceScore: clip.viewCount / VIEWS_PER_SCORE_POINT,
    publishedAt: null,
    isOfficial,
  };
}

/**
 * The result is marked as not live even if the moment's badge is `live`. An official moment gets
 * the label "Official" here, although its own `sourceLabel` may be "Live".
 */
export function mapVideoMomentToReelVideo(moment: VideoMoment): YoutubeVideoSignal | null {
  const { id, youtubeVideoId, title, thumbnailUrl, embedUrl, cityKey, eventId, contextLabel, isOfficial } =
    moment;
  // An embed link alone doesn't suffice: a moment with its own media can have one while `canEmbed`
  // is false.
  if (!moment.canEmbed || !embedUrl || !youtubeVideoId) return null;

  return {
    id,
    youtubeVideoId,
    title,
    thumbnailUrl,
    channelTitle: moment.sourceLabel,
    liveStatus: 'none',
    badge: isOfficial ? 'highlight' : 'fan',
    badgeLabel: isOfficial ? VIDEO_MOMENT_SOURCE_LABELS.official : moment.sourceLabel,
    embedUrl,
    watchUrl: moment.sourceUrl ?? '',
    cityKey,
    teamKey: null,
    eventId,
    watchPlaceId: moment.placeId,
    contextLabel,
    relevanceScore: moment.score,
    publishedAt: null,
    isOfficial,
  };
}

export function mapVideoMomentsToReelVideos(moments: readonly VideoMoment[]): YoutubeVideoSignal[] {
  // `?? []` turns a null into nothing, so `flatMap` leaves out moments that can't be embedded.
  return moments.flatMap((moment) => mapVideoMomentToReelVideo(moment) ?? []);
}

/**
 * Reads the videos from the address of the reel. Anyone can write such an address, so this ignores the links in it and
 * builds new ones from the video ids.
 */
export function readReelVideos(text: string | undefined): YoutubeVideoSignal[] {
  // A bad entry returns an empty list and vanishes without affecting its neighbours. Text that is
  // absent, broken or not a list gives no videos.
  return readArray(parseJson(text)).flatMap((entry) => {
    const { id, youtubeVideoId, title, channelTitle } = readRecord(entry);
    const videoId = trimToEmpty(youtubeVideoId);
    // The id has to be checked before the links below are built from it.
    if (!trimToEmpty(id) || !isValidYoutubeVideoId(videoId)) return [];

    // Only the id, title and channel come from the text. The badge, live status and `isOfficial`
    // are fixed, so an address can't present a video as official or live.
    return {
      id: trimToEmpty(id),
      youtubeVideoId: videoId,
      title: trimToEmpty(title),
      thumbnailUrl: buildYoutubeThumbnailUrl(videoId),
      channelTitle: trimToEmpty(channelTitle),
      liveStatus: 'none',
      badge: 'fan',
      badgeLabel: '',
      contextLabel: null,
      embedUrl: buildYoutubeEmbedUrl(videoId),
      watchUrl: buildYoutubeWatchUrl(videoId),
      cityKey: null,
      teamKey: null,
      eventId: null,
      watchPlaceId: null,
      relevanceScore: 0,
      publishedAt: null,
      isOfficial: false,
    };
  });
}
