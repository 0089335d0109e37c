import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { normalizeSceneCaption } from '@/domain/stories/sceneMedia';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useVerifiedHighlight } from '@/hooks/stories/useVerifiedHighlight';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

/** If a clip has no `eventId`, this looks for one in the clip's current version. */
export function StoryCaption({ story }: { story: StoryItem }) {
  const { t } = useAppTranslation();
  const verified = useVerifiedHighlight(story.kind === 'clip' && !story.eventId ? story : null);
  const eventId = story.eventId ?? verified?.eventId;
  const caption = normalizeSceneCaption(story.caption);

  return (
    <View style={styles.block}>
      {caption ? (
        <Text variant="action" numberOfLines={4}>
          {caption}
        </Text>
      ) : null}
      {eventId ? (
        <OvChip
          compact
          icon="calendar-outline"
          label={t('common.viewEvent')}
          onPress={() => pushEventDetailOnce(router, { id: eventId })}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexGrow: 1, flexShrink: 1, gap: 10, pointerEvents: 'box-none' },
});
