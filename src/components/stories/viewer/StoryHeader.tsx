import { Animated, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { withAlpha } from '@design/tokens/colorValue';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { displayableMediaUri } from '@/domain/media/mediaUri';
import { resolveStoryViewerPresentation } from '@/domain/pulse/clips/contentLabels';
import type { StoryItem } from '@/domain/stories/storyItem';
import type { resolveAuthorRun } from '@/domain/stories/viewerSlides';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { useProfileStore } from '@/stores/profile/useProfileStore';

interface StoryHeaderProps {
  story: StoryItem;
  run: ReturnType<typeof resolveAuthorRun>;
  progress: Animated.Value;
  isPaused: boolean;
  onTogglePause: () => void;
  onClose: () => void;
}

export function StoryHeader({ story, run, progress, isPaused, onTogglePause, onClose }: StoryHeaderProps) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const viewerId = useSessionOwnerId();
  const { name, userId } = story;
  const isOwn = userId !== undefined && userId === viewerId;
  const ownPicture = useProfileStore(({ profile }) => profile?.fanPassport.avatarUrl);
  const picture = (isOwn && ownPicture) || story.avatar;

  const author = (
    <>
      <Avatar uri={displayableMediaUri(picture)} name={name} size={38} />
      <View style={styles.names}>
        <Text variant="cardTitle" numberOfLines={1}>
          {name}
        </Text>
        <Text variant="metadata" numberOfLines={1}>
          {translateKnownCopy(resolveStoryViewerPresentation(story).subLabel, t)}
        </Text>
      </View>
    </>
  );

  return (
    <View style={styles.header}>
      <View aria-hidden style={styles.bars}>
        {run.ids.map((id, position) => (
          <View key={id} style={styles.track}>
            {position < run.position && <View style={styles.fill} />}
            {position === run.position && (
              <Animated.View style={[styles.fill, { transform: [{ scaleX: progress }] }]} />
            )}
          </View>
        ))}
      </View>
      <View style={styles.row}>
        {userId && !isOwn ? (
          <Touchable onPress={() => openMember({ userId })} style={styles.author} testID="story-author">
            {author}
          </Touchable>
        ) : (
          <View style={styles.author}>{author}</View>
        )}
        <IconButton
          variant="photo"
          size={40}
          icon={isPaused ? 'play' : 'pause'}
          accessibilityLabel={t(isPaused ? 'stories.play' : 'stories.pause')}
          onPress={onTogglePause}
        />
        <IconButton
          variant="photo"
          size={40}
          icon="close"
          accessibilityLabel={t('common.close')}
          onPress={onClose}
          testID="story-close"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 10 },
  bars: { flexDirection: 'row', gap: 4 },
  track: {
    flex: 1,
    height: 3,
    overflow: 'hidden',
    borderRadius: 2,
    backgroundColor: withAlpha(Colors.v3PhotoText, 0.35),
  },
  fill: { flex: 1, transformOrigin: 'left', backgroundColor: Colors.v3PhotoText },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  names: { flex: 1 },
});
