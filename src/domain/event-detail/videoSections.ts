import { SCENE_VIDEO_COPY } from '@i18n/copy/video';

import { uniqueBy } from '@/core/values/lists';
import type { VideoMomentSection } from '@/domain/pulse/video/momentRails';
import {
  filterEmbeddableVideoMoments,
  isYoutubeBackedVideoMoment,
  type VideoMoment,
} from '@/domain/pulse/video/videoMoment';

const hasMoments = ({ moments }: VideoMomentSection) => moments.length > 0;

export function buildEventVideoSections(moments: readonly VideoMoment[]): VideoMomentSection[] {
  const playable = uniqueBy(
    [
      ...filterEmbeddableVideoMoments(moments),
      ...moments.filter((moment) => !isYoutubeBackedVideoMoment(moment)),
    ],
    ({ id }) => id,
  );
  const copy = SCENE_VIDEO_COPY.event;
  const sections = [
    {
      id: 'official_highlights',
      title: copy.highlightsAndReactions,
      moments: playable.filter(({ isOfficial }) => isOfficial),
    },
    {
      id: 'fan_reactions_near_you',
      title: copy.watchWhatsHappening,
      moments: playable.filter(({ isUserGenerated }) => isUserGenerated),
    },
  ].filter(hasMoments);

  if (sections.length > 0) return sections;
  return [{ id: 'trending_clips', title: copy.clipsFromEvent, moments: playable }].filter(hasMoments);
}
