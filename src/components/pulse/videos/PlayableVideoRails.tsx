import { useRouter } from 'expo-router';

import type { VideoMomentSection } from '@/domain/pulse/video/momentRails';
import {
  applyVideoMomentSectionTitles,
  applyYoutubeVideoSectionTitles,
  filterRenderableVideoMomentSections,
  filterRenderableYoutubeSections,
  mergeSameTitledMomentSections,
  type VideoTitleContext,
} from '@/domain/pulse/video/railSections';
import type { YoutubeVideoSection } from '@/domain/pulse/video/signalRails';
import {
  openVideoMomentPlayback,
  openYoutubeSignalPlayback,
} from '@/services/pulse/navigation/videoPlayback';

import { VideoMomentsRail } from './VideoMomentsRail';
import { YouTubeVideoSignalsRail } from './YouTubeVideoSignalsRail';

interface PlayableVideoRailsProps {
  momentSections: readonly VideoMomentSection[];
  youtubeSections: readonly YoutubeVideoSection[];
  /** Null keeps the sections' own titles. */
  titles: VideoTitleContext | null;
}

export function PlayableVideoRails({ momentSections, youtubeSections, titles }: PlayableVideoRailsProps) {
  const router = useRouter();
  const titledMoments = titles ? applyVideoMomentSectionTitles(momentSections, titles) : momentSections;
  const moments = filterRenderableVideoMomentSections(mergeSameTitledMomentSections(titledMoments));
  const takenTitles = moments.map(({ title }) => title);
  const videos = titles
    ? applyYoutubeVideoSectionTitles(youtubeSections, titles, takenTitles)
    : youtubeSections;

  return (
    <>
      {moments.map((section) => (
        <VideoMomentsRail
          key={section.id}
          section={section}
          onMomentPress={(moment) =>
            void openVideoMomentPlayback(router, {
              moment,
              moments: section.moments,
              sourceRail: section.id,
            })
          }
        />
      ))}
      {filterRenderableYoutubeSections(videos).map((section) => (
        <YouTubeVideoSignalsRail
          key={section.id}
          section={section}
          onVideoPress={(video) =>
            void openYoutubeSignalPlayback(router, { video, videos: section.videos, sourceRail: section.id })
          }
        />
      ))}
    </>
  );
}
