/*
 * Chooses what belongs in the live highlights and what belongs among the scenes. Highlights are
 * drawn from clips and scenes from story rows, and each side checks eligibility before it removes
 * duplicates. Since both sides produce the same content keys, a row can be left out when its
 * content is already among the clips.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import {
  buildPulseLiveClipContentKey,
  buildStoryClipRowContentKey,
  collectContentKeys,
  dedupeByContentKey,
  excludeContentKeys,
} from './contentKeys';
import { classifyContentPoolKind, classifyStoryClipRowPoolKind, isPhotoScene } from './poolKinds';
import type { StoryClipRow } from './storyClipRow';

type Clips = readonly PulseLiveClip[];

const SCENE_KINDS = ['scene_photo', 'scene_clip'];

export function isEligibleForLiveHighlightsClip(clip: PulseLiveClip): boolean {
  const { youtube } = clip;
  const isVisible = isStorySurfaceVisible(clip);
  if (youtube)
    return isVisible && firstNonBlank(youtube.embedUrl, youtube.watchUrl, youtube.youtubeVideoId) !== null;
  // A live session is accepted before the visibility result is used. An event clip with neither a
  // video nor a live session is refused next.
  if (clip.isLive && trimToNull(clip.liveSessionId)) return true;
  if (clip.derivedFromEvent) return false;
  // The highlight flag overrides the other two conditions. Without it, stories and photos stay
  // out.
  return isVisible && (clip.isHighlight === true || (clip.contentKind !== 'story' && !isPhotoScene(clip)));
}

/**
 * Filtering comes first, so a clip that isn't eligible can't take the place of an eligible one
 * with the same key.
 */
export function filterLiveHighlightPoolClips(clips: Clips): PulseLiveClip[] {
  return dedupeByContentKey(clips.filter(isEligibleForLiveHighlightsClip), buildPulseLiveClipContentKey);
}

export function mergePulseLiveHighlightSources(...lists: Clips[]): PulseLiveClip[] {
  return filterLiveHighlightPoolClips(lists.flat());
}

function isEligibleForScenesStoryClipRow(row: StoryClipRow): boolean {
  return isStorySurfaceVisible(row) && SCENE_KINDS.includes(classifyStoryClipRowPoolKind(row));
}

function filterScenesStoryClipRows(rows: readonly StoryClipRow[]): StoryClipRow[] {
  return dedupeByContentKey(rows.filter(isEligibleForScenesStoryClipRow), buildStoryClipRowContentKey);
}

/**
 * A scene kind alone isn't enough; a content kind or a creator must show that someone posted it.
 */
function isUserCreatedPulseClip(clip: PulseLiveClip): boolean {
  return (
    SCENE_KINDS.includes(classifyContentPoolKind(clip)) &&
    firstNonBlank(clip.contentKind, clip.creatorId) !== null
  );
}

export function excludeScenesOverlappingLiveHighlights(
  rows: readonly StoryClipRow[],
  clips: Clips,
): StoryClipRow[] {
  // Clips that users created add no key, so here they don't push a row out of the scenes. Videos,
  // sessions and event moments do.
  const keys = collectContentKeys(
    clips.filter((clip) => !isUserCreatedPulseClip(clip)),
    buildPulseLiveClipContentKey,
  );
  return excludeContentKeys(filterScenesStoryClipRows(rows), keys, buildStoryClipRowContentKey);
}

/**
 * Compares ids, not content keys, so one video under two ids stays twice. Clips with an empty id
 * are dropped.
 */
export function mergeClipsById(...lists: Clips[]): PulseLiveClip[] {
  return uniqueBy(
    lists.flat().filter(({ id }) => id),
    ({ id }) => id,
  );
}
