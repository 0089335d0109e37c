import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { STORY_RING, useStoryPictureSize } from './StoryAvatar';

export function AddSceneBubble({ onPress }: { onPress: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const size = useStoryPictureSize() + STORY_RING;

  return (
    <Touchable
      accessibilityLabel={t('create.actions.story_clip.title')}
      onPress={onPress}
      style={styles.bubble}
      testID="stories-add-scene"
    >
      <View style={[styles.circle, { width: size, height: size }]}>
        <Icon name="camera-outline" size={24} color="v3Accent" />
      </View>
      <Text variant="tabLabel" numberOfLines={1}>
        {t('stories.yourScene')}
      </Text>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  bubble: { alignItems: 'center', width: 76, marginHorizontal: 4 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 999,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.v3Accent,
    backgroundColor: Colors.v3Control,
  },
});
