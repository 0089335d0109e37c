/*
 * Builds public clips from two sources, backend rows and the member's own media items, and turns
 * clips into stories. Rows must pass the address and story window checks to become clips at all.
 * Own items are mapped without any check, so their addresses and dates are first tested by the
 * playability function, which applies a looser address rule to clips with an owner.
 */
import { t } from '@i18n/i18n';

import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { firstNonBlank, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isRecord, readArray } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { classifySceneClip, inferSceneMediaType } from '@/domain/pulse/sceneClassification';
import type { StoryItem } from '@/domain/stories/storyItem';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import type { Profile, ProfileMediaItem } from '../profile';
import { isProfileMediaVideo } from './profileMedia';

export type PublicProfileClip = {
  clipId: string;
  title: string;
  caption?: string;
  imageUrl: string | null;
  mediaUrl: string | null;
  contentKind?: string;
  mediaType?: string;
  createdAt: string | null;
  expiresAt: string | null;
  eventId: string | null;
  /** Set for the viewer's own clips, which play even if their address is a placeholder. */
  owner?: { id: string; name: string };
};

export function resolvePublicProfileClipTitle(title: unknown, fallback = t('known.pulseScene')): string {
  return trimToNull(title) ?? fallback;
}

/**
 * A clip with neither date counts as inside the window, because there is nothing to measure. With
 * at least one date the story rule decides, whatever the content kind.
 */
function isWithinStoryWindow({ createdAt, expiresAt }: PublicProfileClip): boolean {
  return (!createdAt && !expiresAt) || isStorySurfaceVisible({ createdAt, expiresAt });
}

export function mapRpcPulseClipRow(row: UnknownRecord): PublicProfileClip | null {
  // Rows may use camelCase or snake_case keys. The snake_case value is read only if the camelCase
  // one is null or undefined, not if it is blank.
  const clipId = trimToNull(row.clipId ?? row.clip_id);
  const candidate = firstNonBlank(row.mediaUrl, row.media_url, row.video_url);
  const mediaUrl = displayableMediaUri(candidate);
  const imageUrl =
    displayableMediaUri(row.imageUrl ?? row.image_url) ??
    displayableMediaUri(row.thumbnailUrl ?? row.thumbnail_url) ??
    mediaUrl;
  // The placeholder test reads the raw address, so a row is dropped for a placeholder even when it
  // has a good image.
  if (!clipId || !imageUrl || isCreatorMediaPlaceholderUrl(candidate)) return null;

  // The text found fills both title and caption: title "A" with caption "B" gives "A" twice.
  // Without either, the title is the fallback and the caption stays undefined.
  const caption = firstNonBlank(row.title, row.caption) ?? undefined;
  const clip = {
    clipId,
    title: resolvePublicProfileClipTitle(caption),
    caption,
    imageUrl,
    mediaUrl: mediaUrl ?? imageUrl,
    contentKind: trimToUndefined(row.contentKind ?? row.content_kind),
    mediaType: trimToUndefined(row.mediaType ?? row.media_type),
    createdAt: trimToNull(row.createdAt ?? row.created_at),
    expiresAt: trimToNull(row.expiresAt ?? row.expires_at),
    eventId: trimToNull(row.eventId ?? row.event_id),
  };
  // Tests the local mediaUrl, because clip.mediaUrl has already fallen back to the image and would
  // hide a missing video.
  const lacksVideo = !mediaUrl && (clip.mediaType === 'video' || clip.contentKind === 'clip');
  return lacksVideo || !isWithinStoryWindow(clip) ? null : clip;
}

/**
 * Entries that aren't records are dropped, and a rejected row becomes an empty array that flatMap
 * removes, so one bad entry doesn't cost the whole list.
 */
export function sanitizePublicProfileClips(value: unknown): PublicProfileClip[] {
  return readArray(value)
    .filter(isRecord)
    .flatMap((row) => mapRpcPulseClipRow(row) ?? []);
}

export function isPublicProfileClipScene({ contentKind, mediaType, title }: PublicProfileClip): boolean {
  return classifySceneClip({ contentKind, mediaType, title, caption: title }).postKind === 'scene';
}

export function isPublicProfileClipPlayable(clip: PublicProfileClip): boolean {
  if (clip.owner && isCreatorMediaPlaceholderUrl(clip.mediaUrl)) return isWithinStoryWindow(clip);
  // A still image can replace missing media, except in a declared video. A clip without a
  // mediaType can therefore be playable through its image alone.
  const stillImage = clip.mediaType === 'video' ? undefined : displayableMediaUri(clip.imageUrl);
  return (displayableMediaUri(clip.mediaUrl) ?? stillImage) !== undefined && isWithinStoryWindow(clip);
}

export function mapPublicProfileClipToStory(clip: PublicProfileClip): StoryItem {
  const isScene = isPublicProfileClipScene(clip);
  const mediaUrl = clip.mediaUrl ?? clip.imageUrl ?? '';
  const inferredType = inferSceneMediaType(clip);
  // Used only when the inference yields neither 'image' nor 'video': a scene is then taken as an
  // image, any other clip as a video.
  const usualType = isScene ? 'image' : 'video';
  return {
    id: `clip_${clip.clipId}`,
    name: clip.owner?.name ?? clip.title,
    userId: clip.owner?.id,
    caption: clip.caption,
    mediaUrl,
    avatar: clip.imageUrl ?? mediaUrl,
    isLive: false,
    isOnline: false,
    verified: false,
    hasRealContent: true,
    subLabel: isScene ? 'Photo moment' : 'Scene Clip',
    mediaType: inferredType === 'image' || inferredType === 'video' ? inferredType : usualType,
    clipId: clip.clipId,
    eventId: clip.eventId ?? undefined,
    createdAt: clip.createdAt ?? undefined,
    expiresAt: clip.expiresAt ?? undefined,
  };
}

/**
 * Photos become 'story' and all other items 'clip'. The expiry is null, so the story window of
 * such a clip depends on createdAt alone.
 */
export function mapProfileMediaItemToPublicClipSummary(
  item: ProfileMediaItem,
  owner: PublicProfileClip['owner'],
): PublicProfileClip {
  return {
    clipId: item.id,
    owner,
    title: resolvePublicProfileClipTitle(item.caption),
    caption: item.caption,
    imageUrl: item.thumbnailUrl,
    mediaUrl: item.url,
    contentKind: item.type === 'photo' ? 'story' : 'clip',
    mediaType: isProfileMediaVideo(item) ? 'video' : 'image',
    createdAt: item.createdAt,
    expiresAt: null,
    eventId: item.eventId ?? null,
  };
}

export const listOwnClips = (
  { id, fanPassport }: Pick<Profile, 'id' | 'fanPassport'>,
  media: readonly ProfileMediaItem[],
) => media.map((item) => mapProfileMediaItemToPublicClipSummary(item, { id, name: fanPassport.displayName }));

/**
 * Missing ids are logged as null, so the entry has the same keys for every failure. An Error is
 * reduced to its message.
 */
export function logPublicProfileClipFailure(failure: {
  profileUserId?: string | null;
  viewerUserId?: string | null;
  clipId?: string | null;
  reason: 'creator_media_processing' | 'missing_media_url' | 'clip_not_playable' | 'open_failed';
  cause?: unknown;
}): void {
  const { profileUserId = null, viewerUserId = null, clipId = null, reason, cause } = failure;
  logFeatureEvent({
    feature: 'profile',
    event: '[PUBLIC_PROFILE_CLIP_FAILURE]',
    level: 'warn',
    data: {
      profileUserId,
      viewerUserId,
      clipId,
      reason,
      cause: cause instanceof Error ? cause.message : (trimToNull(cause) ?? ''),
    },
  });
}
