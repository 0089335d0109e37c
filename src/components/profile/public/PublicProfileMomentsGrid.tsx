import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ProfileMediaThumbnail } from '@/components/media/ProfileMediaThumbnail';
import { uniqueBy } from '@/core/values/lists';
import {
  isPublicProfileClipPlayable,
  type PublicProfileClip,
  resolvePublicProfileClipTitle,
} from '@/domain/profile/content/publicProfileClips';
import { inferSceneMediaType } from '@/domain/pulse/sceneClassification';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { openProfilePulseClip } from '@/stores/stories/openProfileClip';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

const MAX_MOMENTS = 4;
const GAP = 8;

interface PublicProfileMomentsGridProps {
  clips: readonly PublicProfileClip[];
  profileUserId: string;
}

export function PublicProfileMomentsGrid({ clips, profileUserId }: PublicProfileMomentsGridProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const viewerUserId = useSessionOwnerId();
  const [width, setWidth] = useState(0);
  // A capture that was posted as both a scene and a highlight has two entries with the same file. Show only one.
  const moments = uniqueBy(clips, ({ mediaUrl, clipId }) => mediaUrl ?? clipId);
  const playlist = moments.filter(isPublicProfileClipPlayable).slice(0, MAX_MOMENTS);
  if (playlist.length === 0) return null;

  const size = Math.floor((width - GAP) / 2);
  return (
    <PublicProfileSectionCard
      variant="purple"
      title={t('profile.public.recentMoments')}
      testID="public-profile-moments-grid"
    >
      <View style={styles.grid} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {size > 0 &&
          playlist.map((clip) => {
            const title = resolvePublicProfileClipTitle(clip.title);
            return (
              <Touchable
                key={clip.clipId}
                accessibilityLabel={t('a11y.openNamed', { name: title })}
                onPress={() => openProfilePulseClip(router, clip, { profileUserId, viewerUserId, playlist })}
                style={styles.moment}
              >
                <ProfileMediaThumbnail
                  mediaUrl={clip.mediaUrl}
                  thumbnailUrl={clip.imageUrl}
                  isVideo={inferSceneMediaType(clip) === 'video'}
                  size={size}
                />
                <SchemeLinearGradient
                  colors={['transparent', 'rgba(0,0,0,0.72)']}
                  style={[StyleSheet.absoluteFill, styles.shade]}
                />
                <Text variant="label" color="v3PhotoText" numberOfLines={2} style={styles.title}>
                  {title}
                </Text>
              </Touchable>
            );
          })}
      </View>
    </PublicProfileSectionCard>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  moment: { borderRadius: 12, overflow: 'hidden' },
  shade: { top: '45%' },
  title: { position: 'absolute', right: 10, bottom: 8, left: 10 },
});
