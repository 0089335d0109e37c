import { useRouter } from 'expo-router';

import { buildMediaViewerRoute } from '@/domain/media/viewer/mediaViewerItems';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import { useOpenPulseClip } from './useOpenPulseClip';

/** A clip that is too old for the story viewer opens in the media viewer. */
export function useOpenGalleryClip(gallery: readonly PulseLiveClip[]) {
  const router = useRouter();
  const playClip = useOpenPulseClip();

  return (clip: PulseLiveClip) => {
    if (isStorySurfaceVisible(clip)) return void playClip(clip, gallery);
    const items = gallery.map(({ id, imageUrl, mediaType, creatorId }) => ({
      id,
      url: imageUrl,
      type: mediaType === 'video' ? 'video' : 'photo',
      ownerId: creatorId,
    }));
    router.push(buildMediaViewerRoute(items, clip.id));
  };
}
