/*
 * Builds stories from clip rows: the pipeline drops rows that repeat a Pulse highlight, removes
 * duplicates, caps the list and maps what is left to story items. Two further helpers work on
 * finished items. One merges items with the same id, and the other thins a rail to one playable
 * story for each author.
 */
import { trimToEmpty } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { dedupeAndMergeByKey, uniqueBy } from '@/core/values/lists';
import { resolveSceneStoryPresentation } from '@/domain/pulse/clips/contentLabels';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import type { StoryClipRow } from '@/domain/pulse/pools/storyClipRow';
import { excludeScenesOverlappingLiveHighlights } from '@/domain/pulse/pools/surfacePools';

import { normalizeSceneCaption, resolveSceneMediaType } from './sceneMedia';
import type { StoryItem } from './storyItem';
import { storyExpiresAtFromCreatedAt } from './storySurface';

type StoryAudience = { followedUserIds?: readonly string[]; viewerUserId?: string | null };

export function mapPulseClipRowToStory(
  row: StoryClipRow,
  { followedUserIds = [], viewerUserId }: StoryAudience = {},
): StoryItem {
  const { creatorId } = row;
  const mediaUrl = row.mediaUrl ?? row.imageUrl;
  // Passes the address chosen above instead of the row's own `mediaUrl`, so a row that has just an
  // `imageUrl` ending in `.jpg` is recognised as an image by that extension.
  const mediaType = resolveSceneMediaType({ ...row, mediaUrl });
  const { isLive, isOnline, kind, subLabel, bubbleLabel } = resolveSceneStoryPresentation({
    ...row,
    mediaType,
    title: row.creatorName,
    // If the row says that the clip isn't live, ignore a caption such as "Live from…".
    caption: row.isLive === false ? null : row.caption,
  });
  // The viewer's own clips count as followed, too. Without the first check, a row without an
  // author would match a viewer whose id is undefined.
  const isFollowed = creatorId && (creatorId === viewerUserId || followedUserIds.includes(creatorId));
  // A row with neither a creation time nor an expiry is treated as new and gets a full day from
  // now.
  const createdAt = row.createdAt ?? nowIso();

  return {
    id: `clip_${row.id}`,
    name: row.creatorName ?? 'Scene',
    avatar: row.creatorAvatarUrl ?? '',
    isLive,
    isOnline,
    verified: false,
    subLabel,
    kind,
    bubbleLabel: isFollowed ? 'Following' : bubbleLabel,
    hasRealContent: true,
    clipId: row.id,
    liveSessionId: row.liveSessionId,
    eventId: row.eventId,
    placeId: row.placeId,
    teamCode: row.teamId,
    createdAt,
    expiresAt: row.expiresAt ?? storyExpiresAtFromCreatedAt(createdAt),
    mediaUrl,
    thumbnailUrl: row.thumbnailUrl ?? (mediaType === 'image' ? mediaUrl : undefined),
    mediaType,
    caption: normalizeSceneCaption(row.caption) ?? undefined,
    userId: creatorId,
  };
}

interface PipelineInput extends StoryAudience {
  clipRows: readonly StoryClipRow[];
  /** Pulse's highlights. A row that repeats one of them is left out, unless a member posted it. */
  liveHighlightClips?: readonly PulseLiveClip[];
  maxItems?: number;
}

export function buildFollowingStoriesPipeline({
  clipRows,
  liveHighlightClips = [],
  maxItems = 12,
  ...audience
}: PipelineInput): StoryItem[] {
  // Rows without an id go as well, because the story id, `clipId` and the check for duplicates all
  // depend on it.
  const rows = excludeScenesOverlappingLiveHighlights(clipRows, liveHighlightClips).filter((row) => row.id);
  // The cap follows the removal of duplicates, so a repeated row doesn't use up one of the places.
  return uniqueBy(rows, (row) => row.id)
    .slice(0, maxItems)
    .map((row) => mapPulseClipRowToStory(row, audience));
}

/**
 * A live item beats one that isn't live, whichever is held. If both agree on that, an online item
 * replaces an offline one, and on a tie the held item stays.
 */
function chooseStory(held: StoryItem, next: StoryItem): StoryItem {
  if (held.isLive !== next.isLive) return held.isLive ? held : next;
  return next.isOnline && !held.isOnline ? next : held;
}

/**
 * `chooseStory` picks the base item, and the merge fills its gaps. If a live but offline item
 * meets an online one that isn't live, the live item wins and also becomes online. Fields that the
 * merge doesn't name, such as the caption and the kind, come from the chosen item alone.
 */
export function dedupeStoriesById(stories: readonly StoryItem[]): StoryItem[] {
  return dedupeAndMergeByKey(
    stories,
    ({ id }) => id,
    chooseStory,
    (chosen, other) => ({
      ...chosen,
      avatar: chosen.avatar || other.avatar,
      subLabel: chosen.subLabel || other.subLabel,
      isLive: chosen.isLive || other.isLive,
      isOnline: chosen.isOnline || other.isOnline,
      verified: chosen.verified || other.verified,
    }),
  );
}

export function groupFollowingStoryRail(stories: readonly StoryItem[]): StoryItem[] {
  const playable = stories.filter((story) => story.hasRealContent && trimToEmpty(story.clipId));
  // A story without an author uses itself as the key. With a shared empty key, all such stories
  // would collapse into one.
  return uniqueBy(playable, (story) => trimToEmpty(story.userId) || story);
}
