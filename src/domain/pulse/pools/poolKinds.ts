/*
 * Assigns a clip or a story row to one kind of content pool. Both classifiers look for a video
 * first, then for a live session, and leave the choice between photo and clip to the scene
 * classification. The order matters because one item can carry several of these signs. Rows can't
 * become 'live_highlight' or 'event_video_moment'.
 */
import { firstNonBlank, trimToEmpty, trimToNull } from '@/core/text/trim';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { classifySceneClip, type SceneInput } from '../sceneClassification';
import { buildYoutubeThumbnailUrl } from '../video/youtube';
import { VIDEO_TILE_PREFIX } from './contentKeys';
import type { StoryClipRow } from './storyClipRow';

type ContentPoolKind =
  | 'youtube_highlight'
  | 'live_highlight'
  | 'live_session'
  | 'event_video_moment'
  | 'scene_photo'
  | 'scene_clip';

/**
 * For a row, one of these rails is enough to make it a 'youtube_highlight'. For a clip with a
 * video, they keep it from being a 'live_highlight' even while it is live.
 */
const PULSE_ONLY_HIGHLIGHT_SOURCE_RAILS = new Set([
  'official_highlights',
  'goal_reactions',
  'match_clips',
  'live_from_youtube',
  'trending_clips',
]);

const isPulseOnlyRail = (rail?: string) => PULSE_ONLY_HIGHLIGHT_SOURCE_RAILS.has(trimToEmpty(rail));

/**
 * The title replaces the clip's own caption, so the scene classification judges the title.
 */
const pulseClipToSceneInput = (clip: PulseLiveClip): SceneInput => ({ ...clip, caption: clip.title });

export function isPhotoScene(clip: PulseLiveClip): boolean {
  return classifySceneClip(pulseClipToSceneInput(clip)).postKind === 'scene';
}

/**
 * A live video that is official stays a 'youtube_highlight'. A clip that has a session and also
 * derives from an event is a 'live_session', since that test runs first.
 */
export function classifyContentPoolKind(clip: PulseLiveClip): ContentPoolKind {
  const { youtube } = clip;
  if (youtube)
    return clip.isLive && !youtube.isOfficial && !isPulseOnlyRail(youtube.sourceRail)
      ? 'live_highlight'
      : 'youtube_highlight';
  if (trimToNull(clip.liveSessionId)) return 'live_session';
  if (VIDEO_TILE_PREFIX.test(clip.id) || clip.derivedFromEvent) return 'event_video_moment';
  return isPhotoScene(clip) ? 'scene_photo' : 'scene_clip';
}

function isPulseClipRowOfficialHighlight(row: StoryClipRow): boolean {
  const isVideo = firstNonBlank(row.youtubeVideoId, row.videoMomentId) !== null;
  return row.isOfficial === true || isVideo || isPulseOnlyRail(row.sourceRail);
}

export function classifyStoryClipRowPoolKind(row: StoryClipRow): ContentPoolKind {
  if (isPulseClipRowOfficialHighlight(row)) return 'youtube_highlight';
  if (trimToNull(row.liveSessionId)) return 'live_session';
  // A row has no title, so the creator's name is passed in its place.
  return classifySceneClip({ ...row, title: row.creatorName }).postKind === 'scene'
    ? 'scene_photo'
    : 'scene_clip';
}

/**
 * A blank image falls back to the thumbnail of the video; without a video id either, the result is
 * null.
 */
export function resolveLiveHighlightThumbnailUrl({ imageUrl, youtube }: PulseLiveClip): string | null {
  const videoId = trimToNull(youtube?.youtubeVideoId);
  return trimToNull(imageUrl) ?? (videoId && buildYoutubeThumbnailUrl(videoId));
}
