import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatRelativeTime } from '@/core/format/dateText';
import { displayPulseCreatorName } from '@/domain/pulse/postContext';
import type { PulsePost } from '@/domain/pulse/pulsePost';

export function PulsePostByline({
  post,
  onPressCreator,
}: {
  post: PulsePost;
  onPressCreator?: (post: PulsePost) => void;
}) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const name = displayPulseCreatorName(post.creatorName, t);
  const nameText = (
    <Text variant="cardTitle" color="v3Accent" numberOfLines={1}>
      {name}
    </Text>
  );

  return (
    <View style={styles.byline}>
      <Avatar uri={post.creatorAvatarUrl} name={name} size={32} />
      <View style={styles.fill}>
        {onPressCreator && post.creatorId.trim() ? (
          <Touchable
            accessibilityLabel={t('a11y.viewProfileNamed', { name })}
            hitSlop={4}
            onPress={() => onPressCreator(post)}
          >
            {nameText}
          </Touchable>
        ) : (
          nameText
        )}
      </View>
      <Text variant="metadata" color="v3TextMuted">
        {formatRelativeTime(post.createdAt)}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  byline: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
});
