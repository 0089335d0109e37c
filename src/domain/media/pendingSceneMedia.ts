import type { CameraComposerSourceSurface } from '@/domain/create/composer/composerRoute';

/** An upload that its maker has published, and that nobody else sees yet. */
export type PendingSceneMediaItem = {
  assetId: string;
  clipId: string;
  ownerId: string;
  /** The surface that the camera was opened from. */
  source: CameraComposerSourceSurface;
  eventId?: string;
  mediaType: 'image' | 'video';
  /** A picture on this device. Without one, the upload's own is shown. */
  previewUri?: string;
};

export type PendingSceneMediaSurface = 'create_tab' | 'pulse' | 'following' | 'event_room';

const SOURCES: Record<PendingSceneMediaSurface, CameraComposerSourceSurface[]> = {
  create_tab: ['create_tab'],
  pulse: ['pulse_highlights', 'pulse'],
  following: ['following_scenes'],
  event_room: ['event_room'],
};

/** The member's own uploads that began on a surface; in a room, on that event's. */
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
