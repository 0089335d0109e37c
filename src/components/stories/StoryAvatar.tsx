import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { clamp } from '@/core/values/numbers';
import { fallbackMedia } from '@/domain/imagery/catalog/fallbackMedia';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useStoryImageSource } from '@/hooks/stories/useStoryImageSource';

interface StoryAvatarProps {
  story: StoryItem;
  isViewed?: boolean;
  onPress?: (story: StoryItem) => void;
  /** Fills its cell in a grid. */
  compact?: boolean;
  testID?: string;
}

/** The width that the ring adds to the picture. */
export const STORY_RING = 10;

export function useStoryPictureSize() {
  return clamp(Math.round(useResponsive().width * 0.15), 56, 68);
}

export const StoryAvatar = memo(function StoryAvatar({
  story,
  isViewed,
  onPress,
  compact,
  testID,
}: StoryAvatarProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const size = useStoryPictureSize();
  const source = useStoryImageSource(story);
  const picture = `${story.id}:${story.avatar}`;
  const [failedPicture, setFailedPicture] = useState<string>();

  return (
    <Touchable
      accessibilityLabel={t('a11y.openStoryFrom', { name: story.name })}
      onPress={() => onPress?.(story)}
      style={[styles.bubble, compact ? styles.cell : [styles.spaced, { width: size + 12 }]]}
      testID={testID}
    >
      <View style={[styles.ring, !isViewed && styles.unseen, story.isLive && styles.live]}>
        <SceneImage
          source={failedPicture === picture ? fallbackMedia.globalProfileAvatar.src : source}
          variant="avatar"
          recyclingKey={picture}
          onError={() => setFailedPicture(picture)}
          style={[styles.picture, { width: size, height: size }]}
        />
        {story.isOnline && <View style={styles.online} />}
      </View>
      <Text variant="tabLabel" numberOfLines={1} style={styles.line}>
        {story.name}
      </Text>
      {story.subLabel ? (
        <Text variant="tabLabel" color="v3TextMuted" numberOfLines={1} style={[styles.line, styles.subLabel]}>
          {translateKnownCopy(story.subLabel, t)}
        </Text>
      ) : null}
    </Touchable>
  );
});

const sheet = StyleSheet.create({
  bubble: { alignItems: 'center' },
  spaced: { marginHorizontal: 4 },
  cell: { width: '100%' },
  ring: { padding: 2.5, marginBottom: 6, borderRadius: 999, borderWidth: 2.5, borderColor: 'transparent' },
  unseen: { borderColor: Colors.neonGreen },
  live: { borderColor: Colors.v3Accent },
  picture: { borderRadius: 999, backgroundColor: Colors.v3Control },
  online: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2,
    borderColor: Colors.v3Canvas,
    backgroundColor: Colors.neonGreen,
  },
  line: { maxWidth: '100%' },
  subLabel: { fontSize: 10, fontWeight: '400' },
});
