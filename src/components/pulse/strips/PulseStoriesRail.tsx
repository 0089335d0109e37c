import { useMemo } from 'react';
import { ScrollView } from 'react-native';

import { StoryAvatar } from '@/components/stories/StoryAvatar';
import { CONTENT_TERMINOLOGY_COPY } from '@/domain/pulse/clips/contentLabels';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { groupPulseRailClipsByCreator } from '@/domain/pulse/selection/railClips';
import { mapPulseLiveClipToStory } from '@/domain/stories/clipStories';
import { useWatchedStories } from '@/hooks/stories/useWatchedStories';

interface PulseStoriesRailProps {
  clips: readonly PulseLiveClip[];
  onClipPress: (clip: PulseLiveClip) => void;
}

export function PulseStoriesRail({ clips, onClipPress }: PulseStoriesRailProps) {
  const groups = useMemo(() => groupPulseRailClipsByCreator(clips), [clips]);
  const isWatched = useWatchedStories();
  if (groups.length === 0) return null;

  return (
    <ScrollView
      horizontal
      tabIndex={-1}
      nestedScrollEnabled
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      testID="pulse-stories-rail"
    >
      {groups.map(({ key, lead, isLive }) => (
        <StoryAvatar
          key={key}
          story={{
            ...mapPulseLiveClipToStory(lead),
            avatar: lead.creatorAvatarUrl ?? lead.imageUrl,
            isLive,
            isOnline: isLive,
            // Use a short label, because the normal label of a broadcast is too long for a bubble.
            ...(isLive && { subLabel: CONTENT_TERMINOLOGY_COPY.pulse.liveNow }),
          }}
          isViewed={isWatched(mapPulseLiveClipToStory(lead))}
          onPress={() => onClipPress(lead)}
          testID={`pulse-stories-rail-item-${lead.id}`}
        />
      ))}
    </ScrollView>
  );
}
