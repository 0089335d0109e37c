/*
 * Picks out media that users uploaded and turns it into feed posts. An upload has no video, event
 * or live session behind it, and further tests decide whether it counts as a highlight or a story.
 * The selectors combine this with nearness or with the people the viewer follows. The tests for
 * following look only at the creator, so a separate selector narrows that result to uploads.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import { PULSE_UNNAMED_CREATOR, type PulsePost } from '../pulsePost';
import { contentKindOf } from './mutes';

type Clips = readonly PulseLiveClip[];

export type PulseClipPost = PulsePost & { clipId: string; sourceType: 'community_post'; status: string };

const isUpload = (clip: PulseLiveClip) =>
  !(clip.youtube || clip.derivedFromEvent || trimToNull(clip.liveSessionId));

/**
 * A flagged highlight passes even while it is live; without the flag, the clip must be of kind
 * 'clip' and not live.
 */
export function isUserPulseHighlightClip(clip: PulseLiveClip): boolean {
  return isUpload(clip) && (clip.isHighlight === true || (clip.contentKind === 'clip' && !clip.isLive));
}

/**
 * A story needs only to be an upload. A clip without a content kind passes only if it is flagged
 * as a highlight.
 */
export function isUserCreatedPulseMediaClip(clip: PulseLiveClip): boolean {
  return clip.contentKind === 'story' ? isUpload(clip) : isUserPulseHighlightClip(clip);
}

/**
 * The kind is part of the post id, so clip `42` becomes `scene:42` or `highlight:42`, while
 * `clipId` keeps the plain id for lookups. Likes and reposts are set to 0 and not read from the
 * clip.
 */
function toFeedPost(clip: PulseLiveClip, clipId: string): PulseClipPost {
  const kind = contentKindOf(clip);
  return {
    id: `${kind}:${clipId}`,
    clipId,
    sourceType: 'community_post',
    title: clip.title,
    bodyText: clip.caption,
    activityText: firstNonBlank(clip.title, clip.creatorName) ?? (kind === 'scene' ? 'Scene' : 'Highlight'),
    mediaUrl: clip.imageUrl,
    creatorId: clip.creatorId ?? '',
    creatorName: clip.creatorName ?? PULSE_UNNAMED_CREATOR,
    creatorAvatarUrl: clip.creatorAvatarUrl,
    city: clip.city,
    cityKey: clip.cityKey,
    createdAt: clip.createdAt,
    visibility: clip.visibility ?? 'public',
    status: clip.status ?? 'active',
    likeCount: 0,
    commentCount: clip.commentCount ?? 0,
    repostCount: 0,
  };
}

export function mapPulseUserMediaClipsToFeedPosts(clips: Clips): PulseClipPost[] {
  return clips.filter(isUserCreatedPulseMediaClip).flatMap((clip) => {
    // The trimmed id goes into the post. A clip whose id is blank is left out, as `flatMap`
    // flattens the empty array away.
    const clipId = trimToNull(clip.id);
    return clipId ? toFeedPost(clip, clipId) : [];
  });
}

/**
 * The viewer's own clips count as followed. The null check comes first, so a clip without a
 * creator doesn't match a viewer whose id is null.
 */
export function isPulseFollowingClip(
  clip: PulseLiveClip,
  followedIds: ReadonlySet<string>,
  viewerId?: string | null,
): boolean {
  const creatorId = trimToNull(clip.creatorId);
  return creatorId !== null && (creatorId === viewerId || followedIds.has(creatorId));
}

export function selectNearbyUserMediaClips(clips: Clips, anchor: NearbyAnchor): PulseLiveClip[] {
  return clips.filter((clip) => isUserCreatedPulseMediaClip(clip) && matchesPulseNearbyCity(clip, anchor));
}

export function selectFollowingPulseClips(
  clips: Clips,
  followedIds: ReadonlySet<string>,
  viewerId?: string | null,
): PulseLiveClip[] {
  return clips.filter((clip) => isPulseFollowingClip(clip, followedIds, viewerId));
}

export function selectFollowingUserMediaClips(
  clips: Clips,
  followedIds: ReadonlySet<string>,
  viewerId?: string | null,
): PulseLiveClip[] {
  return selectFollowingPulseClips(clips, followedIds, viewerId).filter(isUserCreatedPulseMediaClip);
}
