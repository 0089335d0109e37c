import { router } from 'expo-router';
import { ScrollView, StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AddSceneBubble } from '@/components/stories/AddSceneBubble';
import { StoryAvatar } from '@/components/stories/StoryAvatar';
import { groupFollowingStoryRail } from '@/domain/stories/followingStories';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useSceneCreateShortcut } from '@/hooks/create/useSceneCreateShortcut';
import { useOpenStory } from '@/hooks/stories/useOpenStory';
import { useWatchedStories } from '@/hooks/stories/useWatchedStories';

/** A phone shows about this many bubbles without scrolling. */
const BUBBLES_IN_VIEW = 3;

export function StoriesRow({ stories }: { stories: readonly StoryItem[] }) {
  const { t } = useAppTranslation();
  const openStory = useOpenStory();
  const isWatched = useWatchedStories();
  const { onCreateScenePress } = useSceneCreateShortcut('following');
  const bubbles = groupFollowingStoryRail(stories);

  return (
    <View style={styles.section} testID="following-stories">
      <SectionHeader
        title={t('following.followedScenes')}
        actionLabel={t('following.seeAll')}
        onAction={bubbles.length > 0 ? () => router.push('/following/stories') : undefined}
        testID="following-stories-header"
      />
      <ScrollView
        horizontal
        tabIndex={-1}
        nestedScrollEnabled
        decelerationRate="fast"
        accessibilityLabel={t('following.scenesHorizontalRailA11y')}
        style={styles.rail}
        contentContainerStyle={styles.bubbles}
      >
        <AddSceneBubble onPress={onCreateScenePress} />
        {bubbles.map((story) => (
          <StoryAvatar
            key={story.id}
            story={story}
            isViewed={isWatched(story)}
            onPress={() => openStory(story, stories)}
          />
        ))}
      </ScrollView>
      {bubbles.length > BUBBLES_IN_VIEW && (
        <Text variant="metadata" color="v3TextMuted" style={styles.hint}>
          {t('following.scenesSwipeHint')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  rail: { marginHorizontal: -Spacing.screenPadding },
  bubbles: { paddingHorizontal: Spacing.screenPadding - 4, paddingBottom: 6 },
  hint: { marginTop: -8, textAlign: 'right' },
});
