import { momentMatchesTeamCode, resolveSceneTitleContext } from '@/domain/pulse/video/railSections';
import { useVideoMoments } from '@/hooks/pulse/videos/useVideoMoments';
import { useYoutubeVideoSignals } from '@/hooks/pulse/videos/useYoutubeVideoSignals';

import { PlayableVideoRails } from './PlayableVideoRails';

type SceneContextVideoRailsProps = Partial<Record<'cityKey' | 'cityLabel' | 'teamCode', string | null>>;

export function SceneContextVideoRails({ cityKey, cityLabel, teamCode }: SceneContextVideoRailsProps) {
  const { sections } = useVideoMoments(cityKey);
  const youtube = useYoutubeVideoSignals(cityKey, cityLabel, teamCode);
  const teamSections = sections.map((section) => ({
    ...section,
    moments: section.moments.filter((moment) => momentMatchesTeamCode(moment, teamCode)),
  }));

  return (
    <PlayableVideoRails
      momentSections={teamSections}
      youtubeSections={youtube.sections}
      titles={resolveSceneTitleContext(cityLabel, teamCode)}
    />
  );
}
