/*
 * Turns Pulse clips into story items, one for each clip and in the same order. Expired clips are
 * kept, with an expiry in the past.
 */
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';

import { normalizeSceneCaption } from './sceneMedia';
import type { StoryItem } from './storyItem';
import { storyExpiresAtFromCreatedAt } from './storySurface';

/**
 * `clipId` drops a leading `clip_`, so `clip_toast` becomes `toast`. An empty creator name falls
 * back to the clip's title, because `||` also skips an empty string.
 */
export function mapPulseLiveClipToStory(clip: PulseLiveClip): StoryItem {
  const { isLive, contentKind, createdAt, imageUrl } = clip;
  // Takes effect only if the clip isn't live. A missing content kind counts as a scene, just as
  // 'story' does.
  const recordedKind = contentKind === 'clip' ? 'clip' : 'scene';
  return {
    id: `clip_${clip.id}`,
    name: clip.creatorName || clip.title,
    avatar: imageUrl,
    isLive,
    isOnline: isLive,
    verified: false,
    subLabel: clip.sourceLabel,
    kind: isLive ? 'live' : recordedKind,
    bubbleLabel: isLive ? 'Live' : 'New',
    hasRealContent: true,
    clipId: clip.id.replace(/^clip_/, ''),
    eventId: clip.eventId,
    placeId: clip.venueId,
    createdAt,
    expiresAt: clip.expiresAt ?? storyExpiresAtFromCreatedAt(createdAt),
    mediaUrl: imageUrl,
    mediaType: clip.mediaType ?? (contentKind === 'story' ? 'image' : 'video'),
    caption: normalizeSceneCaption(clip.caption) ?? undefined,
    userId: clip.creatorId,
  };
}

export function mapPulseLiveClipsToStories(clips: readonly PulseLiveClip[]): StoryItem[] {
  return clips.map(mapPulseLiveClipToStory);
}
