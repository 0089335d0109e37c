import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { MediaGrid } from '@/components/media/MediaGrid';
import { PulsePostCard } from '@/components/pulse/posts/PulsePostCard';
import { useOpenGalleryClip } from '@/hooks/pulse/screen/useOpenGalleryClip';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPlacePulsePhotos, fetchPlacePulseUpdates } from '@/services/entities/venueScene';
import { navigateToPulsePostDetail } from '@/services/pulse/navigation/postNavigation';

export function VenueSceneSections({ watchPlaceId }: { watchPlaceId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const clips = useScopedValue(watchPlaceId, () => fetchPlacePulsePhotos(watchPlaceId));
  const posts = useScopedValue(watchPlaceId, () => fetchPlacePulseUpdates(watchPlaceId));
  const openClip = useOpenGalleryClip(clips.value ?? []);
  const failed = [clips, posts].filter(({ hasFailed }) => hasFailed);

  return (
    <>
      <InlineError
        message={failed.length > 0 ? t('entityProfile.sectionsFailed') : undefined}
        onRetry={() => failed.forEach((read) => void read.reload())}
      />
      {clips.value && clips.value.length > 0 && (
        <PageSection title={t('placeDetail.photosTitle')} testID="entity-venue-media">
          <MediaGrid
            items={clips.value.map((clip) => ({
              id: clip.id,
              url: clip.imageUrl,
              thumbnailUrl: clip.thumbnailUrl,
              isVideo: clip.mediaType === 'video',
              clip,
            }))}
            onPressItem={({ clip }) => openClip(clip)}
          />
        </PageSection>
      )}
      {posts.value && posts.value.length > 0 && (
        <PageSection title={t('placeDetail.updatesTitle')} testID="entity-venue-scene-posts">
          <View style={styles.posts}>
            {posts.value.map((post) => (
              <PulsePostCard
                key={post.id}
                post={post}
                compactProfile
                onOpenPost={() => navigateToPulsePostDetail(router, post)}
              />
            ))}
          </View>
        </PageSection>
      )}
    </>
  );
}

const styles = StyleSheet.create({ posts: { gap: 10 } });
