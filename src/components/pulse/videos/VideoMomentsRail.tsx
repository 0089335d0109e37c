import { VIDEO_MOMENT_COPY } from '@i18n/copy/video';

import type { VideoMomentSection } from '@/domain/pulse/video/momentRails';
import type { VideoMoment } from '@/domain/pulse/video/videoMoment';

import { VideoRail } from './VideoRail';
import { VideoTile } from './VideoTile';

const BADGE_TONES = { official: 'blue', fan_clip: 'orange', live: 'red', social: 'violet' } as const;

type OnPress = (moment: VideoMoment) => void;

export function VideoMomentCard({ moment, onPress }: { moment: VideoMoment; onPress?: OnPress }) {
  return (
    <VideoTile
      title={moment.title}
      thumbnailUrl={moment.thumbnailUrl}
      badgeLabel={moment.sourceLabel}
      badgeTone={BADGE_TONES[moment.badge]}
      details={[moment.contextLabel]}
      sourceUrl={moment.sourceUrl ?? moment.playbackUrl}
      sourceLinkLabel={VIDEO_MOMENT_COPY.openSourceCta}
      onPress={onPress && (() => onPress(moment))}
    />
  );
}

export function VideoMomentsRail({
  section,
  onMomentPress,
}: {
  section: VideoMomentSection;
  onMomentPress: OnPress;
}) {
  return (
    <VideoRail title={section.title} subtitle={section.subtitle}>
      {section.moments.map((moment) => (
        <VideoMomentCard key={moment.id} moment={moment} onPress={onMomentPress} />
      ))}
    </VideoRail>
  );
}
