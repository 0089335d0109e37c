import { YOUTUBE_VIDEO_SIGNAL_COPY } from '@i18n/copy/video';

import type { YoutubeVideoSection } from '@/domain/pulse/video/signalRails';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';

import { VideoRail } from './VideoRail';
import { VideoTile } from './VideoTile';

const BADGE_TONES = { live: 'red', upcoming: 'orange', highlight: 'blue', fan: 'violet' } as const;

type OnPress = (video: YoutubeVideoSignal) => void;

export function YouTubeVideoSignalCard({ video, onPress }: { video: YoutubeVideoSignal; onPress?: OnPress }) {
  const context = resolveWorldCupTeam(video.contextLabel)?.label ?? video.contextLabel;
  return (
    <VideoTile
      title={video.title}
      thumbnailUrl={video.thumbnailUrl}
      badgeLabel={video.badgeLabel}
      badgeTone={BADGE_TONES[video.badge]}
      details={[video.channelTitle, context && localizeTeamName(context)]}
      sourceUrl={video.watchUrl || video.embedUrl}
      sourceLinkLabel={YOUTUBE_VIDEO_SIGNAL_COPY.openOnYoutube}
      onPress={onPress && (() => onPress(video))}
    />
  );
}

export function YouTubeVideoSignalsRail({
  section,
  onVideoPress,
}: {
  section: YoutubeVideoSection;
  onVideoPress: OnPress;
}) {
  return (
    <VideoRail title={section.title} subtitle={section.subtitle}>
      {section.videos.map((video) => (
        <YouTubeVideoSignalCard key={video.id} video={video} onPress={onVideoPress} />
      ))}
    </VideoRail>
  );
}
