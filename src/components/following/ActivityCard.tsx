import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { directionMark } from '@i18n/readingDirection';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FollowingActivityItem } from '@/domain/following/activity/activityItem';
import {
  type ActivityPressTarget,
  resolveActivityActor,
  resolveActivityPressTarget,
} from '@/domain/following/activity/activityTarget';
import { describeFollowingActivity } from '@/domain/following/activity/activityText';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import type { StoryItem } from '@/domain/stories/storyItem';

interface ActivityCardProps {
  item: FollowingActivityItem;
  stories: readonly StoryItem[];
  onOpen: (target: ActivityPressTarget) => void;
}

export const ActivityCard = memo(function ActivityCard({ item, stories, onOpen }: ActivityCardProps) {
  const { t } = useAppTranslation();
  const [failedThumbnail, setFailedThumbnail] = useState<string>();
  const { actor, action, caption, age } = describeFollowingActivity(item, t);
  const target = resolveActivityPressTarget(item, stories);
  const actorTarget = resolveActivityActor(item);
  const openActor = actorTarget ? () => onOpen(actorTarget) : undefined;
  const avatar = <Avatar uri={item.actorAvatar} name={actor} initials={item.emoji} size={40} />;
  const thumbnail = target?.type === 'story_viewer' ? target.story.thumbnailUrl : undefined;

  const line = (
    <>
      <View style={styles.texts}>
        <Text variant="body" numberOfLines={3}>
          {directionMark(`${actor} ${action}`)}
          {/* Not a button of its own, because buttons can't be nested. Screen readers use the avatar instead. */}
          <Text style={styles.actor} onPress={openActor}>
            {actor}
          </Text>{' '}
          <Text color="v3TextSecondary">{action}</Text>
          {caption ? ` ${caption}` : null}
        </Text>
        {age !== '' && (
          <Text variant="metadata" color="v3TextMuted">
            {age}
          </Text>
        )}
      </View>
      {thumbnail && thumbnail !== failedThumbnail ? (
        <SceneImage
          source={resizedImageUrl(thumbnail, 'avatar')}
          onError={() => setFailedThumbnail(thumbnail)}
          style={styles.thumbnail}
          testID={`activity-media-thumbnail-${item.id}`}
        />
      ) : (
        item.isLiveNow && (
          <View>
            <Badge tone="live" label={t('following.filters.live')} />
          </View>
        )
      )}
    </>
  );

  return (
    <View style={styles.row} testID="following-activity">
      {openActor ? (
        <Touchable accessibilityLabel={t('a11y.viewNamed', { name: actor })} onPress={openActor}>
          {avatar}
        </Touchable>
      ) : (
        avatar
      )}
      {target ? (
        <Touchable onPress={() => onOpen(target)} style={styles.line}>
          {line}
        </Touchable>
      ) : (
        <View style={styles.line}>{line}</View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 8 },
  texts: { flex: 1, gap: 2 },
  actor: { fontWeight: '700' },
  thumbnail: { width: 44, height: 44, borderRadius: 6 },
});
