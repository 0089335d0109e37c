import type { CameraComposerSourceSurface } from '@/domain/create/composer/composerRoute';

/** An upload that the member has posted, but that the server hasn't reviewed and published yet. */
export type PendingSceneMediaItem = {
  assetId: string;
  clipId: string;
  ownerId: string;
  source: CameraComposerSourceSurface;
  eventId?: string;
  mediaType: 'image' | 'video';
  /** A local picture. If absent, the upload's own picture is shown. */
  previewUri?: string;
};

export type PendingSceneMediaSurface = 'create_tab' | 'pulse' | 'following' | 'event_room';

const SOURCES: Record<PendingSceneMediaSurface, CameraComposerSourceSurface[]> = {
  create_tab: ['create_tab'],
  pulse: ['pulse_highlights', 'pulse'],
  following: ['following_scenes'],
  event_room: ['event_room'],
};

export function visiblePendingSceneMedia(
  pending: readonly PendingSceneMediaItem[],
  ownerId: string | null | undefined,
  surface: PendingSceneMediaSurface,
  eventId?: string,
): PendingSceneMediaItem[] {
  return pending.filter(
    (item) =>
      item.ownerId === ownerId &&
      SOURCES[surface].includes(item.source) &&
      (surface !== 'event_room' || (eventId !== undefined && item.eventId === eventId)),
  );
}
