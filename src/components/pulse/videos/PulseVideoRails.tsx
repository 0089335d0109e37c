import { orderPulseVideoSections } from '@/domain/pulse/video/railSections';
import { useVideoMoments } from '@/hooks/pulse/videos/useVideoMoments';
import { useYoutubeVideoSignals } from '@/hooks/pulse/videos/useYoutubeVideoSignals';

import { PlayableVideoRails } from './PlayableVideoRails';

export function PulseVideoRails({ cityKey, cityLabel }: { cityKey?: string | null; cityLabel: string }) {
  const { sections } = useVideoMoments(cityKey);
  const youtube = useYoutubeVideoSignals(cityKey, cityLabel);

  return (
    <PlayableVideoRails
      momentSections={orderPulseVideoSections(sections)}
      youtubeSections={youtube.sections}
      titles={{ surface: 'pulse', cityLabel }}
    />
  );
}
