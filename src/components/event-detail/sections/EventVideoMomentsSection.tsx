import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { Text } from '@design/text/Text';
import { SCENE_VIDEO_COPY } from '@i18n/copy/video';

import { VideoMomentsRail } from '@/components/pulse/videos/VideoMomentsRail';
import { buildEventVideoSections } from '@/domain/event-detail/videoSections';
import { useEventVideoMoments } from '@/hooks/pulse/videos/useVideoMoments';
import { openVideoMomentPlayback } from '@/services/pulse/navigation/videoPlayback';

import { PageSection } from '../frame/PageSection';

interface EventVideoMomentsSectionProps {
  eventId?: string | null;
  /** Set this on pages that probably have moments, so that the page doesn't jump when they load. */
  reserveSpaceWhileLoading?: boolean;
}

export function EventVideoMomentsSection({
  eventId,
  reserveSpaceWhileLoading = false,
}: EventVideoMomentsSectionProps) {
  const router = useRouter();
  const { moments, isLoading } = useEventVideoMoments(eventId);
  const sections = buildEventVideoSections(moments);
  if (isLoading) return reserveSpaceWhileLoading ? <Placeholder /> : null;
  if (sections.length === 0) return null;

  const heading = SCENE_VIDEO_COPY.event.clipsFromEvent;
  return (
    <View style={styles.section} testID="event-video-moments-section">
      {sections[0]?.title !== heading && (
        <Text role="heading" variant="eyebrow" color="v3Accent" style={styles.eyebrow}>
          {heading}
        </Text>
      )}
      {sections.map((section) => (
        <VideoMomentsRail
          key={section.id}
          section={section}
          onMomentPress={(moment) =>
            void openVideoMomentPlayback(router, {
              moment,
              moments: section.moments,
              sourceRail: `event_${section.id}`,
            })
          }
        />
      ))}
    </View>
  );
}

function Placeholder() {
  return (
    <PageSection title={SCENE_VIDEO_COPY.event.clipsFromEvent} testID="event-video-moments-loading">
      <View aria-busy style={styles.cards}>
        {['first', 'second'].map((key) => (
          <View key={key} style={styles.card}>
            <SkeletonBlock width={168} height={96} borderRadius={12} />
            <SkeletonBlock width={120} height={12} />
          </View>
        ))}
      </View>
    </PageSection>
  );
}

const styles = StyleSheet.create({
  section: { gap: 14 },
  eyebrow: { marginBottom: -10, textTransform: 'uppercase' },
  cards: { flexDirection: 'row', gap: 12 },
  card: { gap: 8 },
});
