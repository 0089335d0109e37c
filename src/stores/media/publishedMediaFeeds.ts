import {
  invalidateFollowingCaches,
  invalidatePulseCaches,
  invalidateUserCache,
} from '@/core/cache/invalidation';
import { getAuthSession } from '@/core/session/sessionStore';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';
import { CONTENT_TERMINOLOGY_COPY } from '@/domain/pulse/clips/contentLabels';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';
import { usePulseOptimisticHighlightStore } from '@/stores/pulse/usePulseOptimisticHighlightStore';

export type PublishedMediaNotice = {
  mode?: CapturedMediaPublishMode;
  clipId: string;
  assetId?: string;
  /** The file on this device, because the server's copy isn't ready yet. */
  mediaUrl: string;
  thumbnailUrl?: string;
  mediaType?: 'image' | 'video';
  contentKind?: 'story' | 'clip';
  caption?: string;
  userId?: string;
  creatorDisplayName?: string;
  eventId?: string;
  placeId?: string;
  teamId?: string;
  liveSessionId?: string;
  createdAt?: string;
  cityName?: string;
  cityKey?: string;
};

const ownerOf = ({ userId }: PublishedMediaNotice) => userId ?? getAuthSession().userId ?? undefined;

export function notifyFollowingSceneFeedOfPublish(notice: PublishedMediaNotice): void {
  if (notice.mode && isHighlightPublishMode(notice.mode)) return;
  invalidateFollowingCaches();
  invalidateUserCache();

  const createdAt = notice.createdAt ?? nowIso();
  const { eventId, placeId, teamId, contentKind, mediaType, liveSessionId, caption, mediaUrl } = notice;
  const { setOptimisticRow, bumpRefresh } = useFollowingSceneFeedStore.getState();
  setOptimisticRow({
    id: notice.clipId,
    assetId: notice.assetId,
    creatorId: ownerOf(notice),
    creatorName: firstNonBlank(notice.creatorDisplayName, caption) ?? CONTENT_TERMINOLOGY_COPY.scene.noun,
    imageUrl: notice.thumbnailUrl ?? mediaUrl,
    thumbnailUrl: notice.thumbnailUrl,
    mediaUrl,
    eventId,
    placeId,
    teamId,
    contentKind,
    mediaType,
    liveSessionId,
    caption,
    city: notice.cityName,
    cityKey: notice.cityKey,
    createdAt,
    expiresAt: storyExpiresAtFromCreatedAt(createdAt),
    isLive: trimToNull(liveSessionId) !== null,
  });
  bumpRefresh();
}

export function notifyPulseHighlightFeedOfPublish(notice: PublishedMediaNotice): void {
  const createdAt = nowIso();
  const displayName = useProfileStore.getState().profile?.fanPassport.displayName;
  usePulseOptimisticHighlightStore.getState().addClip({
    id: notice.clipId,
    assetId: notice.assetId,
    title: trimToNull(notice.caption) ?? 'Highlight',
    caption: notice.caption,
    imageUrl: notice.mediaUrl,
    thumbnailUrl: notice.thumbnailUrl,
    isLive: false,
    viewCount: 0,
    creatorName: firstNonBlank(notice.creatorDisplayName, displayName) ?? 'You',
    creatorId: ownerOf(notice),
    sourceLabel: trimToNull(notice.cityName) ?? 'Pulse',
    city: notice.cityName ?? '',
    cityKey: notice.cityKey,
    createdAt,
    expiresAt: storyExpiresAtFromCreatedAt(createdAt),
    contentKind: 'clip',
    mediaType: notice.mediaType ?? 'image',
    isHighlight: true,
  });
  invalidatePulseCaches();
  invalidateFollowingCaches();
  useFollowingSceneFeedStore.getState().bumpRefresh();
}

export function dropRefusedMedia(refusedId: string): void {
  const { clips, removeClip } = usePulseOptimisticHighlightStore.getState();
  const { optimisticRow, setOptimisticRow, bumpRefresh } = useFollowingSceneFeedStore.getState();
  const refused = clips.filter(({ assetId }) => assetId === refusedId);
  const isLeading = optimisticRow?.assetId === refusedId;
  if (refused.length === 0 && !isLeading) return;

  for (const { id } of refused) removeClip(id);
  if (isLeading) setOptimisticRow(null);
  notifyLocalPulseContentPublished();
  bumpRefresh();
}
